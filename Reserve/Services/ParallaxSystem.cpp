#include "Reserve/Services/ParallaxSystem.h"

#include "Services/GameServices.h"
#include "Services/Scene/UpdateService.h"
#include "Services/Scene/VirtualCamerasService.h"

namespace vettle {

void ParallaxSystem::OnCreated() { Listen<&ParallaxSystem::Update>(Services().update.onUpdate); }

std::optional<float> ParallaxSystem::Measure() const {
    const VirtualCamera* const camera = Services().cameras.GetCurrentVirtualCamera();
    if (!camera) return std::nullopt;
    if (_type == ParallaxType::OrthographicSize)
        return camera->lens.isOrthographic ? std::optional(camera->lens.orthographicSize) : std::nullopt;
    return camera->trackedObjectOffset ? std::optional(camera->trackedObjectOffset->x) : std::nullopt;
}

// The first frame only measures.
void ParallaxSystem::Update() {
    if (!Owner().IsActive()) return;
    const std::optional<float> now = Measure();
    if (!now) return;
    const float change = *now - _previous.value_or(*now);
    _previous = now;
    if (change == 0) return;
    for (const auto& [layer, speed] : _items)
        if (layer) layer->SetPosition(layer->Position() + Vector3(change * speed, 0));
}

} // namespace vettle
