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
    std::shared_ptr<TutorialGraph>
    GetTutorialGraph(TutorialType type) const; // none, which is logged, where there is none

private:
    std::map<TutorialType, AssetReference<TutorialGraphAsset>> _graphs;
};

} // namespace vettle
