#include "Reserve/UI/LevelInfoComponent.h"

#include "Services/Map/MapService.h"
#include "Services/StaticData/MapData.h"
#include "UI/Controls/Translate.h"

namespace vettle {

void LevelInfoComponent::Construct(const MapService& map, const MapStaticData& data) {
    const MapSectorType type = map.GetCurrentMapType();
    const MapSectorStaticData* const sector = FindFirst(data.sectors, &MapSectorStaticData::mapSectorType, type);
    _captionLevelName->text = sector ? Translate(sector->localizationNameKey) : "";
    _caption->text = Format("{0} {1}/{2}", Translate("feature_account_progression_list_desc"), static_cast<int>(type),
                            map.GetCurrentLevelIndex());
}

} // namespace vettle
