#pragma once

#include "Features/Robots/Artifacts/ArtifactUpgradeSources.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "UI/Rewards/RewardItemView.h"

namespace vettle {

// Shows a cell for each source. The cells of the first screen appear at once, the others over the next frames.
class ArtifactUpgradeSourcesView : public View {
public:
    void ShowSources(const ArtifactUpgradeSources& sources);
    // interaction: index of the source whose amount the player is selecting, or -1
    void Refresh(const ArtifactUpgradeSources& sources, int adjustedSource);
    // animates the selected parts; `place` is in world coordinates
    void SendPartsTo(Vector2 place, Duration length) const;
    void ShowAmountTooltip(int source, int maxAmount, std::function<void(int)> changed, std::function<void()> closed);

    Event<int> onSourceClicked;

private:
    Task<> CreateCellsAsync(ArtifactUpgradeSources sources);
    void AddCell(const ArtifactUpgradeSource& source);
    int GetFirstScreenItemsCount() const;
    void ShowSelection(int index, const ArtifactUpgradeSource& source);

    std::vector<RewardItemView*> _cells;
    std::vector<ArtifactUpgradeSource> _sources; // the last state, needed for cells that are created later
    int _adjustedSource = -1;
    int _amountTooltipSource = -1;
    Latest _creating;
    Part<ScrollView> _sourcesScrollRect{this, "sourcesScrollRect"};
    Part<Label> _noSourcesHolder{this, "noSourcesHolder"};
};

} // namespace vettle
