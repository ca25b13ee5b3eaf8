#include "Features/Tower/TowerTransitionBackgroundView.h"

#include "Platform/Engine/Scene/NodeMotions.h"

namespace vettle {

void TowerTransitionBackgroundView::ApplyIconType(TransitionBackgroundIconType icon) {
    _generalRoomIconRoot->SetActive(icon != TransitionBackgroundIconType::Boss);
    _bossRoomIconRoot->SetActive(icon == TransitionBackgroundIconType::Boss);
}

void TowerTransitionBackgroundView::MoveDoors(float closed) {
    _closed = closed;
    const float distance = (1 - closed) * (Size().x / 2 + 60);
    const float half = _leftDoor->Size().x / 2;
    _leftDoor->anchoredPosition = Vector3(-half - distance, 0);
    _rightDoor->anchoredPosition = Vector3(half + distance, 0);
    _plate->group.alpha = std::clamp(closed * 4 - 3, 0.0f, 1.0f);
}

Motion TowerTransitionBackgroundView::Appear(Duration length) {
    group.alpha = 1;
    return ChangeTo([this] { return _closed; }, 1, length, [this](float closed) { MoveDoors(closed); })
        .Of(TargetOf(*this))
        .With(Ease::OutCubic);
}
Motion TowerTransitionBackgroundView::Disappear(Duration length) {
    return ChangeTo([this] { return _closed; }, 0, length, [this](float closed) { MoveDoors(closed); })
        .Of(TargetOf(*this))
        .With(Ease::InCubic);
}

} // namespace vettle
