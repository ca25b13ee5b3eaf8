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
    const Vector2 way = camera - std::exchange(_camera, camera);
    if (way != Vector2()) _scenery->Slide(way);
}

} // namespace vettle
