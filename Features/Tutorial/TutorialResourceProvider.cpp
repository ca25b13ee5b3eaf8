#include "Features/Tutorial/TutorialResourceProvider.h"

#include "Platform/Engine/Core/Catalogue.h"
#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Format.h"
#include "Services/Assets/AssetLoaderService.h"

namespace vettle {
namespace {

// Started by the game's code. Every other lesson must name its start event.
constexpr std::array kBuiltInLessons{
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
    for (const TutorialType type : kBuiltInLessons) lessons.insert(ToName(type));
    for (const auto& entry : std::filesystem::directory_iterator(GameFile("Content/Tutorials")))
        if (entry.path().extension() == ".json") lessons.insert(entry.path().stem());
    return lessons;
}

std::shared_ptr<TutorialGraph> ReadLesson(const std::string& lesson, const ConfigResolver* staticData) {
    const std::string file = "Content/Tutorials/" + lesson + ".json";
    auto graph = ReadTutorialGraph(file, ReadGameFile(file), staticData);
    const auto isThisLesson = [&](TutorialType type) { return ToName(type) == lesson; };
    if (graph->startEvent.empty() && std::ranges::none_of(kBuiltInLessons, isThisLesson))
        throw std::runtime_error(file +
                                 R"(: no start event. The first step must name one, such as {"begins": "OnVictory"})");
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

std::map<std::string, std::string> TutorialResourceProvider::StartEvents() const {
    std::map<std::string, std::string> startEvents;
    for (const auto& [lesson, graph] : _graphs)
        if (!graph->startEvent.empty()) startEvents.emplace(lesson, graph->startEvent);
    return startEvents;
}

} // namespace vettle
