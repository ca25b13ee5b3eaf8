#include "UI/Rewards/RaysView.h"

#include "Platform/Engine/Core/Loop.h"
#include "Platform/Engine/UI/Brush.h"

namespace vettle {

void RaysView::Draw(Brush& brush) {
    constexpr float kDegreesInASecond = 12;
    const float turn = std::fmod(Loop::Current().clocks.Time() * kDegreesInASecond, 360);
    brush.DrawRays(Rectangle().Centre(), {.count = 12, .angle = 14, .length = Size().x / 2, .turn = turn, .end = 0},
                   color);
}

} // namespace vettle
