#pragma once

#include "Platform/Engine/UI/Scenery.h"

namespace vettle {

// Where a battle takes place. Each has a layout of its own, in Content/Layouts/Battleground.
class Battleground : public View {
public:
    Battleground();

    void SetMaterial(MaterialPointer material) { _scenery->SetMaterial(std::move(material)); } // null: its own again
    void Follow(Vector2 camera);                                                               // far layers go with it

private:
    Part<Scenery> _scenery{this, "scenery"};
    Vector2 _camera;
};

} // namespace vettle
