#include "SharedCode/Player/PlayerSettings.h"

#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/Player/PlayerNameRules.h"
#include "SharedCode/Player/PlayerSettingActions.h"
#include "SharedCode/Player/SessionDeviceData.h"
#include "Tests/SharedCode/TestPlayer.h"

namespace vettle {
namespace {

TEST(ProfileFrames, OnlyOwnedOnesCanBeSelected) {
    using enum ProfileFrameType;
    TestPlayer player;
    player.ProfileFrames().acquieredFrames = {DefaultFrame};
    EXPECT_EQ(player.Do(SelectProfileFrameAction(BetaPlayerFrame)), PlatformResult::UnknownError);
    player.ProfileFrames().acquieredFrames.Add(BetaPlayerFrame);
    for (int i = 0; i < 2; ++i) EXPECT_EQ(player.Do(SelectProfileFrameAction(BetaPlayerFrame)), ActionResult::Success);
    EXPECT_EQ(player.ProfileFrames().selectedFrame, BetaPlayerFrame);
    // The second selection changes nothing.
    EXPECT_EQ(player.messages, std::vector<std::string>{"ProfileFrameSelectedMessage"});
}

TEST(PlayerSettings, RememberTheLastAnnouncedSeason) {
    TestPlayer player;
    EXPECT_EQ(player.Do(PlayerSetLastShownNewSeasonNotification(7)), ActionResult::InvalidDivisionNotifications);
    TournamentDivisionClientState league;
    league.notificationsState = New;
    player.playerSubClientStates.Add(ClientSlot::TournamentLeague, league);
    for (const int season : {7, 8}) {
        EXPECT_EQ(player.Do(PlayerSetLastShownNewSeasonNotification(season)), ActionResult::Success);
        EXPECT_EQ(player.TournamentState()->notificationsState->lastShownNewSeasonNotification, season);
    }
}

TEST(SessionDevice, ContinuesOnlyOnTheSameDevice) {
    SessionDeviceData device;
    struct Login {
        const char* device;
        bool isFirst, isBroken;
    };
    for (const Login& login : {Login{"phone", false, false}, Login{"phone", false, false}, Login{"tablet", false, true},
                               Login{"tablet", false, false}, Login{"tablet", true, true}}) {
        device.OnSessionStarted(login.device, login.isFirst);
        EXPECT_EQ(device.isSessionContinuityBroken, login.isBroken) << login.device;
    }
}

TEST(PlayerName, CountsCharactersNotBytes) {
    for (const char* name : {"Ada", "Zoë", "Ada Lovelace", "ЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖЖ", "Ada <3"})
        EXPECT_TRUE(ValidatePlayerName(name)) << name;
    for (const char* name : {"", "Al", "Жё", " Ada", "Ada ", "A\nda", "a name that is too long", "<size=99>Ada"})
        EXPECT_FALSE(ValidatePlayerName(name)) << name;
}

} // namespace
} // namespace vettle
