#include "Features/Battle/UITurnsSequenceElement.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/GameServices.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Robots/RobotContainer.h"
#include "Services/StaticData/CommonStaticData.h"
#include "SharedCode/Config/GameConfig.h"

namespace vettle {

constexpr Duration kElementLength = Seconds(GameConfig::DurationAnim);
constexpr float kActivatedSizeScale = 1.2f;

void UITurnsSequenceElement::OnCreated() {
    _initialSize = Size();
    layoutSize = _initialSize;
    _currentQueueBg->group.alpha = 0;
}

void UITurnsSequenceElement::Initialize(const RobotContainer& robot, Team team) {
    const ColorStaticData& colors = *StaticData().colors;
    const ElementType element = robot.GetElementType();
    _bg->color = team == Team::Player ? _playerGround : _enemyGround;
    _border->color = (team == Team::Player ? colors.playerBorder : colors.enemyBorder).ToColor();
    _robot->isEnemy = team == Team::Enemy;
    _robot->breathes = false;
    _robot->UpdateSkins(robot);
    ShowHead();
    _elementImage->UpdateElementSprite(element);
    // Elements are explained after the first fight.
    if (!Services().tutorial.IsTutorialCompleted(TutorialType::Tutorial_Phase_1)) _elementImage->SetActive(false);
}

// As large as the window has room for. Who has no head is seen whole.
void UITurnsSequenceElement::ShowHead() {
    const Box head = _robot->BoundsOf(RobotModule::Head);
    const float size = 0.86f * _window->Size().x / std::max({head.Size().x, head.Size().y, 1.0f});
    _robot->scale = Vector3(size, size, 1);
    _robot->SetLocalPosition(head.Centre() * -size);
}

void UITurnsSequenceElement::ResizeTo(float share) {
    _size.Start(Move(*this, layoutSize, _initialSize * share, kElementLength));
}

void UITurnsSequenceElement::Appear() {
    layoutSize = Vector2{1, _initialSize.y};
    group.alpha = 0;
    _container->anchoredPosition = Vector3(0, _hideY);
    ResizeTo(1);
    _fade.Start(FadeTo(*this, 1, kElementLength));
    _place.Start(MoveAxis(*_container, _container->anchoredPosition, &Vector3::y, 0, kElementLength));
}

void UITurnsSequenceElement::Leave() {
    _size.Start(Move(*this, layoutSize, Vector2{1, _initialSize.y}, kElementLength));
    _place.Start(MoveAxis(*_container, _container->anchoredPosition, &Vector3::y, _hideY, kElementLength));
    _fade.Start(FadeTo(*this, 0, kElementLength), {.onCompleted = [this] { Destroy(); }});
}

void UITurnsSequenceElement::Activate(bool isItsTurn) {
    ResizeTo(isItsTurn ? kActivatedSizeScale : 1);
    _highlight.Start(FadeTo(*_currentQueueBg, isItsTurn ? 1 : 0, kElementLength));
}

void UITurnsSequenceElement::SetDisabledState(bool isDisabled) {
    _robot->tint = isDisabled ? Color{0.45f, 0.45f, 0.55f, 1} : Color();
}

} // namespace vettle
