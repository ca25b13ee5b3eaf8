#include "App/GameHost.h"
#include "Features/Start/ModalMessageView.h"
#include "Features/Start/States/ConsentState.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Texts/LocalizationService.h"
#include "Tests/App/GrownPlayer.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

constexpr std::int64_t kMegabyte = 1 << 20;

struct LaunchTest : testing::Test {
    void StartWith(const AssetFault& fault, Reachability network = Reachability::LocalNetwork) {
        game.emplace();
        game->device->system.reachability = network;
        SetFault(fault);
        game->Tap("PrivacyPolicyPopup/acceptButton");
        PassTutorials(*game);
        game->Run(2s);
    }
    void SetFault(const AssetFault& fault) { game->engine.catalogue.SimulateFault("InitialLoad", fault); }
    void WaitForWorkshop() {
        game->RunUntil([this] { return game->Shows<WorkshopHUD>(); }, 5s);
    }

    std::optional<GameHost> game;
};

// By default, the game asks before a large download only on a mobile connection.
TEST_F(LaunchTest, LargeDownloadIsAnnounced) {
    struct Case {
        std::int64_t bytes;
        Reachability network;
        bool isAnnounced;
    };
    for (const Case& c :
         {Case{kMegabyte / 2, Reachability::Carrier, false}, Case{15 * kMegabyte - 1, Reachability::Carrier, false},
          Case{15 * kMegabyte, Reachability::LocalNetwork, false}, Case{15 * kMegabyte, Reachability::Carrier, true}}) {
        SCOPED_TRACE(c.bytes);
        StartWith({.missingBytes = c.bytes, .delay = 100ms}, c.network);
        EXPECT_EQ(game->Shows<ModalMessageView>(), c.isAnnounced);
        if (!c.isAnnounced) continue;
        EXPECT_EQ(game->Text("ModalMessageView/descriptionText"), "15 MB will be downloaded.");
        game->Tap("ModalMessageView/button");
        WaitForWorkshop();
    }
}

TEST_F(LaunchTest, FailedDownloadCanBeRetried) {
    StartWith({.missingBytes = kMegabyte, .fails = true});
    EXPECT_EQ(game->Text("ModalMessageView/headerText"), "No internet");
    game->Tap("ModalMessageView/button");
    game->Run(1s);
    EXPECT_EQ(game->Text("ModalMessageView/headerText"), "No internet");
    SetFault({});
    game->Tap("ModalMessageView/button");
    WaitForWorkshop();
}

// Without a message, the player would only see the loading screen.
TEST_F(LaunchTest, LoadingErrorIsShown) {
    game.emplace(GameOptions{.files = GrownPlayer()});
    const CapturedLog log;
    game->engine.catalogue.SimulateFault("WorkshopHUD", {.fails = true});
    game->Run(5s);
    EXPECT_EQ(game->Text("ModalMessageView/descriptionText"), "Please start the game again.");
    EXPECT_TRUE(log.Has("the way to a level: the workshop has no HUD"));
}

TEST_F(LaunchTest, FontsCoverPlayerNamesInAllScripts) {
    StartWith({});
    WaitForWorkshop();
    EXPECT_EQ(game->engine.stage.look.fonts.FindMissing(U"ΕλένηЮлияAyşeTrần小明さくら민수สมชายمحمدדודअमित"), U"");
}

// The consent screen waits two seconds for the font of the player's language. Without the font, the text is in English.
TEST_F(LaunchTest, ConsentTextIsReadable) {
    for (const Duration delay : {Duration(100ms), Duration(3s)}) {
        game.emplace();
        game->RunUntil([this] { return game->backend.ActiveLanguage(); }, 5s);
        game->engine.catalogue.SimulateFault("FontAsset/Korean", {.delay = delay});
        Services().localization.SetLanguage("ko");
        game->Run(100ms);
        Services().states.Enter<ConsentState>();
        game->Run(2100ms);
        const bool isInTime = delay < 2s;
        EXPECT_EQ(Services().localization.ActiveLanguage()->languageId, isInTime ? "ko" : "en");
        EXPECT_EQ(game->engine.stage.look.fonts.FindMissing(U"동의").empty(), isInTime);
    }
}

} // namespace
} // namespace vettle
