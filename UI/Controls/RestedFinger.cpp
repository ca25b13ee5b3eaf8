#include "UI/Controls/RestedFinger.h"

#include "Platform/Engine/Core/Loop.h"
#include "Services/GameServices.h"
#include "Services/Scene/MobileInput.h"

namespace vettle {

constexpr Duration kRest = Seconds(0.6);

static Duration RealTime() { return Loop::Current().clocks.Now(Clock::Real); }

void RestedFinger::Begin() {
    _restsSince = RealTime();
    Owner().group.interactable = false;
}

void RestedFinger::OnUpdate() {
    if (Owner().group.interactable) return;
    if (Services().input.IsTouchDown()) _restsSince = RealTime();
    if (RealTime() - _restsSince > kRest) Owner().group.interactable = true;
}

} // namespace vettle
