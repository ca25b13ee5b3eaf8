#include "Platform/Backend/Accounts.h"
#include "App/GameHost.h"
#include "Features/Accounts/AccountDeletionPopup.h"
#include "Features/Accounts/AccountsConflictPopup.h"
#include "Features/Accounts/DevelopmentSignIn.h"
#include "Features/Battle/SagaBattleHudWindow.h"
#include "Features/Settings/SettingsWindow.h"
#include "Features/Workshop/ChangeUserNamePopUp.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/UI/Input.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Scene/GameLoopState.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Shop/IAPService.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/GrowthFunds/GrowthFundPurchase.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "Tests/App/GetTestOption.h"
#include "Tests/App/GrownPlayer.h"
#include "Tests/Services/ExpectNoExceptions.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Windows/UIService.h"

#include <gmock/gmock.h>
#include <random>

namespace vettle {
namespace {

using namespace std::chrono_literals;

constexpr UtcTime kLater = std::chrono::sys_days(std::chrono::January / 12 / 2026) + 14h;
constexpr const char* kSignInButton = "SettingsWindow/signInItemsHolder/signInItem";

// Two players: signing in finds the first one, and the second one plays now. The device does not remember the first
// sign-in.
MemoryFiles TwoPlayers() {
    MemoryFiles files;
    {
        GameHost first{{.files = UnlockedPlayer()}};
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
    EnterWorkshop(second);
    return FilesOf(second);
}

struct AccountsTest : testing::Test {
    static const MemoryFiles& Two() {
        static const MemoryFiles files = TwoPlayers();
        return files;
    }
};

TEST_F(AccountsTest, SavesTwoPlayersForTryingTheAccountQuestion) {
    for (const auto& [file, bytes] : Two().all) DiskFiles("build/Players/Two").Write(file, bytes);
    GameHost game{{.files = Two(), .date = kLater + 1h}};
    EnterWorkshop(game);
    game.Tap("WorkshopHUD/settingsButton");
    game.Tap(kSignInButton);
    const EntityId mine = game.backend.Player().playerId;
    game.Tap("AccountsConflictPopup/otherPlayerItem/selectButton");
    EXPECT_EQ(game.Text("AccountsConflictPopup/confirmButton"), "Keep level 24");
    game.Tap("AccountsConflictPopup/confirmButton");
    game.RunUntil([&] { return game.backend.Player().playerId != mine && game.Shows<WorkshopHUD>(); }, 30s);
}

// The player can cancel the deletion until it has happened. After that the account can't be found, even by signing in.
TEST_F(AccountsTest, AccountIsDeletedUnlessThePlayerCancels) {
    MemoryFiles files;
    EntityId player;
    {
        GameHost game{{.files = GrownPlayer()}};
        game.Tap("WorkshopHUD/settingsButton");
        game.Tap(kSignInButton);
        player = game.backend.Player().playerId;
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
        EXPECT_EQ(game.backend.Player().deletionStatus, BackendDeletionStatus::None);
        Services().accountDeletion.RequestDeletionAsync();
        game.Run(1s);
        files = FilesOf(game);
    }
    {
        GameHost game{{.files = files, .date = kLater - 24h * 30}}; // the device's clock was set back
        game.RunUntil([&] { return game.Shows<AccountDeletionPopup>(); }, 10s);
        EXPECT_THAT(game.Text("AccountDeletionPopup/descriptionText"), testing::HasSubstr("20 December 2025"))
            << "a week from now";
        EXPECT_EQ(game.backend.Player().playerId, player);
        EXPECT_TRUE(Services().socialLogin.GetLoginInfo(AuthenticationPlatform::GoogleSignIn).isLoggedIn);
        files = FilesOf(game);
    }
    GameHost game{{.files = files, .date = kLater + 24h * 5}};
    game.RunUntil([&] { return game.backend.PlayerUnchecked() != nullptr; }, 10s);
    game.Run(3s);
    EXPECT_NE(game.backend.Player().playerId, player);
    EXPECT_EQ(Accounts(static_cast<TestDevice&>(*game.device).memory).Current(), game.backend.Player().playerId);
    Services().socialLogin.ManualAuthenticate(AuthenticationPlatform::GoogleSignIn);
    game.Run(2s);
    EXPECT_TRUE(Services().socialLogin.GetLoginInfo(AuthenticationPlatform::GoogleSignIn).isLoggedIn)
        << "the new player can use this sign-in";
}

// The payment still waits for approval. With a second sign-in, the device can switch back to the buyer.
TEST_F(AccountsTest, PurchaseMovesToTheKeptPlayerOnlyIfTheBuyerCannotReturn) {
    for (const bool canComeBack : {false, true}) {
        SCOPED_TRACE(canComeBack);
        GameHost game{{.files = Two(), .date = kLater + 1h}};
        EnterWorkshop(game);
        const auto player = [&] { return game.backend.Player().playerId; };
        const auto vuvo = [&] { return game.backend.Player().Currencies().GetAmount(CurrenciesType::Vuvo); };
        const auto switchPlayer = [&] {
            const EntityId last = player();
            game.RunUntil([&] { return game.Shows<AccountsConflictPopup>(); }, 30s);
            game.Tap("AccountsConflictPopup/otherPlayerItem/selectButton");
            game.Tap("AccountsConflictPopup/confirmButton");
            game.RunUntil([&] { return player() != last && game.Shows<WorkshopHUD>(); }, 30s);
        };
        const int before = vuvo();
        if (canComeBack) Services().socialLogin.ManualAuthenticate(AuthenticationPlatform::GooglePlay);
        game.Run(1s);
        OfferPurchaseContent content;
        content.rewards = {CurrencyReward(CurrenciesType::Vuvo, 7)};
        game.device->store.nextAnswer = StoreAnswer::WaitsForApproval;
        Services().iap.PayAsync("com.vettle.vuvo_80", Poly<BackendPurchaseContent>(content));
        game.Run(1s);
        Services().socialLogin.ManualAuthenticate(AuthenticationPlatform::GoogleSignIn);
        switchPlayer();
        const int others = vuvo();
        game.device->store.Approve();
        game.Run(2s);
        EXPECT_EQ(vuvo(), others + (canComeBack ? 0 : 7));
        if (canComeBack) {
            switchPlayer(); // the first sign-in opens the question again
            game.Run(2s);
            EXPECT_EQ(vuvo(), before + 7);
        }
        EXPECT_TRUE(game.device->store.Unfinished().IsEmpty());
    }
}

// The kept player already has this fund. A second purchase can't add it again, so it pays all its rewards at once.
TEST_F(AccountsTest, SecondPurchaseOfAFundPaysEverythingAtOnce) {
    MemoryFiles files = Two();
    const EntityId second = Accounts(files).Current();
    const GrowthFundPurchaseContent fund("saga_1", "saga_1");
    const auto switchPlayer = [&](GameHost& game) {
        Services().socialLogin.ManualAuthenticate(AuthenticationPlatform::GoogleSignIn);
        game.Tap("AccountsConflictPopup/otherPlayerItem/selectButton");
        game.Tap("AccountsConflictPopup/confirmButton");
        game.RunUntil([&] { return game.backend.Player().playerId != second && game.Shows<WorkshopHUD>(); }, 30s);
    };
    {
        GameHost game{{.files = files, .date = kLater + 1h}};
        EnterWorkshop(game);
        switchPlayer(game);
        game.backend.Connection().Purchase(Poly<BackendPurchaseContent>(fund), "com.vettle.growth_saga_1");
        game.Run(1s);
        files = FilesOf(game);
    }
    Accounts(files).SetCurrent(second);
    GameHost game{{.files = files, .date = kLater + 2h}};
    game.Run(1s);
    Services().popups.TerminateAll(); // the player is still signed in, so the question opens at once
    Services().socialLogin.Logout(AuthenticationPlatform::GoogleSignIn);
    EnterWorkshop(game);
    game.device->store.nextAnswer = StoreAnswer::WaitsForApproval;
    Services().iap.PayAsync("com.vettle.growth_saga_1", Poly<BackendPurchaseContent>(fund));
    game.Run(1s);
    switchPlayer(game);
    const auto vuvo = [&] { return game.backend.Player().Currencies().GetAmount(CurrenciesType::Vuvo); };
    const int before = vuvo();
    game.device->store.Approve();
    game.Run(2s);
    EXPECT_GT(vuvo(), before + 1000);
    EXPECT_TRUE(game.device->store.Unfinished().IsEmpty());
}

// On another phone, or after a new installation, only the server knows the chosen name.
TEST_F(AccountsTest, ChosenNameStaysAfterSignIn) {
    const auto signIn = [](GameHost& game) {
        EnterWorkshop(game);
        Services().socialLogin.ManualAuthenticate(AuthenticationPlatform::GooglePlay);
        game.Run(2s);
        return game.Text("WorkshopHUD/namePlayer");
    };
    MemoryFiles files;
    {
        GameHost game{{.files = UnlockedPlayer()}};
        EXPECT_EQ(signIn(game), "Tinkerer") << "the player has not chosen a name";
        game.Tap("WorkshopHUD/profileButton");
        game.Tap("PlayerWindow/changeNameButton");
        game.Run(1s);
        game.Find<InputField>()->SetText("Rita");
        game.Tap("ChangeUserNamePopUp/changeNameButton");
        game.RunUntil([&] { return game.backend.Player().playerName == "Rita"; }, 5s);
        files = FilesOf(game);
    }
    files.Delete("preferences.json");
    GameHost game{{.files = files}};
    game.Tap("PrivacyPolicyPopup/acceptButton");
    EXPECT_EQ(signIn(game), "Rita");
}

TEST_F(AccountsTest, DeveloperSignsInWithAToken) {
    GameHost game{{.files = UnlockedPlayer(), .acceptsCheats = true}};
    EnterWorkshop(game);
    EXPECT_TRUE(game.backend.Player().isDeveloper);
    SignInWithDevelopmentTokenAsync();
    game.Run(1s);
    game.SavePicture("build/Pictures/development-token.png");
    const int before = game.backend.Player().attachedAuthMethods.Size();
    game.Tap("EnterDevelopmentTokenPopup/signInButton");
    game.Run(1s);
    EXPECT_EQ(game.backend.Player().attachedAuthMethods.Size(), before + 1);
}

// Signing in finds one player while the other one plays.
struct SignInTest : AccountsTest {
    SignInTest() { EnterWorkshop(game); }

    void SignIn() { Services().socialLogin.ManualAuthenticate(AuthenticationPlatform::GoogleSignIn); }
    EntityId Player() { return game.backend.Player().playerId; }

    GameHost game{{.files = Two(), .date = kLater + 1h}};
};

TEST_F(SignInTest, AccountConflictCanBeSolvedDuringABattle) {
    EnterLevel(game, 1);
    game.Tap("SagaSelectionRobotWindow/confirmSelectionButton");
    game.RunUntil([&] { return game.Shows<SagaBattleHudWindow>(); }, 10s);
    game.Run(2s);
    SignIn();
    game.Run(1s);
    game.SavePicture("build/Pictures/conflict-in-battle.png");
    game.Tap("AccountsConflictPopup/closeButton"); // the battle continues
    game.Run(1s);
    EXPECT_TRUE(game.Shows<SagaBattleHudWindow>());
    SignIn();
    const EntityId mine = Player();
    game.Tap("AccountsConflictPopup/otherPlayerItem/selectButton");
    game.Tap("AccountsConflictPopup/confirmButton");
    game.RunUntil([&] { return Player() != mine && game.Shows<WorkshopHUD>(); }, 30s);
}

TEST_F(SignInTest, AccountConflictWaitsForTheEndOfALesson) {
    EnterWorkshop(game);
    Services().tutorial.StartTutorial(TutorialType::FeatureUnlockTutorial_GameHub);
    game.Run(1s);
    SignIn();
    game.Run(3s);
    EXPECT_FALSE(game.Shows<AccountsConflictPopup>());
    EXPECT_TRUE(Services().socialLogin.IsLoginInProgress());
    Services().tutorial.TerminateTutorial();
    Services().states.Enter<LoadLevelState>(SceneName::Map);
    game.RunUntil([&] { return game.Shows<AccountsConflictPopup>(); }, 10s);
    game.Tap("AccountsConflictPopup/currentPlayerItem/selectButton");
    game.Tap("AccountsConflictPopup/confirmButton");
    game.Run(1s);
    EXPECT_FALSE(Services().socialLogin.IsLoginInProgress());
    EXPECT_TRUE(Services().socialLogin.GetLoginInfo(AuthenticationPlatform::GoogleSignIn).isLoggedIn);
}

TEST_F(SignInTest, KeptPlayerIsNotConnectedIfTheDeviceIsFull) {
    for (const bool isFull : {true, false}) { // the second attempt asks again
        SignIn();
        game.Tap("AccountsConflictPopup/currentPlayerItem/selectButton");
        static_cast<TestDevice&>(*game.device).memory.isFull = isFull;
        game.Tap("AccountsConflictPopup/confirmButton");
        if (isFull) game.Tap("ErrorPopUp/closeButton");
        game.Run(1s);
        EXPECT_EQ(Services().socialLogin.GetLoginInfo(AuthenticationPlatform::GoogleSignIn).isLoggedIn, !isFull);
    }
}

TEST_F(SignInTest, SignInEndsIfTheOtherPlayerCannotBeRead) {
    game.SetFault("conflict:1*1"); // no saved game has this number
    SignIn();
    game.Run(1s);
    EXPECT_FALSE(Services().socialLogin.IsLoginInProgress());
}

// The connection is lost between the sign-in on the device and the server's answer: after each possible number of
// frames.
TEST_F(SignInTest, SignInEndsWheneverTheConnectionIsLost) {
    game.Tap("WorkshopHUD/settingsButton");
    for (int frames = 0; frames < 12; ++frames) {
        game.Tap(kSignInButton);
        game.Run(frames * 16ms);
        game.SetFault("loss:ConnectionLost*1");
        game.RunUntil([&] { return !game.backend.Connection().IsConnected(); }, 2s);
        game.RunUntil([&] { return game.backend.Connection().IsConnected(); }, 30s);
        game.Run(5s);
        EXPECT_TRUE(game.Shows<AccountsConflictPopup>()) << "each session asks again while the player is signed in";
        Services().popups.TerminateAll();
        game.Run(1s);
        Services().socialLogin.Logout(AuthenticationPlatform::GoogleSignIn);
        game.Run(1s);
        EXPECT_FALSE(Services().socialLogin.IsLoginInProgress()) << frames;
        EXPECT_TRUE(game.engine.events.enabled) << frames;
    }
}

// Everything that can happen to a sign-in, in random order. Set VETTLE_STEPS=10000 for a longer run.
struct RestlessSignInTest : SignInTest {
    std::size_t Any(std::size_t count) { return random() % count; }
    bool TapIfSeen(const char* path) {
        const Node* const node = game.engine.stage.FindActive(path);
        const bool isSeen = node && game.IsInReach(*node);
        if (isSeen) game.Tap(*node);
        return isSeen;
    }
    // The player who is not playing now.
    std::string Other() {
        const PlayerModel* const player = game.backend.PlayerUnchecked();
        for (const auto& [file, bytes] : Two().all) {
            if (!file.starts_with("player-")) continue;
            const std::string id = file.substr(0, file.find('.')).substr(std::string("player-").size());
            if (player && id != std::to_string(player->playerId.value)) return id;
        }
        return "0";
    }
    void OpenSettings() {
        const bool isAtHome = Services().ui.IsTopWindow(UIId::WorkshopHUD);
        if (isAtHome) Services().ui.OpenWindowWithLoadingScreenAsync(UIId::SettingsWindow);
    }

    void Step() {
        Device& device = *game.device;
        switch (Any(17)) {
        case 0:
            device.signIn.answer = Any(2) ? std::nullopt : std::optional(SignInAnswer{{}, static_cast<int>(Any(4))});
            break;
        case 1:
            device.games.answer = Any(2) ? std::nullopt : std::optional(static_cast<GamesSignInStatus>(Any(3)));
            break;
        case 2: return game.SetFault(Any(2) ? "loss:ConnectionLost*1" : "loss:+ConnectionLost*1");
        case 3: return game.SetFault(Any(2) ? "late:700" : "-late");
        case 4: return game.engine.input.PressKey(Key::Back);
        case 16: return game.SetFault("conflict:" + Other() + "*1");
        case 5: TapIfSeen("SettingsWindow/signOutButton"); break;
        case 6: TapIfSeen("ModalChoicePopup/confirmButton") || TapIfSeen("ErrorPopUp/closeButton"); break;
        case 7: TapIfSeen("AccountsConflictPopup/closeButton"); break;
        case 8: TapIfSeen("currentPlayerItem/selectButton"); break;
        case 9: TapIfSeen("otherPlayerItem/selectButton"); break;
        case 10: TapIfSeen("AccountsConflictPopup/confirmButton"); break;
        case 11: Services().socialLogin.GrantVerificationConsent(); break;
        case 12:
            if (!Any(8) && Services().states.IsActive<GameLoopState>())
                Services().states.Enter<LoadLevelState>(Any(2) ? SceneName::Map : SceneName::Workshop);
            break;
        default:
            if (!TapIfSeen(kSignInButton) && !game.Shows<AccountsConflictPopup>()) Any(2) ? OpenSettings() : SignIn();
        }
    }

    std::mt19937 random{5};
};

TEST_F(RestlessSignInTest, EverySignInEndsAndLeavesTheGameUsable) {
    std::set<std::shared_ptr<const SocialLoginAttempt>> attempts;
    Services().socialLogin.loginInfoChanged.Add([&](const SocialPlatformLoginInfo& info) {
        if (info.currentAttempt) attempts.insert(info.currentAttempt);
    });
    CapturedLog log;
    const int steps = GetTestOption("VETTLE_STEPS", 300);
    std::set<EntityId> played;
    for (int step = 1; step <= steps && !HasFailure(); ++step) {
        SCOPED_TRACE(step);
        Step();
        game.Run(static_cast<int>(1 + Any(200)) * 1ms);
        if (const PlayerModel* const player = game.backend.PlayerUnchecked()) played.insert(player->playerId);
        EXPECT_FALSE(log.Has("local:")) << "the log must not contain tokens";
        ExpectNoExceptions(log);
        if (step % 100) continue;
        game.SetFault("-late");
        game.Run(20s);
        for (int press = 0; press < 20 && Services().socialLogin.IsLoginInProgress(); ++press) {
            TapIfSeen("currentPlayerItem/selectButton");
            TapIfSeen("AccountsConflictPopup/confirmButton");
            game.Run(2s);
        }
        EXPECT_FALSE(Services().socialLogin.IsLoginInProgress()) << step << game.Tree();
        EXPECT_FALSE(Services().socialLogin.IsAccountSwitchPending()) << step;
        EXPECT_TRUE(game.engine.events.enabled) << step << " input is still blocked";
    }
    EXPECT_EQ(played.size(), 2u) << "the device has switched players at least once";
    for (const auto& attempt : attempts) EXPECT_TRUE(attempt->IsFinished() && attempt->result) << attempt->ToString();
}

} // namespace
} // namespace vettle
