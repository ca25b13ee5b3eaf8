#include "Features/Map/MapCounters.h"

#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/UI/Timelines.h"
#include "Services/Events/EventService.h"
#include "Services/GameServices.h"
#include "Services/Map/MapService.h"
#include "Services/Player/CurrencyService.h"
#include "Services/Sound/AudioService.h"

namespace vettle {

constexpr Duration kAnimationLength = Seconds(0.25); // the length of most animations here

void StarsCounterComponent::OnCreated() {
    Listen<&StarsCounterComponent::OnDifficultyChanged>(Services().map.onDifficultyChanged);
    Listen<&StarsCounterComponent::OnMainMapUpdateType>(Services().events.On<EventType::OnMainMapUpdateType>());
    OnDifficultyChanged(Services().map.GetCurrentMapDifficulty());
}

void StarsCounterComponent::OnDifficultyChanged(LevelDifficulty difficulty) {
    _progress->text = std::to_string(Services().map.GetCurrentMapTotalProgress(difficulty));
    _difficultyFrame->sprite =
        Services().map.GetLevelFrames().GetLevelFrame(LevelState::Completed, difficulty).String();
}

Task<> StarsCounterComponent::OnMainMapUpdateType(EventType::OnMainMapUpdateType update) {
    const LevelDifficulty difficulty = Services().map.GetCurrentMapDifficulty();
    if (update.state == MapSectorType::None) co_return;
    co_await EndOfFrame();
    OnDifficultyChanged(difficulty);
}

void LevelProgressMilestonesComponent::OnCreated() {
    using Self = LevelProgressMilestonesComponent;
    Listen<&Self::UpdateMilestones>(Services().map.onDifficultyChanged);
    Listen(Services().map.onPveCompleted,
           [this](const PveLevelCompletionResult& completed) { UpdateMilestones(completed.difficulty); });
    Listen<&Self::OnMainMapUpdateType>(Services().events.On<EventType::OnMainMapUpdateType>());
    _currencyComponent->isForOneReward = true;
    RegisterAnimations();
    UpdateMilestones(Services().map.GetCurrentMapDifficulty());
    Listen(Services().map.animations.controller.onCleared, [this] {
        if (!_pendingMilestone && !_pendingStars) return;
        _pendingMilestone.reset();
        _pendingStars.reset();
        UpdateMilestones(Services().map.GetCurrentMapDifficulty());
    });
}

void LevelProgressMilestonesComponent::RegisterAnimations() {
    MapAnimationsContainer& animations = Services().map.animations;
    if (const auto* const progress = animations.Find(MapAnimation::ProgressBar)) {
        _pendingStars = progress->stars;
        animations.controller.Add(MapAnimation::ProgressBar, *this,
                                  [this](CancelToken token) { return PlayProgressAsync(token); });
    }
    if (const auto* const paid = animations.Find(MapAnimation::MilestoneReward)) {
        _pendingMilestone = paid->place;
        animations.controller.Add(MapAnimation::MilestoneReward, *this,
                                  [this, milestone = paid->place, reward = paid->reward](CancelToken token) {
                                      return PlayMilestoneAsync(milestone, reward, token);
                                  });
    }
}

void LevelProgressMilestonesComponent::OnMainMapUpdateType(const EventType::OnMainMapUpdateType& update) {
    if (update.state != MapSectorType::None) UpdateMilestones(Services().map.GetCurrentMapDifficulty());
}

float LevelProgressMilestonesComponent::GetShare(int stars) const {
    return _maxProgress > 0 ? std::clamp(static_cast<float>(stars) / static_cast<float>(_maxProgress), 0.0f, 1.0f) : 0;
}

void LevelProgressMilestonesComponent::UpdateMilestones(LevelDifficulty difficulty) {
    const MapService& map = Services().map;
    for (const auto& element : _createdMilestones)
        if (element) element->Destroy();
    _createdMilestones.clear();
    const List<MilestoneReward>* const milestones = map.GetMilestones(map.GetCurrentMapType(), difficulty);
    if (!milestones || milestones->IsEmpty()) return;
    _maxProgress = std::ranges::max(*milestones, {}, &MilestoneReward::milestone).milestone;

    const int stars = map.GetCurrentMapTotalProgress(difficulty);
    for (const MilestoneReward& milestone : *milestones) {
        LevelProgressMilestoneElement& element = _milestone.Instantiate(*_parent);
        element.anchorMin = element.anchorMax = Vector2{GetShare(milestone.milestone), 0.5f};
        element.anchoredPosition = Vector3();
        const CurrencyData& reward = milestone.rewards[0];
        element.Initialize(Services().currencies.GetCurrency(reward.type).Sprite().String(),
                           std::to_string(reward.amount), milestone.milestone);
        if (stars >= milestone.milestone && _pendingMilestone != milestone.milestone) element.SetCompleted();
        _createdMilestones.emplace_back(element);
    }
    _progress->fillAmount = GetShare(stars - _pendingStars.value_or(0));
}

Task<> LevelProgressMilestonesComponent::PlayProgressAsync(CancelToken token) {
    _pendingStars.reset();
    const MapService& map = Services().map;
    const float share = GetShare(map.GetCurrentMapTotalProgress(map.GetCurrentMapDifficulty()));
    return Play(Move(*_progress, _progress->fillAmount, share, Seconds(1)))
        .Ended(std::move(token), WhenCancelled::Complete);
}

Task<> LevelProgressMilestonesComponent::PlayMilestoneAsync(int milestone, CurrencyData reward, CancelToken token) {
    _pendingMilestone.reset();
    const auto found = std::ranges::find_if(_createdMilestones, [milestone](const auto& element) {
        return element && element->MilestoneValue() == milestone;
    });
    if (found == _createdMilestones.end()) co_return;
    Services().audio.PlaySound(AudioContainer{{}, "MilestoneReached"});
    Sequence completion = (*found)->AnimateCompletion();
    completion.Pause(kAnimationLength * 4);
    CollectAsync((*found)->Position(), reward, token); // not awaited: it continues during the next animations
    co_await Play(completion, {.boundTo = TargetOf(*this)}).Ended(token, WhenCancelled::Complete);
}

// The player already owns the reward. The bar shows the old balance until the icons arrive.
Task<> LevelProgressMilestonesComponent::CollectAsync(Vector2 from, CurrencyData reward, CancelToken token) {
    const Handle<UICurrencyComponent> bar(*_currencyComponent);
    bar->Node::SetActive(true);
    bar->group.blocksTouches = false; // its "+" must not work unseen
    bar->group.alpha = 0;
    bar->SetAllActive(false);
    bar->SetActive(reward.type, true);
    bar->UpdateTextImmediately(reward.type, -reward.amount);
    try {
        co_await Delay(kAnimationLength * 4).With(token);
        bar->group.blocksTouches = true;
        Play(FadeTo(*bar, 1, kAnimationLength / 2));
        co_await Delay(kAnimationLength).With(token);
        co_await bar->CollectAsync(reward.type, reward.amount, from).With(token);
        bar->UpdateText(reward.type, reward.amount, true);
        co_await Delay(kAnimationLength * 3).With(token);
    } catch (const Cancelled&) {
    }
    bar->UpdateTextImmediately(reward.type, 0);
    bar->group.blocksTouches = false;
    Play(FadeTo(*bar, 0, kAnimationLength));
}

void LocationUnlockedIndicator::OnCreated() {
    _indicator->SetActive(false);
    MapAnimationsContainer& animations = Services().map.animations;
    const bool isOpening = animations.Find(MapAnimation::LocationUnlock);
    if (isOpening)
        animations.controller.Add(MapAnimation::LocationUnlock, *this, [this](CancelToken token) {
            Services().audio.PlaySound(AudioContainer{{}, "LockOpens"});
            return Play(MotionOf(*this, "LocationUnlocked")).Ended(std::move(token), WhenCancelled::Complete);
        });
    ShowLock(!isOpening);
    Listen(animations.controller.onCleared, [this] { ShowLock(true); });
    Listen(Services().events.On<EventType::OnMainMapUpdateType>(), [this](const auto&) { Refresh(); });
    Refresh();
}

void LocationUnlockedIndicator::ShowLock(bool isOpen) {
    for (const auto& [name, isShown] : {std::pair("lock", !isOpen), std::pair("lockOpen", isOpen)})
        if (Node* const lock = _indicator->FindNode(name)) lock->group.alpha = isShown ? 1.0f : 0.0f;
}

void LocationUnlockedIndicator::Refresh() {
    if (Services().map.GetNewUnlockedSector() != MapSectorType::None) _indicator->SetActive(true);
}

} // namespace vettle
