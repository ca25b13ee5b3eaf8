#include "UI/Rewards/RaysView.h"

#include "Platform/Engine/Core/Loop.h"
#include "Platform/Engine/UI/Brush.h"

namespace vettle {

void RaysView::Draw(Brush& brush) {
    constexpr float degreesInASecond = 12;
    brush.DrawRays(Rectangle().Centre(), Size().x / 2, Loop::Current().clocks.Time() * degreesInASecond, color);
}

} // namespace vettle
