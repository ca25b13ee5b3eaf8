#include "Features/SeasonPass/SeasonPassStageView.h"

#include "Services/GameServices.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardLists.h"

namespace vettle {

void SeasonPassRewardsView::OnCreated() {
    _rewardButton->OnClick([this] { clicked.Raise(); });
}

void SeasonPassRewardsView::Show(const List<Poly<PlayerReward>>& rewards) {
    constexpr int kCells = 2;
    constexpr float kPair = 0.44f;
    const bool isChest = rewards.Size() > kCells;
    SetActive(!rewards.IsEmpty());
    _chest->SetActive(isChest);
    if (!isChest) _cells = CreateRewardCells(GetResolvedRewardsToView(rewards, Services().backend.Player()), *_rewards);
    if (_cells.size() > 1) _rewards->scale = Vector3(kPair, kPair, 1);
}

// What can be claimed takes the tap itself; before and after, each reward explains itself.
void SeasonPassRewardsView::RefreshState(bool isCompleted, bool isClaimed, bool isOwned) {
    const bool isReady = isCompleted && !isClaimed;
    _claimedPanel->SetActive(isClaimed);
    _readyPanel->SetActive(isReady && isOwned);
    _lockIcon->SetActive(!isOwned);
    _rewardButton->interactable = isReady;
    for (RewardItemViewBase* const cell : _cells) {
        cell->SetInteractable(!isReady);
        if (isClaimed) cell->MarkReceived();
        cell->UpdateIsNewLabel();
    }
}

void SeasonPassStageView::OnCreated() {
    Listen(_freeRewards->clicked, [this] { rewardClicked.Raise(Track::Free); });
    Listen(_premiumRewards->clicked, [this] { rewardClicked.Raise(Track::Premium); });
}

void SeasonPassStageView::Show(const SeasonPassEventModel& season, StageId id) {
    _id = id;
    _numberText->text = std::to_string(id.stage + 1);
    _freeRewards->Show(season.RewardsOf(id, Track::Free));
    _premiumRewards->Show(season.RewardsOf(id, Track::Premium));
    const SeasonPassStage* const stage = season.EventContent()->FindStage(id.chapter, id.stage);
    constexpr float kKeyStage = 1.3f;
    if (stage && stage->isKeyStage) _plate->scale = Vector3(kKeyStage, kKeyStage, 1);
    RefreshState(season);
}

void SeasonPassStageView::RefreshState(const SeasonPassEventModel& season) {
    const bool isCompleted = season.IsReached(_id);
    const bool isCurrent =
        !isCompleted && _id.chapter == season.currentChapterIndex && _id.stage == season.currentStageIndex;
    _line->fillAmount = isCompleted ? 1.0f : 0.0f;
    _currentMark->SetActive(isCurrent);
    _plate->SetBox(isCompleted ? "roadPlate" : isCurrent ? "seasonCurrent" : "seasonPlate");
    _freeRewards->RefreshState(isCompleted, season.IsClaimed(_id, Track::Free), true);
    _premiumRewards->RefreshState(isCompleted, season.IsClaimed(_id, Track::Premium),
                                  season.IsChapterPremiumUnlocked(_id.chapter));
}

} // namespace vettle
