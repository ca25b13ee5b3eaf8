#include "App/GameConfiguration.h"
#include "App/GameHost.h"
#include "Features/Shop/Chests/ChestOpening.h"
#include "Features/Start/ConnectionLostPopup.h"
#include "Features/Start/ModalMessageView.h"
#include "Features/Start/ReloadGameService.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Platform/Backend/Accounts.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/Texts/LocalizationService.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/Loading/LoadingCurtain.h"
#include "UI/Rewards/NewModuleRewardWindow.h"
#include "UI/Rewards/RewardScreens.h"
#include "UI/Rewards/ScrollRewardsWindow.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

GameOptions Options(const MemoryFiles& files = {}) {
    static const LoadedConfig config = LoadGameConfig(); // loaded once for all games
    return {.files = files, .loadConfig = [] { return config; }};
}

// A player who follows the messages on the screen.
class PatientPlayer {
public:
    PatientPlayer() {
        Start();
        _game->Tap("PrivacyPolicyPopup/acceptButton");
        PassTutorials(*_game);
    }

    // Waits until the game can be played again. This may include a restart of the game. False: it takes too long.
    bool WaitUntilPlayable() {
        for (int second = 0; second < 400; ++second) {
            if (CanPlay()) return true;
            if (_game->Shows<ModalMessageView>() && !_game->Find<ModalMessageView>()->model.isActiveSpinner)
                RestartGame();
            else if (const auto* popup = _game->Find<ConnectionLostPopup>(); popup && !popup->model.buttonText.empty())
                _game->Find<ConnectionLostPopup>()->FindNode("bigLayout/button")->Find<Button>()->Click();
            Pass(1s);
        }
        return false;
    }

    void ApplyFault(std::string_view fault) {
        _game->SetFault(fault);
        Pass(2s); // the server compares the player's state once a second
    }
    EntityId Id() const { return _game->backend.Player().playerId; }
    int Starts() const { return _starts; }

private:
    void Start(const MemoryFiles& files = {}) {
        _game.emplace(Options(files));
        _game->engine.loop.log = [](const LogEntry&) {}; // hides the messages about the many losses
    }
    void Pass(Duration span) {
        for (Duration passed; passed < span; passed = passed + 100ms) _game->engine.Frame(100ms);
    }
    bool CanPlay() {
        return _game->Shows<WorkshopHUD>() && !_game->Shows<ModalMessageView>() &&
               !_game->Shows<ConnectionLostPopup>() && _game->backend.Connection().IsConnected() &&
               _game->engine.stage.FindFirst<LoadingCurtain>()->ActiveSources().empty();
    }
    void RestartGame() {
        _game->backend.Connection().Save();
        _game->device->preferences.Save();
        const MemoryFiles files = static_cast<TestDevice&>(*_game->device).memory;
        _game.reset();
        Start(files);
        ++_starts;
    }

    std::optional<GameHost> _game;
    int _starts = 0;
};

struct Loss {
    const char* fault;
    bool needsNewStart = false;
};
constexpr Loss kLosses[]{{"loss:NoInternetConnection*1"},
                         {"loss:+ConnectionLost*1"},
                         {"loss:ServerMaintenance*1"},
                         {"another-device*1"},
                         {"terminated*1"},
                         {"social-switch*1"},
                         {"desync*1"},
                         {"config-update*1", true},
                         {"loss:ClientVersionTooOld*1", true},
                         {"loss:PlayerIsBanned*1", true},
                         {"loss:InternalError*1", true}};
constexpr const char* kRefusals[]{"start:FailedToConnect*1",
                                  "start:NoInternetConnection*1",
                                  "start:TemporarilyUnavailable*2",
                                  "start:ClientVersionTooOld*1",
                                  "start:PlayerIsBanned*1",
                                  "start:InternalError*1",
                                  "new-device*1",
                                  "new-config*1"};

TEST(SessionFaults, GameContinuesAfterEachLoss) {
    PatientPlayer player;
    ASSERT_TRUE(player.WaitUntilPlayable());
    const EntityId id = player.Id();
    for (const Loss& loss : kLosses) {
        SCOPED_TRACE(loss.fault);
        const int starts = player.Starts();
        player.ApplyFault(loss.fault);
        ASSERT_TRUE(player.WaitUntilPlayable());
        EXPECT_EQ(player.Starts() - starts, loss.needsNewStart);
        EXPECT_EQ(player.Id(), id);
    }
}

TEST(SessionFaults, BrokenProgressBlocksTheGame) {
    GameHost game{{.files = GrownPlayer()}};
    EnterWorkshop(game);
    OpenErrorProgressPopupAsync();
    const auto& opened = dynamic_cast<const RecordedSystem&>(game.device->system).opened;
    for (std::size_t letters = 1; letters <= 2; ++letters) {
        EXPECT_EQ(game.Text("ModalMessageView/headerText"), "Critical error...");
        game.Tap("ModalMessageView/button");
        game.Run(500ms);
        EXPECT_EQ(opened.size(), letters);
    }
    EXPECT_TRUE(game.Shows<ModalMessageView>());
}

TEST(SessionFaults, SupportLearnsWhoCannotStart) {
    MemoryFiles files = GrownPlayer();
    GameHost game{{.files = files}};
    game.SetFault("start:PlayerIsBanned*1");
    game.Tap("ModalMessageView/button");
    game.Run(500ms);
    EXPECT_THAT(dynamic_cast<const RecordedSystem&>(game.device->system).opened,
                testing::ElementsAre(testing::HasSubstr(std::to_string(Accounts(files).Current().value))));
}

// Only the player can make room on the device.
TEST(SessionFaults, FullDeviceIsExplainedInThePlayersLanguage) {
    GameHost game{{.files = GrownPlayer()}};
    EnterWorkshop(game);
    Services().localization.SetLanguage("de");
    static_cast<TestDevice&>(*game.device).memory.isFull = true;
    Grant(game, {CurrencyReward(CurrenciesType::Vettle, 5)});
    game.RunUntil([&] { return game.Shows<ConnectionLostPopup>(); }, 10s);
    EXPECT_THAT(game.Text("ConnectionLostPopup/descriptionText"), testing::StartsWith("Dieses Gerät"));
}

// The new game shows what is still due.
TEST(SessionFaults, ReloadEndsTheRewardScreensOfTheOldGame) {
    GameHost game{{.files = GrownPlayer()}};
    EnterWorkshop(game);
    // the chest opens for a while before the window appears
    OpenChestsAsync({CurrencyReward(CurrenciesType::Vettle, 5)}, {});
    ShowRewardScreensAsync({CurrencyReward(CurrenciesType::Vettle, 5)});
    Services().reloadGame.RequestReload("a test");
    bool isAnythingShown = false;
    for (int look = 0; look < 200; ++look) {
        game.Run(100ms);
        isAnythingShown = isAnythingShown || game.Shows<ScrollRewardsSolidWindow>() ||
                          game.Shows<ScrollRewardsTransparentWindow>() || game.Shows<NewItemRewardWindow>();
    }
    EXPECT_FALSE(isAnythingShown);
    EXPECT_TRUE(game.Shows<WorkshopHUD>());
    EXPECT_TRUE(game.engine.loop.screenFlows.empty());
}

TEST(SessionFaults, GameContinuesAfterARefusedReconnect) {
    PatientPlayer player;
    ASSERT_TRUE(player.WaitUntilPlayable());
    const EntityId id = player.Id();
    for (const Loss& loss : kLosses) {
        if (loss.needsNewStart) continue; // a restart would reset the refusal
        for (const char* refusal : kRefusals) {
            SCOPED_TRACE(std::string(loss.fault) + " and " + refusal);
            player.ApplyFault(refusal);
            player.ApplyFault(loss.fault);
            ASSERT_TRUE(player.WaitUntilPlayable());
            EXPECT_EQ(player.Id(), id);
        }
    }
}

} // namespace
} // namespace vettle
