#include "UI/Controls/VirtualizedVerticalScroll.h"

#include "Tests/UI/TestScreen.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using testing::ElementsAre;

TEST(VirtualizedListLayout, PutsEachItemIntoTheMiddle) {
    const VirtualizedListLayout list{.count = 10, .viewport = 500};
    EXPECT_EQ(list.CentrePadding(), 180);
    EXPECT_EQ(list.ContentHeight(), 2 * 180 + 40 + 10 * 150 - 10);
    for (int item = 0; item < 10; ++item) {
        EXPECT_EQ(list.OffsetFor(item), 20 + 150 * item);
        EXPECT_EQ(list.NearestItem(list.OffsetFor(item)), item);
    }
    EXPECT_EQ(list.NearestItem(20 + 150 * 2.5f), 2); // halves are rounded to the even item
    EXPECT_EQ(list.NearestItem(20 + 150 * 3.5f), 4);
    EXPECT_EQ(list.FindVisibleItems(20 + 150 * 4), std::pair(2, 7));
    EXPECT_EQ(VirtualizedListLayout{.viewport = 500}.NearestItem(0), -1);
    EXPECT_EQ((VirtualizedListLayout{.viewport = 500}.FindVisibleItems(0)), std::pair(0, -1));
}

struct ListTest : TestScreen {
    ListTest() {
        list.SetSize({300, 500});
        list.Fill(
            40,
            {.create = [](int, Node& parent) -> VirtualizedItem& { return Build<VirtualizedItem>(parent, "item"); },
             .bind = [](VirtualizedItem& item, int index) { item.name = std::to_string(index); }},
            5);
        list.onSnapStarted.Add([this](int index) { started.push_back(index); });
        list.onSnapComplete.Add([this](int index) { completed.push_back(index); });
        Run(100ms);
    }
    VirtualizedVerticalScroll& list = Build<VirtualizedVerticalScroll>(canvas, "list");
    std::vector<int> started, completed;
};

TEST_F(ListTest, GlidesToAnItemAndKeepsOnlyVisibleOnes) {
    EXPECT_EQ(list.CurrentCenterIndex(), 5);
    EXPECT_GT(list.HeightOf(6), list.HeightOf(5)); // the first item is at the bottom
    list.GlideToIndex(39, 10'000.0f);
    Run(2s);
    EXPECT_EQ(list.CurrentCenterIndex(), 39);
    EXPECT_THAT(started, ElementsAre(39));
    EXPECT_THAT(completed, ElementsAre(39));
    EXPECT_LE(list.FindAllBelow<VirtualizedItem>().size(), 8u);
    list.ScrollToIndex(0);
    EXPECT_EQ(list.CurrentCenterIndex(), 0);
    EXPECT_EQ(completed.size(), 1u); // `ScrollToIndex` does not raise `onSnapComplete`
    Tap(*list.FindNode("1"));
    Run(1s);
    EXPECT_EQ(list.CurrentCenterIndex(), 1);
}

TEST_F(ListTest, MovesByOneItemForAWholeStepOfTheWheel) {
    engine.input.MoveTo(engine.screen.ToScreen(list, {}));
    for (const auto& [turn, count, centre] :
         {std::tuple{1.0f, 1, 6}, std::tuple{0.1f, 5, 6}, std::tuple{0.2f, 3, 7}, std::tuple{-0.25f, 4, 6}}) {
        for (int i = 0; i < count; ++i) {
            engine.input.Scroll({0, turn});
            Run(16ms);
        }
        Run(1s);
        EXPECT_EQ(list.CurrentCenterIndex(), centre) << count << " times " << turn;
    }
}

} // namespace
} // namespace vettle
