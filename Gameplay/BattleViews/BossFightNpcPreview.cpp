#include "Gameplay/BattleViews/BossFightNpcPreview.h"

#include "Gameplay/BattleViews/UnitPlaces.h"
#include "Gameplay/Battles/EnemyTeam.h"
#include "Platform/Engine/Core/AnimationLibrary.h"
#include "Platform/Engine/Scene/Sorting.h"
#include "Services/GameServices.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Robots/RobotPortrait.h"
#include "UI/Windows/UIService.h"

namespace vettle {

constexpr int kSortingOrderOffset = -10;

BossFightNpcPreview::BossFightNpcPreview() : _animation(AnimationLibrary::Current().Skeleton("Robot")) {
    _placesParts = true;
}

void BossFightNpcPreview::Initialize(const UnitLevelData& boss) {
    const auto robot = CreateEnemyRobot(boss, Services().backend.Player().Config());
    if (!robot) return SetActive(false);
    SetActive(true);
    Dress(*_figure, *robot);
    _figure->isEnemy = true;
    _figure->pivot = Vector2{0.5f, 0.036f}; // its soles
    const UnitPlace place = GetUnitPlace(Team::Enemy, 0, boss.unit->size, EnemyLayout::Boss);
    _figure->SetSize(RobotFigure::fieldSize * place.scale);
    SetLocalPosition(Vector3(place.feet + Vector2(boss.unit->bossFightPreviewOffset) * kMetre));
    if (const SkeletonStaticData* const skeleton = boss.unit->skeletonStaticData.Get())
        _animation.Play(skeleton->idleAnimation.View(), true);
    UpdateSorting();
}

void BossFightNpcPreview::UpdateSorting() {
    SetSorting(*this, SortingLayer::UI, Services().ui.GetCurrentWindowSortingOrder() + kSortingOrderOffset);
}

void BossFightNpcPreview::OnUpdate() {
    _animation.Advance(Loop::Current().clocks.Passed());
    _figure->SetPose(FromName<RobotPose>(_animation.Pose()).value_or(RobotPose::Stand), _animation.Share());
}

} // namespace vettle
