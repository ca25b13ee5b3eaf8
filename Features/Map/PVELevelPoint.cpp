#include "Features/Map/PVELevelPoint.h"

#include "Features/Map/MapCounters.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/Scene/Path.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Engine/UI/Timelines.h"
#include "Services/GameServices.h"
#include "Services/Map/MapService.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Sound/AudioService.h"
#include "Services/StaticData/SharedMaterials.h"

namespace vettle {

void PVELevelPoint::Initialize(int levelIndex, MapRoad* road, const std::string& lockedByDay) {
    _lockObject->SetEasySprite(lockedByDay);
    _levelIndex = levelIndex;
    if (road) _road = *road;
    _number->text = std::to_string(levelIndex);
    _usualSize = _number->size;
    _unlockObject->material = GetSharedMaterial("MapPoint");
    for (Image* star : _flyingStars) star->SetActive(false);

    _collisionObserver = &Attach<CollisionObserver>();
    _collisionObserver->size = Size();
    Listen<&PVELevelPoint::OnTap>(_collisionObserver->onPointerClicked);
    Listen<&PVELevelPoint::ExecuteClick>(_collisionObserver->onUpMouseTutorial);
    Listen(Services().map.onDifficultyChanged, [this](LevelDifficulty) { UpdateState(); });

    _starsComponent->Construct(Services().map);
    UpdateState();
    RegisterAnimations();
}

// Until its animation plays, the level looks as it did before the victory.
void PVELevelPoint::RegisterAnimations() {
    MapAnimationsContainer& animations = Services().map.animations;
    using Play = Task<> (PVELevelPoint::*)(CancelToken);
    const auto add = [&](MapAnimation animation, Play play, LevelState stateBefore) {
        if (!animations.Find(animation, _levelIndex)) return;
        ShowState(stateBefore);
        animations.controller.Add(animation, *this, [this, play](CancelToken token) { return (this->*play)(token); });
    };
    add(MapAnimation::LevelCompleted, &PVELevelPoint::PlayCompletedAsync, LevelState::Unlocked);
    add(MapAnimation::LevelUnlock, &PVELevelPoint::PlayUnlockAsync, LevelState::Locked);

    const DueMapAnimation* const stars = animations.Find(MapAnimation::NewStars, _levelIndex);
    _starsComponent->Initialize(_levelIndex, stars != nullptr);
    if (stars)
        animations.controller.Add(MapAnimation::NewStars, *this, [this, count = stars->stars](CancelToken token) {
            return PlayNewStarsAsync(count, token);
        });
}

void PVELevelPoint::UpdateState() {
    const int last = Services().map.GetCurrentMaxUnlockedLevel();
    ShowState(_levelIndex <= last       ? LevelState::Completed
              : _levelIndex == last + 1 ? LevelState::Unlocked
                                        : LevelState::Locked);
}

void PVELevelPoint::ShowState(LevelState state) {
    _lockObject->SetActive(state == LevelState::Locked);
    _unlockObject->SetActive(state == LevelState::Unlocked);
    _completedObject->SetActive(state == LevelState::Completed);
    const bool isNext = state == LevelState::Unlocked;
    _number->color = isNext ? _nextColor : state == LevelState::Locked ? _lockedColor : _unlockedColor;
    _number->size = isNext ? _nextSize : _usualSize;
    _number->shadow = isNext ? 0.0f : 4.0f;
    SetRoadVisible(state != LevelState::Locked);
    _breathing.Kill();
    _unlockObject->scale = Vector3(1, 1, 1);
    if (isNext) _breathing.Start(BreatheTo(*_unlockObject, 1.08f), {.isEndless = true});
}

void PVELevelPoint::SetRoadVisible(bool isVisible) const {
    if (_road) _road->SetVisible(isVisible);
}

void PVELevelPoint::OnTap() {
    if (!Services().tutorial.IsTutorialActive() && Services().input.GetInputState()) ExecuteClick();
}

void PVELevelPoint::ExecuteClick() {
    Services().map.animations.ClearAll();
    Services().map.SetLevelMode(LevelModes::PVE);
    onClick.Raise(_levelIndex);
}

Task<> PVELevelPoint::PlayCompletedAsync(CancelToken token) {
    ShowState(LevelState::Completed);
    return Play(MotionOf(*this, "LevelCompleted")).Ended(std::move(token), WhenCancelled::Complete);
}

Task<> PVELevelPoint::PlayUnlockAsync(CancelToken token) {
    Sequence unlock;
    if (_road) unlock.Insert({}, _road->DrawIn(Seconds(1)));
    unlock.Insert(Seconds(1), MotionOf(*this, "LevelUnlocked"));
    Services().audio.PlaySound(AudioContainer{{}, "RoadDraws"});
    co_await Play(unlock, {.boundTo = TargetOf(*this)}).Ended(std::move(token), WhenCancelled::Complete);
    UpdateState();
}

// Each new star appears, and a copy of it flies to the counter of the sector's stars.
Task<> PVELevelPoint::PlayNewStarsAsync(int count, CancelToken token) {
    const auto* const counter = Stage::Current().FindFirst<StarsCounterComponent>();
    Sequence all;
    for (int i = 0; i < std::min(count, _flyingStars.Count()); ++i) {
        const Duration start = Seconds(0.3 * i);
        Image& star = _starsComponent->Star(i);
        Image& flyingStar = _flyingStars[i];
        star.SetActive(true);
        star.scale = Vector3();
        Sequence appearing;
        appearing.Call([&star, &flyingStar, i] {
            star.scale = Vector3(0.4f, 0.4f, 1);
            flyingStar.SetActive(true);
            Services().audio.PlaySound(AudioContainer{{}, "StarLands" + std::to_string(i + 1)});
        });
        all.Insert(start, appearing);
        all.Insert(start, ScaleTo(star, 1, Seconds(0.5)).With(Ease::OutBack));
        const Vector2 home = flyingStar.LocalPosition();
        std::vector<Vector2> way{home, home + Vector2{60, 130}, home + Vector2{190, 60}};
        way.push_back(counter ? flyingStar.Parent()->ToWorld().Inverse()(counter->Position()) : home);
        all.Insert(start, MoveAlong(flyingStar, SmoothPath(way), Seconds(1.5)).With(Ease::InCubic));
        all.Insert(start, TurnTo(flyingStar, -180, Seconds(1.5)).With(Ease::InCubic));
        all.Insert(start + Seconds(1.3), ScaleTo(flyingStar, 0, Seconds(0.1)));
    }
    return Play(all, {.boundTo = TargetOf(*this)}).Ended(std::move(token), WhenCancelled::Complete);
}

} // namespace vettle
