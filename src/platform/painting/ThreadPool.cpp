#include "platform/painting/ThreadPool.hpp"

#include <algorithm>
#include <atomic>
#include <condition_variable>
#include <exception>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

struct ThreadPool::State {
    std::mutex mutex;
    /// The workers sleep until this changes. A condition variable would not do: its notify_all() can block until all
    /// workers that the call before it woke have run, and one slow core would then hold up the frame.
    std::atomic<unsigned> round = 0;
    std::condition_variable done;
    std::vector<std::thread> threads;
    void* work = nullptr;
    void (*call)(void*, int) = nullptr;
    int next = 0, count = 0, running = 0;
    std::exception_ptr fault;
    bool over = false;

    // Takes one number after the other until none is left. The lock is held except while the work runs.
    void runJobs(std::unique_lock<std::mutex>& lock) {
        while (next < count) {
            const int number = next++;
            ++running;
            lock.unlock();
            std::exception_ptr thrown;
            try {
                call(work, number);
            } catch (...) {
                thrown = std::current_exception();
            }
            lock.lock();
            if (thrown && !fault) fault = thrown;
            if (--running == 0 && next == count) done.notify_one();
        }
    }

    void runWorker() {
        std::unique_lock lock(mutex);
        while (!over) {
            runJobs(lock);
            const unsigned finishedRound = round;
            lock.unlock();
            round.wait(finishedRound);
            lock.lock();
        }
    }

    void wakeWorkers() {
        ++round;
        round.notify_all();
    }
};

ThreadPool::ThreadPool(int threads) : _state(std::make_unique<State>()) {
    for (int i = 1; i < threads; ++i) _state->threads.emplace_back([state = _state.get()] { state->runWorker(); });
}

ThreadPool::~ThreadPool() {
    {
        const std::lock_guard lock(_state->mutex);
        _state->over = true;
    }
    _state->wakeWorkers();
    for (std::thread& thread : _state->threads) thread.join();
}

ThreadPool& ThreadPool::shared() {
    static ThreadPool pool(std::clamp(static_cast<int>(std::thread::hardware_concurrency()), 1, 8));
    return pool;
}

int ThreadPool::size() const {
    return static_cast<int>(_state->threads.size()) + 1;
}

void ThreadPool::run(int count, void* work, void (*call)(void*, int)) {
    std::unique_lock lock(_state->mutex);
    _state->work = work;
    _state->call = call;
    _state->next = 0;
    _state->count = count;
    if (count > 1) _state->wakeWorkers();
    _state->runJobs(lock);
    _state->done.wait(lock, [this] { return _state->running == 0; });
    if (const std::exception_ptr fault = std::exchange(_state->fault, nullptr)) std::rethrow_exception(fault);
}
