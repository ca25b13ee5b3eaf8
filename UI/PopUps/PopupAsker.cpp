#include "UI/PopUps/PopupAsker.h"

#include "Platform/Engine/UI/Brush.h"
#include "Services/GameServices.h"
#include "Services/Robots/RobotService.h"

namespace vettle {

// Draws three fingers for each hand. They lie over the pop-up's edge, which runs through the middle of the node.
void PopupAskerHands::Draw(Brush& brush) {
    constexpr Vector2 kFinger{20, 30}; // half of a finger's size
    constexpr float kApart = 43;
    const float reach = Rectangle().Size().x / 2 - kApart * 1.5f;
    const auto fill = [&](Vector2 middle, Vector2 half, Color color) {
        brush.FillBox({middle - half, middle + half}, std::min(half.x, half.y), color);
    };
    for (const float hand : {-reach, reach}) {
        fill({hand, 0}, {62, 28}, trim);
        for (const int side : {-1, 0, 1}) {
            const Vector2 middle{hand + static_cast<float>(side) * kApart, side == 0 ? -6.0f : -10.0f};
            fill(middle - Vector2{0, 6}, kFinger, {0.3f, 0.15f, 0.08f, 0.25f});
            fill(middle, kFinger, body);
            fill(middle + Vector2{0, 16}, {7, 5}, {1, 1, 1, 0.3f});
        }
    }
}

void PopupAsker::OnCreated() {
    const auto robot = Services().robots.GetCurrentRobotContainer();
    SetActive(robot != nullptr);
    if (!robot) return;
    _robot->UpdateSkins(*robot);
    _hands->body = _robot->body.Get();
    _hands->trim = _robot->trim.Get();
}

} // namespace vettle
