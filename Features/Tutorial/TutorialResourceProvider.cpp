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

} // namespace

void AddTutorials(Catalogue& catalogue, std::shared_ptr<const ConfigResolver> staticData) {
    for (const std::string& lesson : AllLessons())
        catalogue.Add("Tutorials/" + lesson, typeid(TutorialGraphAsset),
                      [lesson, staticData] {
                          return std::make_shared<TutorialGraphAsset>(lesson, ReadLesson(lesson, staticData.get()));
                      },
                      {kLessons});
}

Task<> TutorialResourceProvider::LoadAsync(AssetLoaderService& assetLoader) {
    for (const TutorialGraphAsset* lesson : co_await assetLoader.LoadAssetsByLabel<TutorialGraphAsset>(kLessons))
        _graphs[lesson->name] = lesson->graph;
}

std::shared_ptr<TutorialGraph> TutorialResourceProvider::GetTutorialGraph(const std::string& lesson) const {
    const auto found = _graphs.find(lesson);
    if (found != _graphs.end()) return found->second;
    LogError(Format("Not found tutorial type in collection : {0}. Is its file in Content/Tutorials?", lesson));
    return nullptr;
}

std::map<std::string, std::string> TutorialResourceProvider::Beginnings() const {
    std::map<std::string, std::string> beginnings;
    for (const auto& [lesson, graph] : _graphs)
        if (!graph->begins.empty()) beginnings.emplace(lesson, graph->begins);
    return beginnings;
}

} // namespace vettle
