#include "Features/Map/GlobalMapSectorGroup.h"

#include "Services/Map/MapService.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Scene/MobileInput.h"
#include "Services/StaticData/CommonStaticData.h"
#include "UI/Controls/Translate.h"

namespace vettle {

constexpr int MAX_STARS_AMOUNT = 999; // the highest number that is shown

void MapSectorEntry::OnCreated() {
    _nextPlate->SetActive(false);
    _robot->SetActive(false);
    if (const MapSectorStaticData* const sector = Services().map.GetSectorStaticInfo(_sectorType))
        _name->text = Translate(sector->localizationNameKey);
    auto& observer = Attach<CollisionObserver>();
    observer.size = Size();
    Listen(observer.onPointerClicked, [this] {
        if (Services().input.GetInputState() && !Services().tutorial.IsTutorialActive() && !_isLocked)
            clicked.Raise(_sectorType);
    });
    Listen(observer.onUpMouseTutorial, [this] {
        if (Services().input.GetInputState()) clicked.Raise(_sectorType);
    });
}

void MapSectorEntry::SetState(bool isLocked, int stars, int totalStars) {
    _isLocked = isLocked;
    _starCounter->text =
        Format("{0}/{1}", std::clamp(stars, 0, MAX_STARS_AMOUNT), std::clamp(totalStars, 0, MAX_STARS_AMOUNT));
    for (Node* node : _activeStateObjects) node->SetActive(!isLocked);
    for (Node* node : _inactiveStateObjects) node->SetActive(isLocked);
    if (isLocked) _name->color = _starCounter->color = _textLockedColor;
}

void MapSectorEntry::Highlight() {
    if (_isLocked) return;
    _name->color = _starCounter->color = _textHighlightColor;
    _name->shadow = _starCounter->shadow = 0;
    _nextPlate->SetActive(true);
    const auto robot = Services().robots.GetCurrentRobotContainer();
    _robot->SetActive(robot != nullptr);
    if (robot) _robot->UpdateSkins(*robot);
}

void GlobalMapSectorGroup::OnCreated() {
    for (MapSectorEntry* entry : _entries) {
        entry->name = ToName(entry->SectorType()); // lessons find the sector by this name
        Listen(entry->clicked, [this](MapSectorType sector) { clicked.Raise(sector); });
    }
    UpdateState();
}

MapSectorEntry* GlobalMapSectorGroup::FindEntry(MapSectorType sector) const {
    const auto found = std::ranges::find(_entries, sector, &MapSectorEntry::SectorType);
    return found == _entries.end() ? nullptr : *found;
}

void GlobalMapSectorGroup::UpdateState() {
    const MapService& map = Services().map;
    bool isAnyOpen = false;
    for (MapSectorEntry* entry : _entries) {
        Campaign::Stars all;
        for (const LevelDifficulty difficulty : ValuesOf<LevelDifficulty>()) {
            const auto [progress, total] = map.GetMapTotalProgress(difficulty, entry->SectorType());
            all.progress += progress;
            all.total += total;
        }
        // A sector with progress stays open, even if a new sector now comes before it.
        const MapSectorType sector = entry->SectorType();
        const bool isReached = map.IsPreviousEpisodeCompleted(sector) || map.GetSectorProgress(sector);
        const bool isOpen = !_isPermanentlyLocked && isReached;
        entry->SetState(!isOpen, all.progress, all.total);
        isAnyOpen |= isOpen;
    }
    const MaterialsStaticData& materials = *StaticData().materials;
    _background->SetMaterial((isAnyOpen ? materials.mapSpriteDefault : materials.mapSpriteGrayScale).Make());
}

void GlobalMapSectorGroup::Animate() {
    const MapSectorType opened = Services().map.GetNewUnlockedSector();
    if (_entries.Count() == 0 || opened == MapSectorType::None) return;
    const MapSectorType first = _entries[0].SectorType();
    if (first == opened)
        _unlockedAnimator->SetBool("Animate", true);
    else if (Services().map.IsSectorTypePrevious(first, opened))
        _unlockedAnimator->Play("AnimateInstantly", 0, 1);
}

} // namespace vettle
