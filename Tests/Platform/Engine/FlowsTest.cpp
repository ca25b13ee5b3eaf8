#include "Platform/Engine/Flows.h"

#include <gtest/gtest.h>

namespace vettle {

Task<int> Answer() {
    co_await NextFrame();
    co_return 42;
}

TEST(Flows, ResumeInTheNextFrame) {
    Loop loop;
    const Task<int> answer = Answer();
    EXPECT_FALSE(answer.IsDone());
    loop.Frame(Duration(16));
    EXPECT_EQ(answer.outcome->Get(), 42);
}

} // namespace vettle
