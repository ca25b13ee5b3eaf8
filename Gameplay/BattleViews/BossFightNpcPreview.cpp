#include "Gameplay/BattleViews/BossFightNpcPreview.h"

#include "Gameplay/BattleViews/UnitPlaces.h"
#include "Gameplay/Battles/EnemyTeam.h"
#include "Platform/Engine/Scene/Sorting.h"
#include "Services/GameServices.h"
#include "UI/Windows/UIService.h"

namespace vettle {

constexpr int kSortingOrderOffset = -10;

void BossFightNpcPreview::Initialize(const UnitLevelData& boss) {
    if (!Show(boss)) return;
    const UnitPlace place = GetUnitPlace(Team::Enemy, 0, boss.unit->size, EnemyLayout::Boss);
    SetLocalPosition(Vector3(place.feet + Vector2(boss.unit->bossFightPreviewOffset) * kUnitsPerMetre));
    UpdateSorting();
}

void BossFightNpcPreview::UpdateSorting() {
    SetSorting(*this, SortingLayer::UI, Services().ui.GetCurrentWindowSortingOrder() + kSortingOrderOffset);
}

} // namespace vettle
