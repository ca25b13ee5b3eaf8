#pragma once

#include "Platform/Engine/UI/Scenery.h"

namespace vettle {

// The scenery of a battle. Each battleground has its own layout in Content/Layouts/Battleground.
class Battleground : public View {
public:
    Battleground();

    // null restores its own material
    void SetMaterial(MaterialPointer material) { _scenery->SetMaterial(std::move(material)); }
    // moves distant layers with the camera
    void Follow(Vector2 camera);

private:
    Part<Scenery> _scenery{this, "scenery"};
    Vector2 _camera;
};

} // namespace vettle
