#include "Features/Battle/UITurnsSequenceElement.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/GameServices.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Robots/RobotContainer.h"
#include "Services/StaticData/CommonStaticData.h"
#include "SharedCode/Config/GameConfig.h"
#include "UI/Robots/RobotPortrait.h"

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
    _defaultBGColor = Stage::Current().look.GetColor(ColorOf(element));
    _bg->color = _defaultBGColor;
    _border->color = (team == Team::Player ? colors.playerBorder : colors.enemyBorder).ToColor();
    _icon->sprite = robot.GetRobotIcon().String();
    _elementImage->UpdateElementSprite(element);
    // Elements are explained after the first fight.
    if (!Services().tutorial.IsTutorialCompleted(TutorialType::Tutorial_Phase_1)) _elementImage->SetActive(false);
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
    _bg->color = isDisabled ? _disabledBGColor.Get() : _defaultBGColor;
    _icon->group.alpha = isDisabled ? 0.5f : 1.0f;
}

} // namespace vettle
