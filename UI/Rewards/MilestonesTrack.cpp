#include "UI/Rewards/MilestonesTrack.h"

#include "Platform/Engine/Scene/Stage.h"
#include "Services/GameServices.h"
#include "Services/Session/BackendClient.h"
#include "Services/Texts/Amounts.h"
#include "UI/Controls/Lists.h"
#include "UI/Controls/Translate.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardLists.h"

namespace vettle {

void MilestoneItemView::Construct(const Milestone& milestone, const std::string& icon, int previousRewards) {
    const auto shown = GetResolvedRewardsToView(milestone.rewards, Services().backend.Player());
    _cells = CreateRewardCells(shown, *_rewards, {.tooltipAnchorPosition = TooltipAnchorPosition::MiddleBottom});
    const float rewards = static_cast<float>(previousRewards + milestone.rewards.Size());
    SetSize(Size() + Vector2{_oneRewardItemSizeDelta * rewards, 0});
    layoutSize = Size();
    const float rewardsHeight = _rewards->PreferredSize(_rewards->Size().x).y * _rewards->scale->y;
    _readyToClaimBackground->SetSize(_readyToClaimBackground->Size() + Vector2{0, rewardsHeight});
    _leftIcon->SetActive(previousRewards == 0);
    _leftIcon->sprite = _amountIcon->sprite = icon;
    _amountText->text = FormattedAmount(milestone.requiredAmount);
    _claimButton->OnClick([this] { claimClicked.Raise(); });
    SetPurchaseLocked(false);
    ShowPointer(false, 0, false);
}

void MilestoneItemView::SetProgress(float share, bool isClaimed) {
    const bool isReady = share >= 1 && !isClaimed;
    _fill->fillAmount = share;
    const Vector3 place = _pointer->anchoredPosition; // left of the milestone until it is reached, then right of it
    _pointer->anchoredPosition = Vector3(std::copysign(place.x, share < 1 ? -1.0f : 1.0f), place.y, 0);
    _claimButton->SetActive(isReady);
    _readyToClaimBackground->SetActive(isReady);
    for (RewardItemViewBase* cell : _cells) {
        cell->SetClaimedState(isClaimed ? RewardClaimState::Claimed : RewardClaimState::Idle);
        cell->UpdateIsNewLabel();
    }
}

void MilestoneItemView::ShowPointer(bool isShown, int amount, bool isFinished) {
    _pointer->SetActive(isShown);
    if (isFinished) {
        _pointer->SetBox("good");
        _pointerTip->color = Stage::Current().look.GetColor("good");
    }
    _pointerText->text = FormattedAmount(amount);
}

void MilestoneItemView::SetPurchaseLocked(bool isLocked) {
    _purchaseLockHolder->SetActive(isLocked && !_claimButton->IsActiveSelf());
    _claimButton->text = isLocked ? "" : Translate("common_btn_claim");
    _claimButton->sprite = isLocked ? "lock brassInk" : "";
}

void MilestonesTrack::Construct(const std::vector<Milestone>& milestones, const std::string& icon) {
    for (MilestoneItemView* item : _items) item->DestroyAtOnce();
    _items.clear();
    _milestones = milestones;
    int previousRewards = 0;
    for (const Milestone& milestone : milestones) {
        auto& item = _milestone.Instantiate(_list->Content());
        item.Construct(milestone, icon, previousRewards);
        item.claimClicked.Add([this, index = static_cast<int>(_items.size())] { onMilestoneClaimClick.Raise(index); });
        _items.push_back(&item);
        previousRewards = milestone.rewards.Size();
    }
}

void MilestonesTrack::CenterOn(int milestone) {
    ScrollToTarget(*_list, *_items.at(static_cast<std::size_t>(milestone)), {});
}

void MilestonesTrack::RefreshMilestones(int amount, const std::set<int>& claimed, bool isCenterScreenRequired) {
    if (_items.empty()) return;
    const auto locked = std::ranges::find_if(
        _milestones, [&](const Milestone& milestone) { return milestone.requiredAmount > amount; });
    const auto current = static_cast<std::size_t>(std::distance(_milestones.begin(), locked));
    const bool isFinished = current == _items.size();
    const std::size_t pointed = std::min(current, _items.size() - 1);
    for (std::size_t i = 0; i < _items.size(); ++i) {
        const int start = i > 0 ? _milestones[i - 1].requiredAmount : 0;
        const float way = static_cast<float>(_milestones[i].requiredAmount - start);
        const float share = i < current   ? 1
                            : i > current ? 0
                                          // not full before the milestone is reached
                                          : std::clamp(static_cast<float>(amount - start) / way, 0.0f, 0.999f);
        _items[i]->SetProgress(share, claimed.contains(static_cast<int>(i)));
        _items[i]->ShowPointer(i == pointed, amount, isFinished);
    }
    if (isCenterScreenRequired) ScrollToTarget(*_list, *_items[pointed], {});
}

void MilestonesTrack::SetPurchaseLocked(bool isLocked) {
    for (MilestoneItemView* item : _items) item->SetPurchaseLocked(isLocked);
}

} // namespace vettle
