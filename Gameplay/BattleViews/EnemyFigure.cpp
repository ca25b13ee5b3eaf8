#include "Gameplay/BattleViews/EnemyFigure.h"

#include "Gameplay/BattleViews/BattleTemplates.h"
#include "Gameplay/BattleViews/UnitPlaces.h"
#include "Gameplay/BattleViews/UnitView.h"
#include "Gameplay/Battles/EnemyTeam.h"
#include "Platform/Engine/Core/AnimationLibrary.h"
#include "Platform/Engine/Scene/Sorting.h"
#include "Services/GameServices.h"
#include "Services/Robots/RobotContainer.h"
#include "Services/Scene/CollisionObserver.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Controls/Translate.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

constexpr Vector2 kFeetPosition{0.5f, 0.036f}; // position of the feet, as shares of the drawing's size

EnemyFigure::EnemyFigure() : _animation(AnimationLibrary::Current().Skeleton("Robot")) { _placesParts = true; }

void EnemyFigure::OnCreated() {
    _figure->isEnemy = true;
    _figure->pivot = kFeetPosition;
    Listen(_figure->Attach<CollisionObserver>().onPointerClicked, [this] {
        if (_robot) clicked.Raise(_robot);
    });
    SetSorting(*_nameBar, SortingLayer::Unit, 0); // in front of the neighbours
    ShowName(false);
}

bool EnemyFigure::Show(const UnitLevelData& enemy, float size) {
    _robot = CreateEnemyRobot(enemy, Services().backend.Player().Config());
    SetActive(_robot != nullptr);
    if (!_robot) return false;
    _robot->enemyName = Translate(enemy.unit->nameLocalizationKey);
    Dress(*_figure, *_robot);
    _figure->SetSize(RobotFigure::fieldSize * (size * GetFigureScale(enemy.unit->size)));
    const Box bounds = _figure->Bounds();
    CollisionObserver& collider = *_figure->Find<CollisionObserver>();
    collider.size = bounds.Size();
    collider.offset = bounds.Centre();
    _nameBar->Initialize(Team::Enemy, _robot->enemyName.String(), enemy.elementType);
    _nameBar->anchoredPosition = Vector3(0, bounds.max.y + 34);
    const SkeletonStaticData* const skeleton = enemy.unit->skeletonStaticData.Get();
    if (skeleton) _animation.Play(skeleton->idleAnimation.View(), true);
    _arrival = skeleton ? skeleton->showEffect : TemplateId();
    return true;
}

void EnemyFigure::ShowName(bool isShown) { _nameBar->SetActive(isShown); }

void EnemyFigure::ShowArrival() {
    if (_arrival.IsEmpty()) return;
    if (View* const effect = InstantiateBattleTemplate<View>(_arrival, *this))
        effect->DestroyAfter(UnitView::effectLife);
}

void EnemyFigure::OnUpdate() {
    _animation.Advance(Loop::Current().clocks.Passed());
    _figure->SetPose(FromName<RobotPose>(_animation.Pose()).value_or(RobotPose::Stand), _animation.Share());
}

} // namespace vettle
