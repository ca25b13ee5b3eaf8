#include "Features/Hub/HubMainMenuViews.h"
#include "Features/Hub/HubWindow.h"
#include "SharedCode/Player/PlayerModel.h"
#include "Tests/UI/TestScreen.h"
#include "UI/Windows/HubRedirectWorkaround.h"
#include "UI/Windows/UIService.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using testing::ElementsAre;

// A kind of entries for these tests. It records which of them were tapped.
struct Modes {
    std::vector<std::pair<std::string, HubEntryState>> entries;
    std::vector<std::string> pressed;
    Event<> changed;
};
Modes* modes = nullptr;

std::vector<HubEntry> ListModes(HubPresentableType) {
    std::vector<HubEntry> entries;
    for (const auto& [name, state] : modes->entries)
        entries.push_back({HubEntryDescriptor(name),
                           [state = state, name = name] {
                               HubEntryState shown = state;
                               shown.title = name;
                               return shown;
                           },
                           [name = name] { modes->pressed.push_back(name); }});
    return entries;
}
void ListenToModes(Behaviour& listener, std::function<void()> refresh) {
    listener.Listen(modes->changed, std::move(refresh));
}

struct HubTest : TestScreen {
    HubTest() {
        modes = &all;
        for (const HubPresentableType place :
             {HubPresentableType::GameHubWindow, HubPresentableType::MainMenuRightSidePanel})
            services->hubs.kinds[place] = {{ListModes, ListenToModes}};
    }
    HubWindow& OpenHub() {
        const auto window = services->ui.OpenWindowWithLoadingScreenAsync<HubWindow>();
        Run(1s);
        return *window.Result();
    }
    template <class Card> std::vector<std::string> Titles(const Node& place) {
        std::vector<std::string> titles;
        for (const Card* card : place.FindAllBelow<Card>())
            if (card->IsActive()) titles.push_back(card->GetEntry().title);
        return titles;
    }

    Modes all;
};

TEST_F(HubTest, NewKindOfEntryAppearsInAllPlacesAndUpdatesTheBadge) {
    all.entries = {
        {"Dungeon",
         {.notification = HubNotificationType::Reward, .timer = HubEventTimerData{player.Now() + ModelDuration(2h)}}},
        {"Arena", {.phase = HubPhaseType::Locked, .text = "From level 7"}}};
    auto& panel = Build<HubMainMenuRightSidePanel>(canvas, "panel");
    auto& badge = Build<HubEntryPointView>(canvas, "badge");
    const HubWindow& hub = OpenHub();
    EXPECT_THAT(Titles<HubSideCard>(panel), ElementsAre("Dungeon", "Arena"));
    EXPECT_THAT(Titles<HubCard>(hub), ElementsAre("Dungeon", "Arena"));
    EXPECT_TRUE(badge.FindNode("gift")->IsActive());
    SavePicture("hub-two-modes");

    for (HubCard* card : hub.FindAllBelow<HubCard>()) Tap(*card->FindNode("button"));
    EXPECT_THAT(all.pressed, ElementsAre("Dungeon")); // a locked card does not open

    all.entries[0].second.notification = HubNotificationType::None;
    all.entries[1].second = {.notification = HubNotificationType::New};
    all.changed.Raise();
    EXPECT_TRUE(badge.FindNode("new")->IsActive());
    EXPECT_FALSE(badge.FindNode("gift")->IsActive());
}

TEST_F(HubTest, AvailableEntriesComeFirstAndOnlyUnlockingMovesCards) {
    all.entries = {{"Locked", {.phase = HubPhaseType::Locked, .priority = -5}},
                   {"Soon", {.phase = HubPhaseType::Preview}},
                   {"Later", {.priority = 5}},
                   {"First", {.priority = 3}}};
    const HubWindow& hub = OpenHub();
    EXPECT_THAT(Titles<HubCard>(hub), ElementsAre("First", "Later", "Soon", "Locked"));
    all.entries[0].second.phase = HubPhaseType::Preview; // sorting again would move it before "Soon"
    all.changed.Raise();
    EXPECT_THAT(Titles<HubCard>(hub), ElementsAre("First", "Later", "Soon", "Locked"));
    all.entries[0].second.phase = HubPhaseType::Available;
    all.entries.erase(all.entries.begin() + 1);
    all.changed.Raise();
    EXPECT_THAT(Titles<HubCard>(hub), ElementsAre("Locked", "First", "Later"));
}

TEST_F(HubTest, ArrowLeadsOnlyToHiddenCards) {
    for (const char* const name : {"Campaign", "Tower", "League", "Old boss"}) all.entries.push_back({name, {}});
    all.entries.push_back({"New boss", {.notification = HubNotificationType::New, .priority = 1}});
    const Node& arrow = *OpenHub().FindNode("bestCandidateButton");
    EXPECT_TRUE(arrow.IsActive());
    all.entries.erase(all.entries.begin() + 3); // the new boss takes this place
    all.changed.Raise();
    Run(1s);
    EXPECT_FALSE(arrow.IsActive());

    engine.screen.Resize({2520, 1080});
    Run(1s);
    engine.screen.Resize({1920, 1080});
    Run(1s);
    EXPECT_FALSE(arrow.IsActive()) << "the cards are still centred as on the wider screen";
}

TEST_F(HubTest, ShowsTheMostImportantBadge) {
    using enum HubNotificationType;
    struct Case {
        const char* name;
        std::vector<std::pair<HubNotificationType, int>> entries; // with their priorities
        int best;                                                 // -1: none
    };
    for (const Case& c :
         {Case{"news before anything red", {{Red, 0}, {New, 9}}, 1},
          Case{"the earlier of equals", {{Reward, 2}, {Reward, 2}}, 0},
          Case{"the lower priority", {{Reward, 2}, {Reward, 1}}, 1}, Case{"nothing to tell", {{None, 0}}, -1}}) {
        SCOPED_TRACE(c.name);
        std::vector<HubCardData> cards;
        for (const auto& [notification, priority] : c.entries)
            cards.push_back(
                {{HubEntryDescriptor(c.name), {}, {}}, {.notification = notification, .priority = priority}});
        std::vector<const HubCardData*> all;
        for (const HubCardData& card : cards) all.push_back(&card);
        EXPECT_EQ(FindBest(all), c.best < 0 ? nullptr : &cards[c.best]);
    }
}

TEST_F(HubTest, OpensAgainAfterAChangeOfScene) {
    all.entries = {{"Dungeon", {}}};
    OpenHub();
    EXPECT_TRUE(services->hubRedirect.IsHubActive());
    services->ui.CloseAllWindows(); // as when the scene ends
    EXPECT_TRUE(services->hubRedirect.IsHubActive());
    Tap(*OpenHub().FindNode("closeButton"));
    EXPECT_FALSE(services->hubRedirect.IsHubActive());
}

} // namespace
} // namespace vettle
