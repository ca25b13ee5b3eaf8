#include "Features/Battle/UITurnsSequenceElement.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "SharedCode/Config/GameConfig.h"

namespace vettle {

constexpr Duration kElementLength = Seconds(GameConfig::DurationAnim);
constexpr float kActivatedSizeScale = 1.2f;

void UITurnsSequenceElement::OnCreated() {
    _initialSize = Size();
    layoutSize = _initialSize;
    _currentQueueBg->group.alpha = 0;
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

} // namespace vettle
