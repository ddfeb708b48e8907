#include "platform/painting/ThreadPool.hpp"

#include <gtest/gtest.h>

#include <atomic>
#include <latch>
#include <stdexcept>

// Each job waits for all the others, so a worker that sleeps through a round makes this test hang.
TEST(ThreadPool, WakesEveryWorkerForEveryRound) {
    ThreadPool pool(4);
    for (int round = 0; round < 200; ++round) {
        std::latch meeting(pool.size());
        std::atomic<int> numbersSeen = 0;
        pool.share(pool.size(), [&](int number) {
            meeting.arrive_and_wait();
            numbersSeen += 1 << number;
        });
        ASSERT_EQ(numbersSeen, 0b1111);
    }
}

TEST(ThreadPool, FinishesTheOtherJobsBeforeItRethrows) {
    ThreadPool pool(4);
    std::atomic<int> finished = 0;
    auto job = [&](int number) {
        if (number == 30) throw std::runtime_error("This job fails.");
        ++finished;
    };
    EXPECT_THROW(pool.share(100, job), std::runtime_error);
    EXPECT_EQ(finished, 99);
    EXPECT_NO_THROW(pool.share(10, job));
}
