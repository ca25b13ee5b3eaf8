#include "Platform/Engine/Core/ThreadPool.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct ThreadPoolTest : testing::Test {
    void RunUntilDone(const auto& task) {
        for (int turn = 0; turn < 10'000 && !task.IsDone(); ++turn) {
            std::this_thread::sleep_for(1ms);
            loop.Frame(1ms);
        }
        ASSERT_TRUE(task.IsDone());
    }
    Loop loop;
};

TEST_F(ThreadPoolTest, RunsWorkOnAnotherThreadAndReturnsItsResult) {
    const auto main = std::this_thread::get_id();
    const auto elsewhere = RunOnPool([](const WorkToken&) { return std::this_thread::get_id(); });
    const auto failing = RunOnPool([](const WorkToken&) -> int { throw std::runtime_error("no solution"); });
    EXPECT_FALSE(elsewhere.IsDone());
    RunUntilDone(elsewhere);
    RunUntilDone(failing);
    EXPECT_NE(elsewhere.Result(), main);
    EXPECT_THROW(failing.Result(), std::runtime_error);
}

void Search(const WorkToken& token) {
    while (true) token.ThrowIfCancelled();
}

TEST_F(ThreadPoolTest, TokenAndEndOfTheGameStopTheWork) {
    CancelSource source;
    const Task<> search = RunOnPool(&Search, source.Token());
    source.Cancel();
    RunUntilDone(search);
    EXPECT_THROW(search.Result(), Cancelled);
    for (int i = 0; i < 100; ++i) RunOnPool(&Search);
}

TEST_F(ThreadPoolTest, RunsEachIndexOnceAndNeverWaitsForABusyPool) {
    std::atomic<bool> isFree = true;
    ThreadPool pool;
    for (int round = 0; round < 200; ++round) {
        if (round == 100) { // from now on, all threads of the pool wait
            isFree = false;
            for (int i = 0; i < ThreadPool::ProcessorCount(); ++i) pool.Add([&] { isFree.wait(false); });
        }
        std::vector<std::atomic<int>> calls(50);
        pool.RunEach(50, [&](int index) { ++calls[index]; });
        for (const std::atomic<int>& count : calls) EXPECT_EQ(count, 1);
    }
    isFree = true;
    isFree.notify_all();
}

} // namespace
} // namespace vettle
