#include "Features/Tutorial/TutorialResourceProvider.h"

#include "Platform/Engine/Core/Catalogue.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Render/GameFiles.h"
#include "Platform/Values/Format.h"
#include "Services/Assets/AssetLoaderService.h"

namespace vettle {
namespace {

constexpr std::array kLessons{
    TutorialType::Tutorial_Phase_1,
    TutorialType::Tutorial_Phase_2,
    TutorialType::Tutorial_Phase_3,
    TutorialType::Tutorial_Phase_4,
    TutorialType::Tutorial_Phase_5,
    TutorialType::Tutorial_Phase_6,
    TutorialType::Tutorial_Phase_7,
    TutorialType::Autoplay,
    TutorialType::FeatureUnlockTutorial_EventHub,
    TutorialType::FeatureUnlockTutorial_GameHub,
    TutorialType::FeatureUnlockTutorial_IdleIncome,
    TutorialType::FeatureUnlockTutorial_ProcessingPlant,
    TutorialType::FeatureUnlockTutorial_Artifacts,
};

std::string KeyOf(TutorialType type) { return "Tutorials/" + std::string(ToName(type)); }

} // namespace

void AddTutorials(Catalogue& catalogue, std::shared_ptr<const ConfigResolver> staticData) {
    for (const TutorialType type : kLessons)
        catalogue.Add(KeyOf(type), typeid(TutorialGraphAsset), [type, staticData] {
            const std::string file = "Content/" + KeyOf(type) + ".json";
            return std::make_shared<TutorialGraphAsset>(ReadTutorialGraph(file, ReadGameFile(file), staticData.get()));
        });
}

Task<> TutorialResourceProvider::LoadAsync(AssetLoaderService& assetLoader) {
    std::vector<Task<AssetReference<TutorialGraphAsset>>> loads;
    for (const TutorialType type : kLessons) loads.push_back(assetLoader.LoadAsync<TutorialGraphAsset>(KeyOf(type)));
    for (std::size_t i = 0; i < loads.size(); ++i) _graphs[kLessons[i]] = co_await std::move(loads[i]);
}

std::shared_ptr<TutorialGraph> TutorialResourceProvider::GetTutorialGraph(TutorialType type) const {
    const auto found = _graphs.find(type);
    if (found != _graphs.end() && found->second) return found->second->graph;
    LogError(Format("Not found tutorial type in collection : {0}. Is its file in Content/Tutorials?", type));
    return nullptr;
}

} // namespace vettle
