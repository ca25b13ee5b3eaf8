#include "App/GameHost.h"
#include "Features/Tower/TowerHubEntry.h"
#include "Features/Tower/TowerMenuWindow.h"
#include "Platform/Engine/Core/Audio.h"
#include "Services/GameServices.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/Rewards/MailPopups.h"
#include "UI/Rewards/RewardScreens.h"
#include "UI/Windows/UIService.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

struct RecordingOutput : AudioOutput {
    std::optional<Voice> Start(const AudioClip& clip, float, bool isMusic) override {
        // "Click2" is a variant of "Click"
        const std::string name = clip.name.substr(0, clip.name.find_last_not_of("23") + 1);
        if (!isMusic) heard += (heard.empty() ? "" : " ") + name;
        return std::nullopt;
    }
    void SetVolume(Voice, float) override {}
    void SetPaused(Voice, bool) override {}
    void Stop(Voice) override {}

    std::string heard;
};

struct ExpectedSounds {
    const char* tap;
    const char* sounds;
};

void ExpectSounds(const GameOptions& options, const std::vector<ExpectedSounds>& expected) {
    RecordingOutput output;
    GameHost game(options);
    game.engine.loop.audio = &output;
    for (const ExpectedSounds& moment : expected) {
        if (std::string_view(moment.tap).starts_with("MailDaily")) { // other mails may come before it
            for (int look = 0; look < 60 && !game.Shows<MailDailyGiftPopUpView>(); ++look) {
                PressAway(game);
                game.Run(std::chrono::milliseconds(600)); // until the coins have landed
            }
            output.heard.clear();
        }
        game.Tap(moment.tap);
        if (options.files.all.empty() && &moment == &expected.front()) PassTutorials(game);
        game.Run(std::chrono::seconds(2));
        EXPECT_EQ(std::exchange(output.heard, ""), moment.sounds) << moment.tap;
    }
}

TEST(Sounds, EachTapPlaysItsSoundOnce) {
    ExpectSounds({}, {{"PrivacyPolicyPopup/acceptButton", "Press"},
                      {"MailPopupView/claimButton", "Flip ChestLands Rare"}, // a new module
                      {"MailDailyGiftPopUpView/claimButton", "Flip Coins"}});
    ExpectSounds({.files = GrownPlayer()}, {{"WorkshopHUD/settingsButton", "Tab"},
                                            {"SettingsWindow/vibrationToggle", "Click"},
                                            {"SettingsWindow/copyPlayerId", "Click"},
                                            {"SettingsWindow/soundsToggle", ""},
                                            {"SettingsWindow/soundsToggle", "Click"},
                                            {"SettingsWindow/closeButton", "Back"},
                                            {"WorkshopHUD/profileButton", "Tab"},
                                            {"PlayerWindow/changeNameButton", "Click"},
                                            {"ChangeUserNamePopUp/cancelButton", "Back"}});
    ExpectSounds({.files = UnlockedPlayer()},
                 {{"hubMainMenuRightSidePanel/card/button", "Tab"}, {"SeasonPassWindow/infoButton", "Click"}});
}

TEST(Sounds, ExperienceStopsFillingWhenItsWindowCloses) {
    struct : RecordingOutput {
        std::optional<Voice> Start(const AudioClip& clip, float, bool) override {
            if (clip.name != "Filling") return std::nullopt;
            isFilling = true;
            return 1;
        }
        void Stop(Voice) override { isFilling = false; }
        bool isFilling = false;
    } output;
    GameHost game({.files = GrownPlayer()});
    game.engine.loop.audio = &output;
    EnterWorkshop(game);
    ShowRewardScreensAsync({PlayerExperienceReward(5)});
    game.RunUntil([&] { return output.isFilling; }, std::chrono::seconds(5));
    Services().ui.CloseTopWindow();
    game.Run(std::chrono::seconds(1));
    EXPECT_FALSE(output.isFilling);
}

TEST(Sounds, WindowsCanHaveTheirOwnMusic) {
    GameHost game({.files = UnlockedPlayer()});
    const auto music = [&] {
        game.Run(std::chrono::seconds(4));
        return Services().audio.GetMusicSource()->Clip()->name;
    };
    EnterWorkshop(game);
    EXPECT_EQ(music(), "WorkshopTheme");
    game.Tap("WorkshopHUD/shopButton");
    EXPECT_EQ(music(), "ShopTheme");
    game.Tap("ShopWindow/closeButton");
    EXPECT_EQ(music(), "WorkshopTheme");
    game.Tap("WorkshopHUD/idleIncomeEntry");
    EXPECT_EQ(music(), "NightShiftTheme");
    game.Tap("IdleIncomeLevelUpPopup/closeButton");
    game.Tap("IdleIncomeWindow/boostButton"); // opens the shop
    EXPECT_EQ(music(), "ShopTheme");
    for (const char* const button : {"closeButton", "battleButton", "HubWindow/card/button", "Junkyard"})
        game.Tap(button);
    EXPECT_EQ(music(), "JunkyardTheme");
    game.Tap("globalMapButton");
    EXPECT_EQ(music(), "WorkshopTheme");
    EnterTower("General");
    ClosePopupsUntil(game, [&] { return game.Shows<TowerMenuWindow>(); });
    EXPECT_EQ(music(), "LiftTheme"); // not that of the fights
}

} // namespace
} // namespace vettle
