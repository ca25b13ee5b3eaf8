#include "Features/Battle/FighterTile.h"

#include "Services/GameServices.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Robots/RobotContainer.h"
#include "Services/StaticData/CommonStaticData.h"

namespace vettle {

void FighterTile::Show(const RobotContainer& robot, Team team) {
    const ColorStaticData& colors = *StaticData().colors;
    _bg->color = team == Team::Player ? _playerGround : _enemyGround;
    _border->color = (team == Team::Player ? colors.playerBorder : colors.enemyBorder).ToColor();
    _robot->isEnemy = team == Team::Enemy;
    _robot->breathes = false;
    _robot->UpdateSkins(robot);
    ShowHead();
    _elementImage->UpdateElementSprite(robot.GetElementType());
    // The game explains elements only after the first battle.
    if (!Services().tutorial.IsTutorialCompleted(TutorialType::Tutorial_Phase_1)) _elementImage->SetActive(false);
}

// Makes the head as large as `_window` allows. A robot without a head is shown whole.
void FighterTile::ShowHead() {
    const Box head = _robot->BoundsOf(RobotModule::Head);
    const float size = 0.86f * _window->Size().x / std::max({head.Size().x, head.Size().y, 1.0f});
    _robot->scale = Vector3(size, size, 1);
    _robot->SetLocalPosition(head.Centre() * -size);
}

void FighterTile::SetDimmed(bool isDimmed) { _robot->tint = isDimmed ? Color{0.45f, 0.45f, 0.55f, 1} : Color(); }

} // namespace vettle
