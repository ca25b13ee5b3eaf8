#include "Features/SeasonPass/SeasonPassStageView.h"

#include "Services/GameServices.h"
#include "SharedCode/Rewards/RewardAggregator.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardLists.h"

namespace vettle {

void SeasonPassRewardsView::OnCreated() {
    _rewardButton->OnClick([this] { clicked.Raise(); });
}

void SeasonPassRewardsView::Show(const List<Poly<PlayerReward>>& rewards) {
    constexpr int kCells = 2;
    const bool isChest = rewards.Size() > kCells;
    SetActive(!rewards.IsEmpty());
    _chest->SetActive(isChest);
    if (!isChest) _cells = CreateRewardCells(GetResolvedRewardsToView(rewards, Services().backend.Player()), *_rewards);
}

// A tap on rewards that can be claimed claims them. Before and after that, a tap on a reward explains it.
void SeasonPassRewardsView::RefreshState(bool isCompleted, bool isClaimed, bool isOwned) {
    const bool isReady = isCompleted && !isClaimed;
    _claimedPanel->SetActive(isClaimed);
    _readyPanel->SetActive(isReady);
    constexpr float kNotOwnedAlpha = 0.4f;
    _readyPanel->group.alpha = isOwned ? 1 : kNotOwnedAlpha;
    _lockIcon->SetActive(!isOwned);
    if (_giftIcon) _giftIcon->SetActive(isReady && isOwned);
    _rewardButton->SetActive(isReady || _chest->IsActiveSelf()); // a tap on a chest shows its content
    constexpr float kLockedAlpha = 0.8f;
    _rewards->group.alpha = isOwned || isCompleted ? 1 : kLockedAlpha;
    for (RewardItemViewBase* const cell : _cells) {
        cell->SetInteractable(!isReady);
        if (isClaimed) cell->MarkReceived();
        cell->UpdateIsNewLabel();
    }
}

void SeasonPassStageView::OnCreated() {
    Listen(_freeRewards->clicked, [this] { rewardClicked.Raise(Track::Free); });
    Listen(_premiumRewards->clicked, [this] { rewardClicked.Raise(Track::Premium); });
    _claimButton->OnClick([this] { rewardClicked.Raise(Track::Free); });
}

void SeasonPassStageView::Show(const SeasonPassEventModel& season, StageId id) {
    _id = id;
    _height = _freeRewards->anchoredPosition->y;
    _numberText->text = _currentNumberText->text = std::to_string(id.stage + 1);
    _freeRewards->Show(season.RewardsOf(id, Track::Free));
    _premiumRewards->Show(season.RewardsOf(id, Track::Premium));
    const SeasonPassStage* const stage = season.EventContent()->FindStage(id.chapter, id.stage);
    constexpr float kKeyStage = 1.3f;
    if (stage && stage->isKeyStage) _plate->scale = _current->scale = Vector3(kKeyStage, kKeyStage, 1);
}

void SeasonPassStageView::RefreshState(const SeasonPassEventModel& season, bool isNextClaim) {
    const bool isCompleted = season.IsReached(_id);
    const bool isCurrent =
        !isCompleted && _id.chapter == season.currentChapterIndex && _id.stage == season.currentStageIndex;
    const SeasonPassStage* const stage = season.EventContent()->FindStage(_id.chapter, _id.stage);
    const int aim = stage ? std::max(1, stage->pointsToComplete) : 1;
    _line->SetActive(isCompleted);
    _plate->SetActive(!isCurrent);
    _plate->SetBox(isCompleted ? "roadPlate" : "seasonPlate");
    _current->SetActive(isCurrent);
    _currentLight->SetActive(isCurrent);
    if (isCurrent) ShowCurrent(static_cast<float>(season.pointsAmount) / static_cast<float>(aim));
    _freeRewards->RefreshState(isCompleted, season.IsClaimed(_id, Track::Free), true);
    _premiumRewards->RefreshState(isCompleted, season.IsClaimed(_id, Track::Premium),
                                  season.IsChapterPremiumUnlocked(_id.chapter));

    constexpr float kLarger = 1.22f;
    _readyLight->SetActive(isNextClaim);
    _claimButton->SetActive(isNextClaim);
    _freeRewards->scale = isNextClaim ? Vector3(kLarger, kLarger, 1) : Vector3(1, 1, 1);
    _freeRewards->anchoredPosition = Vector3(0, _height + (isNextClaim ? _raise.Get() : 0), 0);
}

void SeasonPassStageView::ShowCurrent(float share) {
    _pointsRing->fillAmount = share;
    if (_breathing.IsPlaying()) return;
    const auto breathe = [this](float turn) {
        const float size = 1 + 0.12f * std::sin(turn);
        _currentLight->scale = Vector3(size, size, 1);
    };
    _breathing.Start(ChangeFrom(0.0f, 2 * std::numbers::pi_v<float>, Seconds(2), breathe).With(Ease::Linear),
                     {.isEndless = true});
}

void SeasonPassNextKeyView::Show(const SeasonPassEventModel& season, StageId id) {
    if (std::exchange(_id, id) == id) return;
    _stageText->text = std::to_string(id.stage + 1);
    ShowTotalRewards(season.RewardsOf(id, Track::Free), *_freeRewards);
    ShowTotalRewards(season.RewardsOf(id, Track::Premium), *_premiumRewards);
}

void ShowTotalRewards(const List<Poly<PlayerReward>>& rewards, Node& place) {
    ReplaceRewardCells(GetRarestFirst(AggregateAll(GetResolvedRewardsToView(rewards, Services().backend.Player()))),
                       place, {.tooltipAnchorPosition = TooltipAnchorPosition::MiddleBottom});
}

} // namespace vettle
