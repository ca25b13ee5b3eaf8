#include "Features/Map/GlobalMapSectors.h"

#include "Platform/Engine/UI/NodeTemplate.h"
#include "Platform/Engine/UI/Screen.h"
#include "Services/Assets/AssetLoaderService.h"
#include "Services/GameServices.h"
#include "Services/Map/MapResourceProvider.h"
#include "Services/Map/MapService.h"

namespace vettle {
namespace {

MapSectorType GetFirstNonCompletedSector() {
    const MapService& map = Services().map;
    for (std::optional sector = MapSectorType::Junkyard; sector; sector = map.TryGetNextSector(*sector)) {
        const auto [progress, total] = map.GetMapTotalProgress(LevelDifficulty::Easy, *sector);
        if (progress < total) return *sector;
    }
    return MapSectorType::None;
}

bool IsOnScreen(const Node& node) {
    const float half = Screen::Current().CanvasSize().x / 2;
    const Box place = Around(node.ToWorld(), node.Rectangle());
    return place.min.x < half && place.max.x > -half;
}

} // namespace

Task<> GlobalMapSectors::InitializeAsync() {
    for (MapSectorGroupLoadTrigger* trigger : _triggers) _groups.push_back({.trigger = trigger});
    const MapService& map = Services().map;
    const MapSectorsGroupType own = map.GetSectorGroup(map.GetStartingMapType());
    // The next group is loaded too, because it may have just been unlocked.
    for (const std::optional type : {std::optional(own), map.TryGetNextGroup(own)})
        if (type && FindGroup(*type)) co_await LoadAsync(*type);
    _isStreaming = true;
}

GlobalMapSectors::Group* GlobalMapSectors::FindGroup(MapSectorsGroupType type) {
    const auto found = std::ranges::find(_groups, type, [](const Group& group) { return group.trigger->GroupType(); });
    return found == _groups.end() ? nullptr : &*found;
}

int GlobalMapSectors::GetGroupsInMemory() const {
    return static_cast<int>(std::ranges::count_if(_groups, &Group::IsInMemory));
}

std::vector<GlobalMapSectorGroup*> GlobalMapSectors::GetActiveGroups() const {
    std::vector<GlobalMapSectorGroup*> active;
    for (const Group& group : _groups)
        if (group.view) active.push_back(group.view.Get());
    return active;
}

GlobalMapSectorGroup* GlobalMapSectors::TryGetActiveGroup(MapSectorType sector) const {
    for (GlobalMapSectorGroup* group : GetActiveGroups())
        if (group->HasSectorType(sector)) return group;
    return nullptr;
}

void GlobalMapSectors::OnUpdate() {
    if (!_isStreaming) return;
    if (_framesUntilDeletion > 0) --_framesUntilDeletion;
    UpdateVisibleGroups();
    RemoveFarthestGroup();
    LoadNext();
}

void GlobalMapSectors::UpdateVisibleGroups() {
    for (Group& group : _groups) {
        group.isWanted = IsOnScreen(*group.trigger);
        if (!group.isWanted) group.load.End();
        group.hasFailed = group.hasFailed && group.isWanted;
        ShowSpinner(group, group.isWanted && !group.view && !group.hasFailed);
    }
}

// Removes one group at a time, to spread the work over several frames.
void GlobalMapSectors::RemoveFarthestGroup() {
    const GlobalMapSettingsStaticData& settings = Services().map.GetGlobalMapSettings();
    if (_framesUntilDeletion > 0 || GetGroupsInMemory() < settings.maxSectorsInMemory) return;
    const auto distance = [](const Group& group) { return std::abs(group.trigger->Position().x); };
    Group* farthest = nullptr;
    for (Group& group : _groups)
        if (group.view && !group.isWanted && (!farthest || distance(group) >= distance(*farthest))) farthest = &group;
    if (!farthest) return;
    farthest->view->Destroy();
    farthest->view = {};
    farthest->asset.Release();
    _framesUntilDeletion = settings.framesPerGroupDeletion;
}

void GlobalMapSectors::LoadNext() {
    const GlobalMapSettingsStaticData& settings = Services().map.GetGlobalMapSettings();
    for (Group& group : _groups) {
        const auto loads = std::ranges::count_if(_groups, [](const Group& each) { return each.load.IsRunning(); });
        if (loads >= settings.maxParallelLoads || GetGroupsInMemory() >= settings.maxSectorsInMemory) return;
        if (group.isWanted && !group.IsInMemory() && !group.hasFailed)
            group.load = Running(LoadAsync(group.trigger->GroupType()));
    }
}

Task<> GlobalMapSectors::LoadAsync(MapSectorsGroupType type) {
    auto asset = co_await Services().assetLoader.LoadAsync<GlobalMapSectorGroup>(GetGlobalMapSectorsGroupKey(type));
    Group& group = *FindGroup(type);
    group.hasFailed = !asset;
    if (!asset) co_return;
    GlobalMapSectorGroup& view = Instantiate(asset, *_loadedSectorsContainer);
    view.SetLocalPosition(group.trigger->LocalPosition());
    Listen(view.clicked, [this](MapSectorType sector) { sectorClicked.Raise(sector); });
    if (MapSectorEntry* const next = view.FindEntry(GetFirstNonCompletedSector())) next->Highlight();
    group.view = view;
    group.asset = std::move(asset);
}

void GlobalMapSectors::ShowSpinner(Group& group, bool isShown) {
    if (isShown == static_cast<bool>(group.spinner)) return;
    if (!isShown) return group.spinner->Destroy();
    SpinnerAnimation& spinner = _spinner.Instantiate(*_loadedSectorsContainer);
    spinner.SetLocalPosition(group.trigger->LocalPosition());
    group.spinner = spinner;
}

} // namespace vettle
