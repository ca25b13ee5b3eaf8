#include "Services/Map/MapAnimations.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"

namespace vettle {
namespace {

constexpr int OrderOf(MapAnimation animation) {
    switch (animation) {
    case MapAnimation::MilestoneReward: return 4;
    case MapAnimation::DifficultyUnlock:
    case MapAnimation::LocationUnlock: return 6;
    default: return 3;
    }
}

} // namespace

void AnimationsController::Add(MapAnimation animation, Handle<Node> view, Play play) {
    _animators.push_back({OrderOf(animation), std::move(view), std::move(play)});
}

void AnimationsController::Clear() {
    _animators.clear();
    std::exchange(_playing, CancelSource()).Cancel();
    onCleared.Raise();
}

void AnimationsController::ExecuteAnimations() {
    std::exchange(_playing, CancelSource()).Cancel();
    std::vector<Animator> animators = _animators;
    std::ranges::stable_sort(animators, {}, &Animator::order);
    ExecuteAsync(std::move(animators), _playing.Token());
}

Task<> AnimationsController::ExecuteAsync(std::vector<Animator> animators, CancelToken token) {
    for (std::size_t i = 0; i < animators.size();) {
        std::vector<Task<>> group;
        for (const int order = animators[i].order; i < animators.size() && animators[i].order == order; ++i)
            if (animators[i].view) group.push_back(animators[i].play(token));
        co_await WhenAll(std::move(group)).With(token);
    }
    _animators.clear(); // does not cancel: animations that were started here may still be running
}

void MapAnimationsContainer::ClearAll() {
    controller.Clear();
    ClearSequence();
}

const DueMapAnimation* MapAnimationsContainer::Find(MapAnimation animation, std::optional<int> place) const {
    const auto found = std::ranges::find_if(
        _due, [&](const auto& due) { return due.animation == animation && due.place == place.value_or(due.place); });
    return found == _due.end() ? nullptr : &*found;
}

void MapAnimationsContainer::Setup(const PveLevelCompletionResult& completed, const MilestoneReward* milestone,
                                   const Campaign& campaign) {
    const auto& [level, stars, isNewLevel, total, gained, difficulty, sector, rewards] = completed;
    _due.clear();
    if (isNewLevel) {
        if (campaign.GetSectorOpenedBy(sector, level, difficulty)) {
            _due.push_back({MapAnimation::LocationUnlock});
        } else {
            _due.push_back({MapAnimation::LevelCompleted, level});
            _due.push_back({MapAnimation::LevelUnlock, level + 1});
        }
        const std::optional<LevelDifficulty> harder = NextDifficulty(difficulty);
        if (harder && campaign.GetProgressToUnlock(sector, *harder) == total)
            _due.push_back({.animation = MapAnimation::DifficultyUnlock, .difficulty = *harder});
    }
    if (gained < 1) return;
    _due.push_back({MapAnimation::NewStars, level, stars});
    const List<MilestoneReward>* const milestones = campaign.GetMilestones(sector, difficulty);
    if (milestones && total < std::ranges::max(*milestones, {}, &MilestoneReward::milestone).milestone)
        _due.push_back({.animation = MapAnimation::ProgressBar, .stars = gained});
    if (milestone)
        _due.push_back({.animation = MapAnimation::MilestoneReward,
                        .place = milestone->milestone,
                        .reward = milestone->rewards[0]});
}

} // namespace vettle
