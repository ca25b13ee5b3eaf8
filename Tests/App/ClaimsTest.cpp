// While a reward is paid out, each currency bar shows the old balance, the new one or a number between, and never
// counts down.
#include "App/GameHost.h"
#include "Features/Battle/BattleResultWindow.h"
#include "Features/Map/MainMapHUD.h"
#include "Features/TrophyRoad/TrophyRoadWindow.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Gameplay/BattleViews/GameFactory.h"
#include "Gameplay/Battles/Battle.h"
#include "Services/Player/CurrencyService.h"
#include "Services/Player/INarrativeService.h"
#include "Services/Scene/MobileInput.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/Items/UICurrencyContainer.h"
#include "UI/Loading/LoadingCurtain.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Rewards/MailService.h"
#include "UI/Rewards/RewardScreens.h"
#include "UI/Rewards/ScrollRewardsWindow.h"
#include "UI/Rewards/TrophyRoadLevelUpPopup.h"
#include "UI/Shortage/NotEnoughConversionPopupView.h"
#include "UI/Shortage/Shortage.h"
#include "UI/Windows/UIService.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

class CurrencyBarChecker {
public:
    CurrencyBarChecker(GameHost& game, CurrenciesType type) : _game(game), _type(type), _before(Balance()) {}

    void Run(Duration span) {
        for (Duration passed; passed < span; passed = passed + 16ms) {
            _game.Run(16ms);
            Look();
        }
    }
    template <class Condition> void RunUntil(const Condition& condition, Duration atMost) {
        for (Duration passed; passed < atMost && !condition(); passed = passed + 16ms) Run(16ms);
        EXPECT_TRUE(condition()) << _game.Tree();
    }
    int Gained() const { return Balance() - _before; }
    int Shown() const { return _shown.empty() ? -1 : std::prev(_shown.end())->second; }

private:
    int Balance() const { return Services().currencies.GetAmount(_type); }
    void Look() {
        std::map<const Node*, int> shown;
        for (UICurrencyContainer* const place : _game.engine.stage.Root().FindAllBelow<UICurrencyContainer>()) {
            if (!place->IsActive() || !place->Exists() || place->Type() != _type) continue;
            std::string text = place->FindNode("valueText")->Find<Label>()->text;
            std::erase(text, ',');
            const int now = std::stoi(text);
            const auto last = _shown.find(place);
            EXPECT_GE(now, last == _shown.end() ? _before : last->second);
            EXPECT_LE(now, Balance());
            shown[place] = now;
        }
        _shown = std::move(shown);
    }

    GameHost& _game;
    const CurrenciesType _type;
    const int _before;
    std::map<const Node*, int> _shown;
};

TEST(Claims, CurrencyBarFollowsMailsAndDailyGifts) {
    GameHost game;
    game.Tap("PrivacyPolicyPopup/acceptButton");
    PassTutorials(game);
    CurrencyBarChecker watch(game, CurrenciesType::Vettle);
    const List<Poly<PlayerMailItem>>& inbox = game.backend.Player().mailInbox;
    watch.RunUntil([&] { return PressAway(game) && inbox.IsEmpty() && !Services().mails.IsShowing(); }, 60s);
    watch.Run(5s);
    EXPECT_GT(watch.Gained(), 0);
    EXPECT_EQ(watch.Shown(), Services().currencies.GetAmount(CurrenciesType::Vettle));
}

TEST(Claims, CurrencyBarFollowsAConversion) {
    GameHost game{{.files = GrownPlayer()}};
    game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, 20s);
    game.Run(1s);
    CurrencyBarChecker watch(game, CurrenciesType::Battergy);
    const int wanted = Services().currencies.GetAmount(CurrenciesType::Battergy) + 20;
    const auto answer = AskForMissingAsync(CurrenciesType::Battergy, wanted, "Test");
    watch.RunUntil([&] { return game.Shows<NotEnoughConversionPopupView>(); }, 3s);
    watch.Run(500ms);
    bool wasAnswered = false; // the caller may have spent the currency before the reward is shown
    const Subscription shown = Services().ui.onWindowOpen.Listen([&](UIId) { wasAnswered = answer.IsDone(); });
    game.Tap("NotEnoughConversionPopupView/convertButton");
    watch.Run(3s);
    EXPECT_TRUE(wasAnswered);
    EXPECT_GT(watch.Gained(), 0);
    EXPECT_EQ(watch.Shown(), Services().currencies.GetAmount(CurrenciesType::Battergy) - watch.Gained());
    game.TapAt({1850, 500});
    watch.Run(4s);
    EXPECT_EQ(watch.Shown(), Services().currencies.GetAmount(CurrenciesType::Battergy));
}

// A player who taps rapidly may hit the convert button as soon as the pop-up opens.
TEST(Claims, RapidTapsDoNotConvertCurrency) {
    GameHost game{{.files = GrownPlayer()}};
    game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, 20s);
    game.Run(1s);
    const auto balance = [] { return Services().currencies.GetAmount(CurrenciesType::Battergy); };
    const int before = balance();
    const auto answer = AskForMissingAsync(CurrenciesType::Battergy, before + 20, "Test");
    game.RunUntil([&] { return game.Shows<NotEnoughConversionPopupView>(); }, 3s);
    const Node& button = *game.engine.stage.Root().FindNodes("NotEnoughConversionPopupView/convertButton").front();
    Services().input.UpdateInputState(false); // as the game does while it handles a request
    game.TapAt(game.MiddleOf(button));
    Services().input.UpdateInputState(true);
    for (int tap = 0; tap < 9; ++tap) {
        game.Run(300ms);
        game.TapAt(game.MiddleOf(button));
    }
    EXPECT_EQ(balance(), before);
    game.Run(1s);
    game.TapAt(game.MiddleOf(button));
    game.Run(1s);
    EXPECT_GT(balance(), before);
}

TEST(Claims, PlayerContinuesWithATapBetweenTheRewards) {
    GameHost game{{.files = GrownPlayer()}};
    EnterWorkshop(game);
    List<Poly<PlayerReward>> rewards = Empty;
    for (int i = 0; i < 6; ++i) rewards.Add(CurrencyReward(CurrenciesType::Vettle, 1)); // more than 5 are in a list
    ShowRewardScreensAsync(rewards, {.isGrouped = false});
    game.RunUntil([&] { return game.Shows<ScrollRewardsTransparentWindow>(); }, 5s);
    game.Run(2s);
    game.TapAt(game.MiddleOf(game.Get("ScrollRewardsTransparentWindow")));
    game.Run(1s);
    EXPECT_FALSE(game.Shows<ScrollRewardsTransparentWindow>()) << game.Tree();
}

TEST(Claims, IdleIncomeIsShownAfterItsWindowCloses) {
    GameHost game{{.files = UnlockedPlayer(), .date = std::chrono::sys_days(std::chrono::year(2026) / 2 / 17)}};
    EnterWorkshop(game);
    Services().ui.OpenWindow(UIId::IdleIncomeWindow);
    game.Run(2s);
    PressAway(game); // closes the news about faster income
    game.Tap("IdleIncomeWindow/claimRewardButton");
    game.Tap("IdleIncomeWindow/closeButton");
    game.RunUntil([&] { return game.Shows<ScrollRewardsTransparentWindow>(); }, 5s);
}

TEST(Claims, CurrencyBarShowsAVictoryInTheWorkshop) {
    GameHost game{{.files = GrownPlayer()}};
    game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, 20s);
    game.Run(1s);
    Services().narrative.narrativesCompletionOverride = true; // skips the dialogues
    EnterLevel(game, 4);
    game.Tap("SagaSelectionRobotWindow/confirmSelectionButton");
    game.Run(4s);
    CurrencyBarChecker watch(game, CurrenciesType::Vettle);
    const auto& factory = Services().gameFactory;
    factory.CurrentBattle()->FinishStartedBattle(BattleEndResult::Victory);
    watch.RunUntil([&] { return game.Shows<BattleResultWindow>(); }, 20s);
    watch.Run(5s);
    EXPECT_GT(watch.Gained(), 0);
    EXPECT_FALSE(game.Shows<TrophyRoadLevelUpPopup>()) << "the player still looks at the rewards";
    game.Tap("BattleResultWindow/continueButton");
    watch.Run(2s);
    game.Tap("TrophyRoadLevelUpPopup/goClaimButton");
    watch.RunUntil([&] { return game.Shows<TrophyRoadWindow>() && Services().curtain.ActiveSources().empty(); }, 10s);
    watch.Run(3s); // this window has no currency bar
    game.Tap("TrophyRoadWindow/closeButton");
    watch.RunUntil([&] { return game.Shows<WorkshopHUD>() && Services().curtain.ActiveSources().empty(); }, 10s);
    for (int picture = 0; picture < 12; ++picture) {
        game.SavePicture(Format("build/Pictures/claim-victory-{0:00}.png", picture));
        watch.Run(100ms);
    }
    watch.Run(3s);
    EXPECT_EQ(watch.Shown(), Services().currencies.GetAmount(CurrenciesType::Vettle));
}

} // namespace
} // namespace vettle
