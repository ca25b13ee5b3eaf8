#pragma once

#include "Features/Tutorial/TutorialGraph.h"
#include "Platform/Engine/Core/Asset.h"
#include "Services/Assets/IAssetResourceContainer.h"

namespace vettle {

class Catalogue;

struct TutorialGraphAsset : LoadedAsset {
    TutorialGraphAsset(std::string name, std::shared_ptr<TutorialGraph> graph)
        : name(std::move(name)), graph(std::move(graph)) {}
    const std::string name; // of the file, without extension
    const std::shared_ptr<TutorialGraph> graph;
};

inline constexpr const char* kLessons = "Tutorials"; // asset label of all lessons

// Registers every file of Content/Tutorials as an asset, such as "Tutorials/Tutorial_Phase_1".
void AddTutorials(Catalogue& catalogue, std::shared_ptr<const ConfigResolver> staticData);

class TutorialResourceProvider : public IResourceProvider {
public:
    Task<> LoadAsync(AssetLoaderService& assetLoader) override;
    // `lesson` is the name of its file. Logs an error and returns null if there is none.
    std::shared_ptr<TutorialGraph> GetTutorialGraph(const std::string& lesson) const;
    std::map<std::string, std::string> StartEvents() const; // by lesson; only lessons that start with an event

private:
    std::map<std::string, std::shared_ptr<TutorialGraph>> _graphs;
};

} // namespace vettle
