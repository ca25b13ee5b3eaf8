#pragma once

#include "Features/Tutorial/TutorialGraph.h"
#include "Platform/Engine/Core/Asset.h"
#include "Services/Assets/IAssetResourceContainer.h"

namespace vettle {

class Catalogue;

struct TutorialGraphAsset : LoadedAsset {
    explicit TutorialGraphAsset(std::shared_ptr<TutorialGraph> graph) : graph(std::move(graph)) {}
    const std::shared_ptr<TutorialGraph> graph;
};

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
    std::map<std::string, AssetReference<TutorialGraphAsset>> _graphs;
};

} // namespace vettle
