#include "Features/LiveEvents/BossFight/BossFightResultWindow.h"

#include "Features/Battle/BackKey.h"
#include "Features/LiveEvents/BossFight/BossFightPopups.h"
#include "Features/LiveEvents/BossFight/BossFightRun.h"
#include "Features/LiveEvents/EventWatch.h"
#include "Gameplay/Battles/EnemyTeam.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/Robots/RobotService.h"
#include "Services/Scene/TimeScaleService.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/BossFight/BossFightConfigs.h"
#include "SharedCode/LiveOps/EndlessChest.h"
#include "SharedCode/Rewards/RewardAggregator.h"
#include "UI/Controls/DeliberateTaps.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardLists.h"
#include "UI/Rewards/RewardScreens.h"

namespace vettle {

constexpr Duration kDamageCount = Seconds(0.75), kProgressSegment = Seconds(0.35), kRing = Seconds(0.35);

void BossFightResultWindow::OnStateOpening() {
    Attach<EventWatch>(CanBuyBossFightPremium, [this] { ShowPremium(); });
    Services().audio.StopAmbience();
    Services().audio.StopMusic();
    Services().timeScale.SetTimeScale(1);
    const auto* const parameters = Parameter<BossFightResultWindowParameters>();
    Services().audio.PlaySound(parameters && parameters->isVictory ? GameSound::Victory : GameSound::Defeat);
    // The player may still be tapping in the fight. Such taps must not close the result.
    OnDeliberateTap(*_panelClicker, [this] { SkipOrContinue(); });
    _claimCoreButton->OnClick([this] { SkipOrContinue(); });
    _claimAllButton->OnClick([this] { OfferPremiumAsync(); });
    OnBackKey(*this, [this] { SkipOrContinue(); });
    for (Node* const later : std::initializer_list<Node*>{&*_claimCoreButton, &*_claimAllButton, &*_tapText})
        later->SetActive(false);
    if (!ClaimRewards()) return LeaveEndedBossFight();
    _cutShortText->SetActive(BossFights().lastResult->isEndedEarly);
    ShowFighters();
    _show.Start([this] { return PlayAsync(); });
}

bool BossFightResultWindow::ClaimRewards() {
    const BossFightEventController* const event = BossFights().GetCurrentEvent();
    const auto& fight = BossFights().lastResult;
    const PlayerModel& player = Services().backend.Player();
    const BossFightRewardsConfig* const config = event ? event->Model().FindRewardsConfig(player) : nullptr;
    if (!config || !fight) return false;
    BossProgress progress{.damageBefore = fight->previousTotalDamage,
                          .damageNow = event->Model().totalDealtDamage,
                          .chestBefore = fight->previousEndlessChestProgress,
                          .earnedChests = event->Model().endlessChestEarnedCount};
    _damage = fight->battleDamage;
    _rewards = ClaimBossFightRewards(*event);
    _heldCurrencies = HeldCurrencies(_rewards);
    if (const EndlessChestConfig* const chest = EndlessChestLogic::FindConfig(player, event->Model())) {
        progress.damagePerChest = chest->progressPerChest;
        progress.chestNow = event->Model().endlessChestProgress;
    }
    _steps = progress.Plan(config->milestones);
    return true;
}

void BossFightResultWindow::ShowFighters() {
    const RobotContainers& robots = Services().robots.selectedRobots;
    const auto robot = robots.empty() ? Services().robots.GetCurrentRobotContainer() : robots.front();
    _hero->SetActive(robot != nullptr);
    if (robot) {
        _hero->UpdateSkins(*robot);
        _hero->SetPose(RobotPose::Strike, 0.5f);
    }
    const auto wave = BossFights().TryCreateWave(BossFightEventContent::FirstWave);
    const auto boss = wave ? CreateEnemyRobot(wave->entities.First(), Services().backend.Player().Config()) : nullptr;
    _boss->SetActive(boss != nullptr);
    if (!boss) return;
    _boss->UpdateSkins(*boss);
    _boss->isEnemy = true;
    _boss->SetPose(RobotPose::Slump, 0.5f);
}

// A tap can end this task at any point. The remaining steps don't start then.
Task<> BossFightResultWindow::PlayAsync() {
    _damageAmountText->text = "+0";
    _rays->color = Stage::Current().look.GetColor("brass");
    _hammer->rotation = 50;
    _flash->SetActive(false);
    if (!_steps.empty()) ShowStep(_steps.front(), 0);
    co_await NextFrame();
    _pad->scale = Vector3(0.8f, 0.8f, 1);
    Play(ScaleTo(*_pad, 1, Seconds(0.25)).With(Ease::OutBack), {.clock = Clock::Real});
    const auto count = [this](double share) {
        const bool isAll = share >= 1;
        _damageAmountText->text =
            "+" + FormatBossDamage(isAll ? _damage : static_cast<std::int64_t>(share * static_cast<double>(_damage)));
    };
    _counting.Start(ChangeFrom(0.0, 1.0, kDamageCount, count).Of(TargetOf(*this)), {.clock = Clock::Real});
    co_await _counting.Ended();
    SwingHammer();
    if (_damage > 0) Services().audio.PlaySound(GameSound::TrophyRoadProgressBarLoop, {.isLooping = true});
    for (const BossProgressStep& step : std::vector(_steps)) co_await PlayStepAsync(step);
    ShowRewards(true);
    ShowEnd();
}

Task<> BossFightResultWindow::PlayStepAsync(BossProgressStep step) {
    _counting.Start(ChangeFrom(0.0, 1.0, kProgressSegment, [this, step](double share) { ShowStep(step, share); })
                        .Of(TargetOf(*this)),
                    {.clock = Clock::Real});
    co_await _counting.Ended();
    if (!step.isReached) co_return;
    Strike();
    co_await Delay(kRing, Clock::Real);
}

// Both ends of a step show exact numbers.
void BossFightResultWindow::ShowStep(const BossProgressStep& step, double share) {
    const auto distance = static_cast<double>(step.to - step.from);
    const std::int64_t now = share >= 1 ? step.to : step.from + static_cast<std::int64_t>(distance * share);
    _progressAmountText->text = FormatBossDamage(now) + " / " + FormatBossDamage(step.goal);
    const auto fill = static_cast<float>(step.fromShare + (step.toShare - step.fromShare) * share);
    _progressFill->anchorMax = Vector2{1, fill};
    _milestoneLevelText->SetActive(!step.isChest);
    _endlessChestIcon->SetActive(step.isChest);
    _milestoneLevelText->text = std::to_string(step.milestone + 1);
    const int chests = share >= 1 || !step.isReached ? step.chests : step.chests - 1;
    _endlessChestCountText->SetActive(step.isChest && chests > 0);
    _endlessChestCountText->text = "x" + std::to_string(chests);
}

void BossFightResultWindow::SwingHammer() {
    _flash->SetActive(true);
    Play(TurnTo(*_hammer, 0, Seconds(0.12)).With(Ease::InQuad), {.clock = Clock::Real});
}

void BossFightResultWindow::Strike() {
    Services().audio.PlaySound(GameSound::ModuleMilestone);
    Services().vibration.PlayPreset(HapticPreset::SoftImpact);
    Sequence ring;
    ring.Append(ScaleTo(*_bell, 1.2f, kRing * 0.3)).Append(ScaleTo(*_bell, 1, kRing * 0.7).With(Ease::OutBack));
    _ringing.Start(ring, {.clock = Clock::Real});
}

void BossFightResultWindow::ShowRewards(bool isAnimated) {
    if (!_cells.empty()) return;
    const auto shown = GetRarestFirst(AggregateAll(GetResolvedRewardsToView(_rewards, Services().backend.Player())));
    List<Poly<PlayerReward>> halves[2] = {Empty, Empty};
    for (int i = 0; i < shown.Size(); ++i) halves[i % 2].Add(shown[i]);
    for (const bool isRight : {false, true}) {
        Node& place = isRight ? static_cast<Node&>(*_rightRewards) : *_leftRewards;
        for (RewardItemViewBase* const cell : CreateRewardCells(halves[isRight], place)) _cells.push_back(cell);
    }
    Sequence arrival;
    Duration start{};
    for (Node* const cell : _cells) {
        if (!isAnimated) break;
        cell->scale = Vector3();
        arrival.Insert(start, ScaleTo(*cell, 1, Seconds(0.25)).With(Ease::OutBack));
        start = start + Seconds(0.12);
    }
    Play(arrival, {.clock = Clock::Real, .boundTo = TargetOf(*this)});
}

void BossFightResultWindow::ShowEnd() {
    const AudioContainer* const loop = Services().audio.GetStaticData().First(GameSound::TrophyRoadProgressBarLoop);
    if (loop) Services().audio.StopSound(loop->name);
    _damageAmountText->text = "+" + FormatBossDamage(_damage);
    SwingHammer();
    if (!_steps.empty()) ShowStep(_steps.back(), 1);
    ShowRewards(false);
    _claimCoreButton->SetActive(!_rewards.IsEmpty());
    _tapText->SetActive(_rewards.IsEmpty());
    ShowPremium();
    _isComplete = true;
}

void BossFightResultWindow::SkipOrContinue() {
    if (_isComplete) {
        ContinueAsync();
        return;
    }
    if (_steps.empty() && _rewards.IsEmpty() && _damage == 0 && !BossFights().GetCurrentEvent()) return;
    _show.End();
    _counting.Kill();
    ShowEnd();
}

// Shows the rewards on their own screen, with the experience and the levels that they bring.
Task<> BossFightResultWindow::ContinueAsync() {
    if (std::exchange(_hasContinued, true)) co_return;
    GivePressFeedback(GameSound::ClickTab);
    for (Button* const button : {&*_claimCoreButton, &*_claimAllButton}) button->SetActive(false);
    if (!_rewards.IsEmpty()) co_await ShowRewardScreensAsync(_rewards, {.held = std::move(_heldCurrencies)});
    if (GetState() == UIStateType::UIStateClosing) // the player has gone from a new level to the trophy road
        co_return BossFights().ClearCurrentSelection();
    const BossFightEventController* const event = BossFights().GetCurrentEvent();
    if (!event) co_return LeaveEndedBossFight();
    if (!event->Model().IsInActivePhase()) co_return LeaveBossFight(); // the workshop shows the event's result
    ReturnToBossFightMenu("boss_fight_result");
    Close();
}

Task<> BossFightResultWindow::OfferPremiumAsync() {
    GivePressFeedback(GameSound::ClickTab);
    co_await OfferBossFightPremiumAsync("boss_fight_result");
    ShowPremium();
}

void BossFightResultWindow::ShowPremium() {
    // A reached milestone may have only premium rewards. They are not in `_rewards` yet.
    const bool hasEarned = !_rewards.IsEmpty() || std::ranges::any_of(_steps, &BossProgressStep::isReached);
    const List<Poly<PlayerReward>> waiting = GetWaitingPremiumRewards();
    _claimAllButton->SetActive(hasEarned && !waiting.IsEmpty());
    ShowSmallRewards(AggregateAll(GetResolvedRewardsToView(waiting, Services().backend.Player())), *_premiumLine,
                     *_premiumCells);
}

void BossFightResultWindow::OnStateClosing() { _show.End(); }

} // namespace vettle
