#include "App/GameHost.h"
#include "Features/Battle/SagaBattleHudWindow.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "Services/Map/MapService.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;
using testing::HasSubstr;
using testing::Property;

class CellView : public View {
public:
    Part<Label> title{this, "title"};
    Part<Button> pickButton{this, "pickButton"};
};

class ListWindow : public View {
public:
    Part<Button> okButton{this, "okButton"};
    PartList<CellView> cells{this, "cells", 60};
    int picked = -1;

private:
    void OnCreated() override {
        for (int i = 0; i < cells.Count(); ++i) cells[i].pickButton->OnClick([this, i] { picked = i; });
    }
};

static Node& MakeCanvas(Stage& stage) {
    Node& canvas = Build(stage.Root(), "UI");
    canvas.Attach<Canvas>().layer = SortingLayer::Tutorial; // in front of everything that the game shows
    return canvas;
}

struct GameHostTest : testing::Test {
    GameHost game;
    Node& canvas = MakeCanvas(game.engine.stage);
    ListWindow& window = Build<ListWindow>(canvas, "ListWindow");
};

TEST_F(GameHostTest, ScrollsToAButtonOutOfReach) {
    game.Tap("cells/57/pickButton");
    EXPECT_EQ(window.picked, 57);
    game.Tap("cells/0/pickButton");
    EXPECT_EQ(window.picked, 0);
}

TEST_F(GameHostTest, ThrowsWhenTheNodeIsDestroyedDuringScrolling) {
    window.cells[57].DestroyAfter(Seconds(0.1));
    EXPECT_THROW(game.Tap("cells/57/pickButton"), std::invalid_argument);
}

TEST_F(GameHostTest, WaitsForTheWindowOfTheLastTap) {
    Handle<ListWindow> next;
    const auto open = [&] { next = Build<ListWindow>(canvas, "NextWindow"); };
    window.okButton->OnClick([&] { CallLater(Seconds(0.05), open); }); // as after a request to the server
    game.Tap("okButton");
    game.Tap("cells/0/pickButton");
    ASSERT_TRUE(next);
    EXPECT_EQ(next->picked, 0);
    EXPECT_EQ(window.picked, -1);
}

class HistoryWindow : public View {
public:
    PartList<CellView> cells{this, "cells", 12};
    Part<ScrollView> history{this, "history"};
    Part<Button> okButton{this, "okButton"};
    std::string tapped;

private:
    void OnCreated() override {
        for (int i = 0; i < 40; ++i) {
            auto& entry = Build<Button>(history->Content(), "entry" + std::to_string(i));
            entry.layoutSize = Vector2{1200, 84}; // as wide as the list, so that it covers everything around it
            entry.OnClick([this, i] { tapped = "entry" + std::to_string(i); });
        }
        okButton->OnClick([this] { tapped = "okButton"; });
    }
};

TEST_F(GameHostTest, ScrollsThroughNestedLists) {
    window.Destroy();
    auto& outer = Build<HistoryWindow>(canvas, "HistoryWindow");
    for (const char* name : {"entry39", "entry3", "okButton"}) {
        game.Tap(name);
        EXPECT_EQ(outer.tapped, name);
    }
}

TEST_F(GameHostTest, DoesNotTapCoveredOrDisabledButtons) {
    const auto failsWith = [](const std::string& end) {
        return testing::ThrowsMessage<std::runtime_error>(testing::EndsWith(end));
    };
    window.cells[1].pickButton->interactable = false;
    EXPECT_THAT([&] { game.Tap("cells/1/pickButton"); }, failsWith("switched off or out of reach"));
    auto& cover = Build<Image>(canvas, "cover");
    cover.Stretch();
    EXPECT_THAT([&] { game.Tap("cells/0/pickButton"); }, failsWith("is covered by " + cover.Path()));
    EXPECT_EQ(window.picked, -1);
    cover.DestroyAfter(Seconds(3)); // the tap waits until the cover has gone
    game.Tap("cells/0/pickButton");
    EXPECT_EQ(window.picked, 0);
}

TEST_F(GameHostTest, SuggestsASimilarNameForAnUnknownNode) {
    EXPECT_THAT([&] { game.Text("ListWindow/okButon"); },
                testing::ThrowsMessage<std::invalid_argument>(HasSubstr("ListWindow/parts/viewport/content/okButton")));
    EXPECT_EQ(game.Text("okButton"), "Ok");
    EXPECT_TRUE(game.Shows<ListWindow>());
}

TEST(NewPlayer, SeesTheIntroAndThenABattle) {
    GameHost game; // a new player, a backend in this process, no window
    game.Tap("PrivacyPolicyPopup/acceptButton");
    game.RunUntil([&] { return game.Shows<SagaBattleHudWindow>(); }, 60s);
    EXPECT_EQ(Services().map.GetCurrentLevelMode(), LevelModes::Tutorial);
}

} // namespace
} // namespace vettle
