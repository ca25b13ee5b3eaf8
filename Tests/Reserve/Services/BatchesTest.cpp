#include "Reserve/Services/Batches.h"
#include "Reserve/Services/ReactiveProperty.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

TEST(Batches, WaitOneFrameAfterEachBatch) {
    Loop loop;
    std::vector<Completion<int>> loads(5);
    std::vector<Task<int>> tasks;
    for (const Completion<int>& load : loads) tasks.push_back(load.Result());
    const Task<std::vector<int>> all = ExecuteWhenAll(tasks, 2);
    for (int i = 4; i >= 0; --i) loads[static_cast<std::size_t>(i)].Complete(i * i);
    for (int frame = 0; frame < 4; ++frame) { // one to notice the results, then one after each of the 3 batches
        EXPECT_FALSE(all.IsDone());
        loop.Frame({});
    }
    ASSERT_TRUE(all.IsDone());
    EXPECT_EQ(all.Result(), (std::vector{0, 1, 4, 9, 16}));
    EXPECT_TRUE(ExecuteWhenAll(std::vector<Task<int>>(), 2).IsDone());
}

TEST(Batches, CancellingDoesNotEndTheTasks) {
    Loop loop;
    Completion<int> load;
    CancelSource source;
    const Task<std::vector<int>> all = ExecuteWhenAll(std::vector{load.Result()}, 1, source.Token());
    source.Cancel();
    loop.Frame({});
    ASSERT_TRUE(all.IsDone());
    EXPECT_THROW(all.Result(), Cancelled);
    EXPECT_TRUE(load.IsOpen());
}

TEST(ReactiveProperty, RaisesItsEventOnlyInSetValue) {
    ReactiveProperty<int> property(1);
    std::string journal;
    property.onValueUpdated.Add([&](int value) { journal += std::to_string(value); });
    property.SetValue(1);
    property.value = 2;
    property.SetValue(3);
    EXPECT_EQ(journal, "13");
}

} // namespace
} // namespace vettle
