// A month of events in steps of hours, with restarts, lost connections and failed downloads.
//     VETTLE_STEPS=300 build/game/AppTests --gtest_filter='EventMonth*'
#include "App/GameHost.h"
#include "Features/Hub/HubComposition.h"
#include "Features/LiveEvents/EventPopups.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/Session/BackendClient.h"
#include "Services/Texts/LocalizationService.h"
#include "SharedCode/BossFight/BossFightBattleActions.h"
#include "SharedCode/BossFight/BossFightEventModel.h"
#include "SharedCode/DayByDay/DayByDayActions.h"
#include "SharedCode/DayByDay/DayByDayEventModel.h"
#include "SharedCode/LiveOps/EventsOf.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"
#include "SharedCode/SeasonPass/SeasonPassEventModel.h"
#include "Tests/App/GetTestOption.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/PopUps/WelcomePopup.h"
#include "UI/Windows/UIService.h"

#include <gtest/gtest.h>
#include <random>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct EventMonth : testing::Test {
    std::size_t Any(std::size_t count) { return random() % count; }
    const PlayerModel& Player() { return game->backend.Player(); }

    void Start(MemoryFiles files) {
        game.reset(); // only one game can exist at a time
        game = std::make_unique<GameHost>(GameOptions{.files = std::move(files), .date = now, .acceptsCheats = true});
        for (const char* bundle : {"EventBundleStaticData/giga_press", "EventBundleStaticData/big_cleanup"})
            if (Any(4) == 0) game->engine.catalogue.SimulateFault(bundle, {.fails = true});
    }
    void Restart() {
        game->engine.loop.application.quitting.Raise();
        Start(FilesOf(*game));
    }
    void PassHours(int hours) {
        now += std::chrono::hours(hours);
        if (Any(3) == 0) return Restart();
        if (Any(3) == 0) game->SetFault("loss:ConnectionLost*1");
        static_cast<TestDevice&>(*game->device).setClock.Set(now);
    }

    // Closes the pop-ups of events, and counts them.
    void CloseEventPopups() {
        std::set<const Node*> before;
        for (int calm = 0, frame = 0; calm < 60; ++frame) {
            ASSERT_LT(frame, 4000) << game->Tree();
            std::set<const Node*> shown;
            for (const WelcomePopup* popup : game->engine.stage.Root().FindAllBelow<WelcomePopup>())
                if (shown.insert(popup).second && !before.contains(popup)) ++welcomes[game->Text("WelcomePopup/title")];
            for (const EventEndPopup* popup : game->engine.stage.Root().FindAllBelow<EventEndPopup>())
                if (shown.insert(popup).second && !before.contains(popup))
                    ++farewells[game->Text("EventEndPopup/title")];
            before = shown;
            const bool isCalm = PressAway(*game) && game->Shows<WorkshopHUD>();
            calm = isCalm ? calm + 1 : 0;
            game->Run(16ms);
        }
    }
    void Play() {
        for (const DayByDayEventModel* event : EventsOf<DayByDayEventModel>(Player()))
            if (event->IsInActivePhase() && Any(3) == 0)
                (void)game->backend.ExecuteAction(
                    AddTLEDayByDayXPCheatAction(20, event->EventContent()->rewardId.String()));
        const List<ModuleTemplateId> squad{Player().Robots().robots.First()->skeletonModuleId};
        for (const BossFightEventModel* event : EventsOf<BossFightEventModel>(Player()))
            if (game->backend.ExecuteAction(StartBossFightBattleAction(event->id, squad)) == ActionResult::Success)
                (void)game->backend.ExecuteAction(FinishBossFightBattleAction(1, 500, true));
    }
    // Each event shows its pop-ups at most once, and no card stays after its event.
    void Check() {
        std::map<std::string, int> instances;
        for (const auto& [id, event] : Player().Events()) seen.insert({id, NameOf(*event)});
        for (const auto& [id, name] : seen) ++instances[name];
        for (const auto* const counted : {&welcomes, &farewells})
            for (const auto& [title, times] : *counted) EXPECT_LE(times, instances[title]) << title;
        for (const HubEntryKind& kind : Services().hubs.kinds[HubPresentableType::EventHubWindow])
            for (const HubEntry& entry : kind.list(HubPresentableType::EventHubWindow))
                EXPECT_NE(entry.read().title, "");
    }
    static std::string NameOf(const PlayerLiveOpsEventModel& event) {
        const auto name = [](const LocalizedText& text) { return Services().localization.GetText(text); };
        if (const auto* const days = dynamic_cast<const DayByDayEventModel*>(&event))
            return name(days->EventContent()->eventNameLocalized);
        if (const auto* const boss = dynamic_cast<const BossFightEventModel*>(&event))
            return name(boss->EventContent()->eventNameLocalized);
        const auto* const season = dynamic_cast<const SeasonPassEventModel*>(&event);
        return season ? name(season->EventContent()->eventName) : "";
    }

    std::mt19937 random{1};
    UtcTime now = std::chrono::sys_days(std::chrono::January / 3 / 2026) + 8h;
    std::unique_ptr<GameHost> game;
    std::map<std::string, int> welcomes, farewells; // by the event's name
    std::set<std::pair<ModelGuid, std::string>> seen;
};

TEST_F(EventMonth, EachEventShowsItsFirstAndLastPopupOnce) {
    const int steps = GetTestOption("VETTLE_STEPS", 10);
    Start(UnlockedPlayerWithNews());
    for (int step = 0; step < steps && !HasFailure(); ++step) {
        CloseEventPopups();
        if (HasFatalFailure()) return;
        Play();
        Check();
        PassHours(static_cast<int>(1 + Any(steps > 10 ? 8 : 72)));
    }
    EXPECT_EQ(welcomes["First Week"], 1);
}

} // namespace
} // namespace vettle
