#include "Features/Battle/BattleResultWindow.h"

#include "Features/Battle/BackKey.h"
#include "Features/Battle/UnseenVictory.h"
#include "Gameplay/BattleViews/BattleMode.h"
#include "Gameplay/BattleViews/GameFactory.h"
#include "Gameplay/Battles/EnemyTeam.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/Device/VibrationService.h"
#include "Services/GameServices.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Player/PlayerProgressService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Scene/TimeScaleService.h"
#include "Services/Scene/UpdateService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Sound/AudioService.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Controls/DeliberateTaps.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/Loading/LoadingCurtain.h"
#include "UI/Notices/NotificationComposable.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardLists.h"
#include "UI/Rewards/TrophyRoadLevelUpPopup.h"
#include "UI/Windows/HubRedirectWorkaround.h"
#include "UI/Windows/UIService.h"

namespace vettle {
namespace {

struct ResultLook {
    UIId window;
    const char* title;
    const char* color;
    GameSound sound;
    bool isVictory = false;
    bool hasStars = false;
    bool pausesUpdates = true;
};
constexpr std::array kLooks{
    ResultLook{UIId::VictoryWindow, "battle_result_victory", "ink", GameSound::Victory, true, true},
    ResultLook{UIId::DefeatWindow, "battle_result_defeat", "dim", GameSound::Defeat, false, false, false},
    ResultLook{UIId::RetreatWindow, "battle_result_retreat", "dim", GameSound::Retreat},
    ResultLook{UIId::TowerVictoryWindow, "battle_result_victory", "ink", GameSound::Victory, true, true},
    ResultLook{UIId::TowerDefeatWindow, "battle_result_defeat", "dim", GameSound::Defeat},
    ResultLook{UIId::TournamentVictoryWindow, "battle_result_victory", "legendary", GameSound::TournamentVictory, true},
    ResultLook{UIId::TournamentDefeatWindow, "battle_result_defeat", "dim", GameSound::TournamentDefeat},
};
const ResultLook& LookOf(UIId window) { return *std::ranges::find(kLooks, window, &ResultLook::window); }

// Start times of the animations
constexpr Duration kFirstStar = Seconds(0.3), kBetweenStars = Seconds(0.15);
constexpr Duration kRewards = Seconds(0.8), kBetweenRewards = Seconds(0.08);
constexpr Duration kExperience = Seconds(1.1);

} // namespace

void ResultStar::Show(bool isEarned) {
    _star->SetActive(isEarned);
    _star->group.alpha = 0;
}

Motion ResultStar::Land(int index) {
    constexpr Duration kLength = Seconds(0.2);
    _star->scale = Vector3(2.6f, 2.6f, 1);
    Sequence landing;
    landing.Append(ScaleTo(*_star, 1, kLength).With(Ease::InQuad)).Join(FadeTo(*_star, 1, kLength));
    landing.Call([this, index] {
        AudioContainer sound;
        sound.name = "Star" + std::to_string(index + 1);
        Services().audio.PlaySound(sound);
        Services().vibration.PlayPreset(HapticPreset::SoftImpact);
        _sparks->Play();
    });
    landing.Append(ScaleTo(*_star, 1.15f, kLength * 0.4)).Append(ScaleTo(*_star, 1, kLength * 0.6));
    return landing;
}

void BattleResultWindow::OnStateOpening() {
    const ResultLook& look = LookOf(Id());
    _noticeHold = Services().notices.Hold();
    Services().audio.StopAmbience();
    Services().audio.StopMusic();
    Services().timeScale.SetTimeScale(1);
    if (look.pausesUpdates) Services().update.PauseGame();
    PlayResultSound();
    // The player may still be tapping through a dialogue. Such taps must not close the result.
    IgnoreAccidentalTaps(*_continueButton);
    OnDeliberateTap(*_panelClicker, [this] { SkipOrContinue(); });
    _continueButton->OnClick([this] { SkipOrContinue(); });
    OnBackKey(*this, [this] {
        if (_continueButton->IsActive()) SkipOrContinue();
    });
    ShowContinueButtonAsync(look.hasStars ? kRewards : kFirstStar);
    ShowContentAsync();
}

Task<> BattleResultWindow::ShowContinueButtonAsync(Duration delay) {
    _panelClicker->SetActive(false);
    _continueButton->SetActive(false);
    co_await Delay(delay);
    _panelClicker->SetActive(true);
    _continueButton->SetActive(true);
}

// If the battle has run out of moves, the sound for that comes first.
void BattleResultWindow::PlayResultSound() const {
    const auto play = [sound = LookOf(Id()).sound] { Services().audio.PlaySound(sound); };
    const BattleResultParameters* const result = Parameter<BattleResultParameters>();
    if (!result || !result->isOutOfMoves) return play();
    Services().audio.PlaySound(GameSound::TournamentMovesOut, {.onEnded = play});
}

// If something can't be shown, the player can still continue.
Task<> BattleResultWindow::ShowContentAsync() {
    const BattleResultParameters* const given = Parameter<BattleResultParameters>();
    const BattleResultParameters result = given ? *given : BattleResultParameters{};
    try {
        ShowTitle(result.place);
        ShowSquad(result.place.value_or(BattlePlace()).yard);
        ShowStars(result.progress);
        ShowRewards(result.rewards);
        if (!Services().tutorial.IsTutorialActive()) ShowAdvice();
        co_await ShowExperienceAsync(GetExperienceRewardsAmount(result.rewards));
        if (_isLevelUp) {
            NotifyResultShown();
            _noticeHold.reset();
            co_await Until([this] { return _isSkipRequested; }); // the player sees the rewards first
            co_await ShowLevelUpAsync(*this, _experienceBar->PlayerLevelBefore(), _experienceBar->PlayerLevelAfter());
            ContinueAfterLevelUp();
            co_return;
        }
    } catch (const std::exception&) {
        LogException(std::current_exception(), "showing the result of a battle");
        _isLevelUp = false;
    }
    NotifyResultShown();
    _noticeHold.reset();
}

void BattleResultWindow::NotifyResultShown() const {
    if (LookOf(Id()).hasStars) Services().tutorial.TriggerEvent(TutorialEvent::ResultScreenAnimationCompleted);
}

void BattleResultWindow::ShowTitle(const std::optional<BattlePlace>& place) {
    const ResultLook& look = LookOf(Id());
    _title->text = Translate(look.title);
    _title->color = Stage::Current().look.GetColor(look.color);
    _pveLevelText->SetActive(place.has_value());
    _difficulty->SetActive(place.has_value());
    if (_plate) _plate->SetActive(place.has_value());
    if (place) {
        _pveLevelText->text = place->text;
        _difficulty->sprite = place->sprite;
    }
    const float height = _panel->anchoredPosition->y;
    _panel->anchoredPosition = *_panel->anchoredPosition + Vector3(0, 260);
    FadeIn(*_panel, Seconds(0.15));
    Play(MoveAxis(*_panel, _panel->anchoredPosition, &Vector3::y, height, Seconds(0.3)).With(Ease::OutBack));
}

// After a defeat: why the fight was lost, and what to do before the next one.
void BattleResultWindow::ShowAdvice() {
    const std::shared_ptr<Battle> battle = Services().gameFactory.CurrentBattle();
    if (!battle || LookOf(Id()).isVictory) return;
    const int ours = battle->player.initialPower;
    const int theirs = battle->enemy->initialPower;
    const bool isLeague = Id() == UIId::TournamentDefeatWindow; // rivals mix elements, so none beats them all
    _hintText->text = Translate(battle->IsSkipped() ? "battle_result_skipped" // neither healing nor elements count then
                                : battle->IsDraw()  ? "battle_result_both_fell"
                                : isLeague          ? "battle_result_league"
                                : ours < theirs     ? "battle_result_too_weak"
                                                    : "battle_result_strong_enough",
                                FormattedAmount(theirs), FormattedAmount(ours));
}

static Task<> CheerAsync(Handle<RobotPortrait> robot, Duration delay) {
    co_await Delay(delay);
    if (robot) robot->SetIdleAnimation("Cheer");
}

// After a victory, the player's robots cheer, and those that have fallen slump behind them. After a defeat, all slump.
void BattleResultWindow::ShowSquad(const std::string& yard) {
    const bool isVictory = LookOf(Id()).isVictory;
    const std::shared_ptr<Battle> battle = Services().gameFactory.CurrentBattle();
    const auto stands = [&](const auto& robot) {
        return !battle || !HasItem(battle->player.GetDefeatedRobots(), robot, &Unit::container);
    };
    _place->Show((isVictory ? "Result/Victory" : "Result/Defeat") + yard);
    _cart->Show(isVictory ? "Result/VictoryCart" : "Result/DefeatCart");
    _beaten->SetActive(isVictory);
    _squad[0].SetSiblingIndex(_squad.Count()); // in front of the others
    RobotContainers robots = Services().robots.selectedRobots;
    std::ranges::stable_partition(robots, stands);
    for (int i = 0; i < _squad.Count(); ++i) {
        RobotPortrait& robot = _squad[i];
        robot.SetActive(i < std::ssize(robots));
        if (i >= std::ssize(robots)) continue;
        robot.UpdateSkins(*robots[i]);
        if (isVictory && stands(robots[i])) {
            CheerAsync(robot, Seconds(0.5 + 0.23 * i));
        } else {
            robot.SetPose(RobotPose::Slump, 0.5f);
            robot.tint = Stage::Current().look.GetColor("#8f97c4");
        }
    }
}

void BattleResultWindow::ShowStars(int progress) {
    const bool hasStars = LookOf(Id()).hasStars;
    _stars[0].Parent()->SetActive(hasStars);
    _starsHint->SetActive(hasStars && progress < _stars.Count());
    Sequence landing;
    for (int i = 0; i < _stars.Count(); ++i) {
        _stars[i].Show(i < progress);
        if (i < progress) landing.Insert(kFirstStar + kBetweenStars * i, _stars[i].Land(i));
    }
    Play(landing, {.boundTo = TargetOf(*this)});
}

void BattleResultWindow::ShowRewards(const List<Poly<PlayerReward>>& rewards) {
    const auto shown = GetResolvedRewardsToView(rewards, Services().backend.Player());
    _heldCurrencies = HeldCurrencies(shown);
    Sequence arrival;
    Duration start = LookOf(Id()).hasStars ? kRewards : kFirstStar;
    _cells = CreateCells(shown, *_rewardsHolder);
    _rewardsHolder->SetActive(!_cells.empty());
    for (RewardItemViewBase* const cell : _cells) {
        cell->MarkReceived();
        cell->scale = Vector3();
        arrival.Insert(start, ScaleTo(*cell, 1, Seconds(0.25)).With(Ease::OutBack));
        start = start + kBetweenRewards;
    }
    Play(arrival, {.boundTo = TargetOf(*this)});
}

std::vector<RewardItemViewBase*> BattleResultWindow::CreateCells(const List<Poly<PlayerReward>>& rewards,
                                                                 Node& parent) {
    return CreateRewardCells(rewards, parent);
}

Task<> BattleResultWindow::ShowExperienceAsync(int gained) {
    _experienceBar->SetActive(gained > 0);
    if (gained <= 0) co_return;
    _experienceBar->Construct(gained);
    _isLevelUp = _experienceBar->IsLevelUp();
    const Duration start = Loop::Current().clocks.Now() + kExperience;
    co_await Until([this, start] { return _isSkipRequested || Loop::Current().clocks.Now() >= start; });
    const Task<> climbing = _experienceBar->StartAnimationAsync();
    if (_isSkipRequested) _experienceBar->CompleteAnimation();
    co_await climbing;
}

// A new level is always shown. A tap only shows it sooner.
void BattleResultWindow::SkipOrContinue() {
    if (!_isLevelUp) return Continue();
    _isSkipRequested = true;
    _experienceBar->CompleteAnimation();
}

void BattleResultWindow::Continue() {
    if (std::exchange(_hasContinued, true)) return;
    GivePressFeedback(GameSound::ClickBack);
    Services().update.Resume();
    CollectCurrencies();
    Services().battleModes.Current()->Leave();
}

// The player claims the rewards of the new level on the trophy road.
void BattleResultWindow::ContinueAfterLevelUp() {
    if (!IsTrophyRoadUnlocked()) return Continue();
    if (std::exchange(_hasContinued, true)) return;
    Services().update.Resume();
    CollectCurrencies();
    Services().hubRedirect.SetActive(false);
    Services().playerProgress.RequestTrophyRoadOpen();
    Services().states.Enter<LoadLevelState>(SceneName::Workshop);
}

// Neither the battle nor the map has a currency bar. The currencies fly to the next bar that the player sees.
static Task<> CollectAtNextBarAsync(HeldCurrencies held, std::vector<CurrencyFlight> flights) {
    const auto isInSight = [&flights] {
        return Services().curtain.ActiveSources().empty() &&
               std::ranges::any_of(flights, [](const CurrencyFlight& flight) { return FindBar(flight.type); });
    };
    // there is no single event for the appearance of a bar
    while (!isInSight()) co_await Delay(Seconds(0.1), Clock::Real);
    co_await CollectAsync(std::move(held), std::move(flights));
}

void BattleResultWindow::CollectCurrencies() {
    ForgetVictory(); // the player has seen the result
    if (!_heldCurrencies.IsEmpty()) CollectAtNextBarAsync(std::move(_heldCurrencies), FlightsFrom(_cells));
}

} // namespace vettle
