#include "Features/LiveEvents/BossFight/BossFightTrack.h"

#include "Features/LiveEvents/BossFight/BossFightService.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/Scene/Stage.h"
#include "SharedCode/BossFight/BossFightConfigs.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardLists.h"

namespace vettle {

void BossFightRewardTrackItemView::OnCreated() {
    _premiumRewardButton->OnClick([this] { premiumRewardClicked.Raise(); });
}

void BossFightRewardTrackItemView::Construct(int index, const BossFightMilestoneData& milestone) {
    _index = index;
    _milestoneText->text = std::to_string(index + 1);
    const auto fill = [](Node& place, const List<Poly<PlayerReward>>& rewards) {
        for (Node* const old : place.Children()) old->DestroyAtOnce();
        return CreateRewardCells(GetResolvedRewardsToView(rewards, Services().backend.Player()), place,
                                 {.tooltipAnchorPosition = TooltipAnchorPosition::MiddleBottom});
    };
    _freeCells = fill(*_freeRewards, milestone.freeRewards);
    _premiumCells = fill(*_premiumRewards, milestone.premiumRewards);
}

// Free rewards are claimed as soon as the milestone is reached. Premium rewards are claimed only if the player has the
// premium.
void BossFightRewardTrackItemView::Refresh(const BossFightEventModel& boss, int count) {
    const bool isReached = _index <= boss.highestReachedMilestoneIndex;
    const bool isLastReached = _index == boss.highestReachedMilestoneIndex && _index + 1 < count;
    const bool isWaiting = isReached && !boss.isPremiumUnlocked;
    _progressFill->fillAmount = isLastReached ? 0.5f : isReached ? 1.0f : 0.0f;
    _current->SetActive(_index == boss.currentMilestoneIndex && !isReached);
    _medal->color = Stage::Current().look.GetColor(isReached                  ? "brass"
                                                   : _current->IsActiveSelf() ? "ink"
                                                                              : "plateLight");
    _milestoneText->color = Stage::Current().look.GetColor(isReached                  ? "brassInk"
                                                           : _current->IsActiveSelf() ? "edge"
                                                                                      : "ink");
    _premiumLock->SetActive(!boss.isPremiumUnlocked && !_premiumCells.empty());
    _premiumRewardButton->SetActive(isWaiting && !_premiumCells.empty());
    _premiumRewards->group.alpha = isReached || boss.isPremiumUnlocked ? 1 : 0.62f;
    for (RewardItemViewBase* const cell : _freeCells)
        cell->SetClaimedState(isReached ? RewardClaimState::Claimed : RewardClaimState::Idle);
    for (RewardItemViewBase* const cell : _premiumCells)
        cell->SetClaimedState(isReached && boss.isPremiumUnlocked ? RewardClaimState::Claimed : RewardClaimState::Idle);
}

// The track

void BossFightRewardsTrackView::OnCreated() {
    _endlessChest->SetParent(_scrollRect->Content());
    _endlessChest->SetLook("EndlessChestStaticData/Boss");
    _endlessChest->onCardClicked.Add([this] { _endlessChest->OpenPoolPopup(); });
    Listen(_scrollRect->moved, [this](Vector2) { UpdateWindow(); });
    for (Button* const button : {&*_leftNavigationButton, &*_rightNavigationButton})
        button->OnClick([this] {
            GivePressFeedback(GameSound::ClickTab);
            FocusMilestone(true);
        });
}

void BossFightRewardsTrackView::Refresh() {
    const BossFightEventController* const event = BossFights().GetCurrentEvent();
    const BossFightRewardsConfig* const config =
        event ? event->Model().FindRewardsConfig(Services().backend.Player()) : nullptr;
    SetActive(config && !config->milestones.IsEmpty());
    if (!IsActiveSelf()) return;
    const auto chest = EndlessChestViewData::Of(event->Model());
    _isChestOpen = chest && chest->isUnlocked;
    _endlessChest->Refresh(chest);
    const bool isNew = config != _config;
    if (isNew) Construct(config);
    _currentMilestone = std::clamp(event->Model().currentMilestoneIndex, 0, config->milestones.Size() - 1);
    for (const auto& [index, item] : _active) item->Refresh(event->Model(), config->milestones.Size());
    if (isNew) FocusMilestone(false);
    ShowNavigation();
}

void BossFightRewardsTrackView::Construct(const BossFightRewardsConfig* config) {
    _config = config;
    for (const auto& [index, item] : std::exchange(_active, {})) {
        item->SetActive(false);
        _pool.push_back(item);
    }
    Node& content = _scrollRect->Content();
    const float milestones = ItemLeft(config->milestones.Size());
    const float chest = _endlessChest->IsActiveSelf() ? _endlessChest->Size().x : 0;
    _endlessChest->SetInsetFromLeft(milestones, chest);
    content.SetSize({milestones + chest + _contentRightPadding, content.Size().y});
}

float BossFightRewardsTrackView::ContentX() const {
    const float overhang = _scrollRect->Content().Size().x - _scrollRect->Viewport().Size().x;
    return -std::max(0.0f, overhang) * _scrollRect->NormalizedPosition().x;
}

void BossFightRewardsTrackView::ScrollTo(float x) {
    const float overhang = _scrollRect->Content().Size().x - _scrollRect->Viewport().Size().x;
    _scrollRect->SetNormalizedPosition({overhang > 0 ? -x / overhang : 0, 0});
    UpdateWindow();
}

// Shows a cell for each visible milestone, and reuses the cells of those that are out of view.
void BossFightRewardsTrackView::UpdateWindow() {
    const BossFightEventController* const event = BossFights().GetCurrentEvent();
    if (!_config || !event) return;
    const int last = _config->milestones.Size() - 1;
    const auto indexAt = [&](float x) {
        return std::clamp(static_cast<int>(std::floor((x - ContentX() - _contentLeftPadding) / _stride)), 0, last);
    };
    const int from = indexAt(0), to = indexAt(_scrollRect->Viewport().Size().x);
    for (auto item = _active.begin(); item != _active.end();) {
        if (item->first >= from && item->first <= to) {
            ++item;
            continue;
        }
        item->second->SetActive(false);
        _pool.push_back(item->second);
        item = _active.erase(item);
    }
    for (int i = from; i <= to; ++i) {
        if (_active.contains(i)) continue;
        BossFightRewardTrackItemView& item = Acquire();
        item.SetInsetFromLeft(ItemLeft(i), _stride);
        item.Construct(i, *_config->milestones[i]);
        item.Refresh(event->Model(), last + 1);
        _active[i] = &item;
    }
    ShowNavigation();
}

BossFightRewardTrackItemView& BossFightRewardsTrackView::Acquire() {
    if (_pool.empty()) {
        BossFightRewardTrackItemView& item = _item.Instantiate(_scrollRect->Content());
        item.premiumRewardClicked.Add([this] { premiumRewardClicked.Raise(); });
        return item;
    }
    BossFightRewardTrackItemView& item = *_pool.back();
    _pool.pop_back();
    item.SetActive(true);
    return item;
}

void BossFightRewardsTrackView::FocusMilestone(bool isAnimated) {
    if (!_config) return;
    _scrollRect->Stop();
    const float viewport = _scrollRect->Viewport().Size().x;
    const float minPosition = std::min(0.0f, viewport - _scrollRect->Content().Size().x);
    const float middle = viewport / 2 - ItemLeft(_currentMilestone) - _stride / 2;
    const float target = _isChestOpen ? minPosition : std::clamp(middle, minPosition, 0.0f);
    const float from = ContentX();
    const float distance = std::nearbyint(std::abs(target - from) / _stride); // in cells
    if (!isAnimated || distance < 1) {
        _focusing.Kill();
        return ScrollTo(target);
    }
    float speed = _focusScrollSpeedPerItem * distance;
    if (_focusMaxScrollSpeed > 0) speed = std::min(speed, _focusMaxScrollSpeed.Get());
    _focusing.Start(ChangeFrom(from, target, Seconds(std::abs(target - from) / speed), [this](float x) { ScrollTo(x); })
                        .With(Ease::Linear)
                        .Of(TargetOf(*this)),
                    {.clock = Clock::Real});
}

// The buttons lead back to the current milestone when it is out of view.
void BossFightRewardsTrackView::ShowNavigation() {
    const float left = ItemLeft(_currentMilestone) + ContentX();
    _leftNavigationButton->SetActive(_config && left + _stride / 2 > _scrollRect->Viewport().Size().x);
    _rightNavigationButton->SetActive(_config && left < 0);
}

} // namespace vettle
