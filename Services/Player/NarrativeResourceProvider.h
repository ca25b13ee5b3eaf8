#pragma once

#include "Services/Assets/AssetLoaderService.h"
#include "Services/Player/INarrativeService.h"

namespace vettle {

class NarrativeResourceProvider : public INarrativeResourceProvider {
public:
    Task<> LoadAsync(AssetLoaderService& assetLoader) override {
        _assetLoader = &assetLoader;
        return Loop::Current().NextFrameStart();
    }
    AssetReference<NarrativeStaticData> LoadVideo() override {
        return _assetLoader->LoadNow<NarrativeStaticData>("NarrativeStaticData/intro");
    }
    Task<AssetReference<MapSectorNarrativesStaticData>> LoadMapNarrativeAsync(MapSectorType sector,
                                                                              CancelToken token) override {
        return _assetLoader
            ->LoadAsync<MapSectorNarrativesStaticData>("MapSectorNarrativesStaticData/" + std::string(ToName(sector)))
            .With(std::move(token));
    }

private:
    AssetLoaderService* _assetLoader = nullptr; // null before the first load
};

} // namespace vettle
