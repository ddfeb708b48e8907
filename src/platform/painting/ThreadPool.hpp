#pragma once

#include <memory>
#include <type_traits>

/// Worker threads that share one job at a time, and sleep between jobs.
class ThreadPool {
public:
    /// The count includes the calling thread.
    explicit ThreadPool(int threads);
    ~ThreadPool();
    static ThreadPool& shared();

    int size() const;

    /// Runs job(0) to job(count - 1) in parallel and in any order, and returns when all are done. The first exception
    /// is rethrown here. It allocates no memory.
    template <class Job> void share(int count, Job&& job) {
        run(count, &job, [](void* work, int number) { (*static_cast<std::remove_reference_t<Job>*>(work))(number); });
    }

private:
    void run(int count, void* work, void (*call)(void* work, int number));
    struct State;
    std::unique_ptr<State> _state;
};
