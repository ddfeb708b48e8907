#pragma once

#include <memory>
#include <type_traits>

/// Threads that help with one piece of work at a time, on all cores, and sleep in between.
class ThreadPool {
public:
    explicit ThreadPool(int threads); // Counts the one that calls.
    ~ThreadPool();
    static ThreadPool& shared();

    int size() const;

    /// Runs job(0) to job(count - 1), several at once and in any order; all are done when it returns. The first
    /// exception comes out here. Nothing is allocated.
    template <class Job> void share(int count, Job&& job) {
        run(count, &job, [](void* work, int number) { (*static_cast<std::remove_reference_t<Job>*>(work))(number); });
    }

private:
    void run(int count, void* work, void (*call)(void* work, int number));
    struct State;
    std::unique_ptr<State> _state;
};
