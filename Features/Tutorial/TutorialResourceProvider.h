#pragma once

#include "Features/Tutorial/TutorialGraph.h"
#include "Platform/Engine/Core/Asset.h"
#include "Services/Assets/IAssetResourceContainer.h"

namespace vettle {

class Catalogue;

struct TutorialGraphAsset : LoadedAsset {
    TutorialGraphAsset(std::string name, std::shared_ptr<TutorialGraph> graph)
        : name(std::move(name)), graph(std::move(graph)) {}
    const std::string name; // of its file
    const std::shared_ptr<TutorialGraph> graph;
};

inline constexpr const char* kLessons = "Tutorials"; // the label of all of them

// The lessons of Content/Tutorials, each as "Tutorials/Tutorial_Phase_1".
void AddTutorials(Catalogue& catalogue, std::shared_ptr<const ConfigResolver> staticData);

class TutorialResourceProvider : public IResourceProvider {
public:
    Task<> LoadAsync(AssetLoaderService& assetLoader) override;
    // By the name of its file. None, which is logged, where there is none.
    std::shared_ptr<TutorialGraph> GetTutorialGraph(const std::string& lesson) const;
    std::map<std::string, std::string>
    Beginnings() const; // the events of lessons that the game doesn't begin by itself

private:
    std::map<std::string, std::shared_ptr<TutorialGraph>> _graphs;
};

} // namespace vettle
