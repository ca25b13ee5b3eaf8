#include "Platform/Backend/Accounts.h"
#include "App/GameHost.h"
#include "Features/Accounts/AccountDeletionPopup.h"
#include "Features/Accounts/AccountsConflictPopup.h"
#include "Features/Settings/SettingsWindow.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Platform/Device/Device.h"
#include "SharedCode/Player/PlayerModel.h"
#include "Tests/App/GrownPlayer.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

constexpr UtcTime kLater = std::chrono::sys_days(std::chrono::January / 12 / 2026) + 14h;
constexpr const char* kSignInButton = "SettingsWindow/signInItemsHolder/signInItem";

// One of them is found by the sign-in, the other one plays now. Nobody remembers on this device who has signed in.
MemoryFiles TwoPlayers() {
    MemoryFiles files;
    {
        GameHost first{{.files = OpenPlayer()}};
        first.RunUntil([&] { return first.Shows<WorkshopHUD>(); }, 10s);
        Services().socialLogin.ManualAuthenticate(AuthenticationPlatform::GoogleSignIn);
        first.Run(1s);
        files = FilesOf(first);
    }
    files.Delete("preferences.json");
    Accounts(files).SetCurrent({});
    GameHost second{{.files = files, .date = kLater}};
    second.Tap("PrivacyPolicyPopup/acceptButton");
    PassTutorials(second);
    GiveRobots(second);
    second.Tap("MailPopupView/claimButton");
    second.Tap("MailDailyGiftPopUpView/claimButton");
    second.Run(5s);
    return FilesOf(second);
}

struct AccountsTest : testing::Test {
    static const MemoryFiles& Two() {
        static const MemoryFiles files = TwoPlayers();
        return files;
    }
};

TEST_F(AccountsTest, TwoPlayersToTryTheQuestionWithLieInTheBuildFolder) {
    for (const auto& [file, bytes] : Two().all) DiskFiles("build/Players/Two").Write(file, bytes);
    GameHost game{{.files = Two(), .date = kLater + 1h}};
    game.Tap("WorkshopHUD/settingsButton");
    game.Tap(kSignInButton);
    const EntityId mine = game.game.backend.Player().playerId;
    game.Tap("AccountsConflictPopup/otherPlayerItem/selectButton");
    EXPECT_EQ(game.Text("AccountsConflictPopup/confirmButton"), "Keep level 24");
    game.Tap("AccountsConflictPopup/confirmButton");
    game.RunUntil([&] { return game.game.backend.Player().playerId != mine && game.Shows<WorkshopHUD>(); }, 30s);
}

// He can change his mind until it has happened; then nobody finds him any more, not even by his sign-in.
TEST_F(AccountsTest, AnAccountIsDeletedUnlessThePlayerTakesItBack) {
    MemoryFiles files;
    EntityId player;
    {
        GameHost game{{.files = GrownPlayer()}};
        game.Tap("WorkshopHUD/settingsButton");
        game.Tap(kSignInButton);
        player = game.game.backend.Player().playerId;
        game.Tap("SettingsWindow/deleteAccountButton");
        game.Tap("AccountDeletionPopup/deleteButton");
        game.Run(2s);
        files = FilesOf(game);
    }
    {
        GameHost game{{.files = files, .date = kLater - 24h * 5}};
        game.Tap("AccountDeletionPopup/keepButton");
        game.Run(1s);
        EXPECT_FALSE(game.Shows<AccountDeletionPopup>());
        EXPECT_EQ(game.game.backend.Player().deletionStatus, BackendDeletionStatus::None);
        Services().accountDeletion.RequestDeletionAsync();
        game.Run(1s);
        files = FilesOf(game);
    }
    GameHost game{{.files = files, .date = kLater + 24h * 5}};
    game.RunUntil([&] { return game.game.backend.PlayerUnchecked() != nullptr; }, 10s);
    game.Run(3s);
    EXPECT_NE(game.game.backend.Player().playerId, player);
    EXPECT_EQ(Accounts(static_cast<TestDevice&>(*game.game.device).memory).Current(),
              game.game.backend.Player().playerId);
}

} // namespace
} // namespace vettle
