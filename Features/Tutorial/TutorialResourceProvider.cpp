#include "Features/Tutorial/TutorialResourceProvider.h"

#include "Platform/Engine/Core/Catalogue.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Render/GameFiles.h"
#include "Platform/Values/Format.h"
#include "Services/Assets/AssetLoaderService.h"

namespace vettle {
namespace {

// The game begins these by itself; all others say with what they begin.
constexpr std::array kOwnLessons{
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

std::set<std::string> AllLessons() {
    std::set<std::string> lessons;
    for (const TutorialType type : kOwnLessons) lessons.insert(ToName(type));
    for (const auto& entry : std::filesystem::directory_iterator(GameFile("Content/Tutorials")))
        if (entry.path().extension() == ".json") lessons.insert(entry.path().stem());
    return lessons;
}

std::shared_ptr<TutorialGraph> ReadLesson(const std::string& lesson, const ConfigResolver* staticData) {
    const std::string file = "Content/Tutorials/" + lesson + ".json";
    auto graph = ReadTutorialGraph(file, ReadGameFile(file), staticData);
    const auto isIt = [&](TutorialType type) { return ToName(type) == lesson; };
    if (graph->begins.empty() && std::ranges::none_of(kOwnLessons, isIt))
        throw std::runtime_error(file +
                                 R"(: nothing begins it. Its first line names an event: {"begins": "OnVictory"})");
    return graph;
}

std::string KeyOf(const std::string& lesson) { return "Tutorials/" + lesson; }

} // namespace

void AddTutorials(Catalogue& catalogue, std::shared_ptr<const ConfigResolver> staticData) {
    for (const std::string& lesson : AllLessons())
        catalogue.Add(KeyOf(lesson), typeid(TutorialGraphAsset), [lesson, staticData] {
            return std::make_shared<TutorialGraphAsset>(ReadLesson(lesson, staticData.get()));
        });
}

Task<> TutorialResourceProvider::LoadAsync(AssetLoaderService& assetLoader) {
    std::map<std::string, Task<AssetReference<TutorialGraphAsset>>> loads;
    for (const std::string& lesson : AllLessons())
        loads.emplace(lesson, assetLoader.LoadAsync<TutorialGraphAsset>(KeyOf(lesson)));
    for (auto& [lesson, load] : loads) _graphs[lesson] = co_await std::move(load);
}

std::shared_ptr<TutorialGraph> TutorialResourceProvider::GetTutorialGraph(const std::string& lesson) const {
    const auto found = _graphs.find(lesson);
    if (found != _graphs.end() && found->second) return found->second->graph;
    LogError(Format("Not found tutorial type in collection : {0}. Is its file in Content/Tutorials?", lesson));
    return nullptr;
}

std::map<std::string, std::string> TutorialResourceProvider::Beginnings() const {
    std::map<std::string, std::string> beginnings;
    for (const auto& [lesson, asset] : _graphs)
        if (asset && !asset->graph->begins.empty()) beginnings.emplace(lesson, asset->graph->begins);
    return beginnings;
}

} // namespace vettle
