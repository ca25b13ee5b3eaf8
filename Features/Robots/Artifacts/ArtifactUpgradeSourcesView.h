#pragma once

#include "Features/Robots/Artifacts/ArtifactUpgradeSources.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "UI/Rewards/RewardItemView.h"

namespace vettle {

// A cell for each source. Those on the first screen come at once, the others a few at a time.
class ArtifactUpgradeSourcesView : public View {
public:
    void ShowSources(const ArtifactUpgradeSources& sources);
    void Refresh(const ArtifactUpgradeSources& sources, int interaction); // the one that the player works with, or -1
    void SendPartsTo(Vector2 place, Duration length) const;               // from all that is chosen; in the world
    void ShowAmountTooltip(int source, int maxAmount, std::function<void(int)> changed, std::function<void()> closed);

    Event<int> onSourceClicked;

private:
    Task<> CreateCellsAsync(ArtifactUpgradeSources sources);
    void AddCell(const ArtifactUpgradeSource& source);
    int GetFirstScreenItemsCount() const;
    void ShowSelection(int index, const ArtifactUpgradeSource& source);

    std::vector<RewardItemView*> _cells;
    std::vector<ArtifactUpgradeSource> _sources; // as they were refreshed last, for cells that are still to come
    int _interaction = -1;
    int _amountTooltipSource = -1;
    Latest _creating;
    Part<ScrollView> _sourcesScrollRect{this, "sourcesScrollRect"};
    Part<Label> _noSourcesHolder{this, "noSourcesHolder"};
};

} // namespace vettle
