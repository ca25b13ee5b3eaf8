#include "Gameplay/BattleViews/Battleground.h"

#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/UI/Screen.h"

namespace vettle {

Battleground::Battleground() {
    _placesParts = true;
    SetSize(Screen::referenceSize);
    SetSorting(*this, SortingLayer::Background, 0);
}

void Battleground::Follow(Vector2 camera) {
    const Vector2 movement = camera - std::exchange(_camera, camera);
    if (movement != Vector2()) _scenery->Slide(movement);
}

} // namespace vettle
