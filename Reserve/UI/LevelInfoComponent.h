#pragma once

#include "Platform/Engine/UI/Label.h"

namespace vettle {

class MapService;
struct MapStaticData;

class LevelInfoComponent : public View {
public:
    void Construct(const MapService& map, const MapStaticData& data);

private:
    Part<Label> _captionLevelName{this, "captionLevelName"};
    Part<Label> _caption{this, "caption"};
};

} // namespace vettle
