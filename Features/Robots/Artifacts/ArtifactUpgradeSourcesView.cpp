#include "Features/Robots/Artifacts/ArtifactUpgradeSourcesView.h"

#include "Platform/Engine/UI/LayoutGroup.h"
#include "Services/Player/CurrencyService.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Artifacts/ArtifactRewards.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/ShowEither.h"
#include "UI/Tooltips/HintTooltips.h"
#include "UI/Tooltips/UITooltipManager.h"

namespace vettle {

constexpr int kMaxCellsPerFrame = 10;

void ArtifactUpgradeSourcesView::ShowSources(const ArtifactUpgradeSources& sources) {
    for (RewardItemView* const cell : _cells) cell->DestroyAtOnce();
    _cells.clear();
    _amountTooltipSource = _adjustedSource = -1;
    _sources = sources.all;
    ShowEither(*_noSourcesHolder, *_sourcesScrollRect, sources.all.empty());
    _creating.Start([&] { return CreateCellsAsync(sources); });
}

Task<> ArtifactUpgradeSourcesView::CreateCellsAsync(ArtifactUpgradeSources sources) {
    int atOnce = GetFirstScreenItemsCount();
    for (const ArtifactUpgradeSource& source : sources.all) {
        if (atOnce-- <= 0) {
            co_await NextFrame();
            atOnce = kMaxCellsPerFrame - 1;
        }
        AddCell(source);
    }
}

int ArtifactUpgradeSourcesView::GetFirstScreenItemsCount() const {
    const LayoutGroup& grid = *_sourcesScrollRect->Content().GetLayoutGroup();
    const Vector2 room = _sourcesScrollRect->Size() - *grid.padding * 2 + *grid.spacing;
    const Vector2 cell = *grid.cell + *grid.spacing;
    if (cell.x <= 0 || cell.y <= 0) return 1;
    return std::max(1, static_cast<int>(room.x / cell.x)) * std::max(1, static_cast<int>(std::ceil(room.y / cell.y)));
}

static Poly<PlayerReward> AsReward(const ArtifactUpgradeSource& source) {
    if (source.IsBox()) return SparePartBoxReward(source.boxId, source.owned);
    const ArtifactItem& artifact = *source.groups.front().artifact;
    return ArtifactReward(artifact.SetId(), artifact.SlotId(), source.rarity, artifact.element, source.owned);
}

void ArtifactUpgradeSourcesView::AddCell(const ArtifactUpgradeSource& source) {
    auto& cell = Build<RewardItemView>(_sourcesScrollRect->Content(), std::to_string(_cells.size()));
    cell.Show(AsReward(source));
    if (!source.IsBox()) cell.SetLevel(source.groups.front().artifact->DisplayLevel());
    cell.isShowTooltip = false;
    const int index = static_cast<int>(_cells.size());
    cell.OnClick([this, index] {
        // The touch that closes a source's tooltip does not open it again.
        const bool hadTooltip = std::exchange(_amountTooltipSource, -1) == index;
        if (!hadTooltip || !Services().tooltips.IsToolTipHiddenDuringCurrentTouch()) onSourceClicked.Raise(index);
    });
    _cells.push_back(&cell);
    ShowSelection(index, _sources[static_cast<std::size_t>(index)]);
}

void ArtifactUpgradeSourcesView::Refresh(const ArtifactUpgradeSources& sources, int adjustedSource) {
    _sources = sources.all;
    _adjustedSource = adjustedSource;
    for (int i = 0; i < std::ssize(_cells); ++i) ShowSelection(i, _sources[static_cast<std::size_t>(i)]);
}

void ArtifactUpgradeSourcesView::ShowSelection(int index, const ArtifactUpgradeSource& source) {
    RewardItemView& cell = *_cells[static_cast<std::size_t>(index)];
    cell.SetSelectionState(source.selected > 0, index == _adjustedSource);
    cell.SetSelectedAmount(source.selected);
}

void ArtifactUpgradeSourcesView::SendPartsTo(Vector2 place, Duration length) const {
    constexpr int kMaxParts = 6; // for each source
    for (int i = 0; i < std::ssize(_cells); ++i) {
        const int parts = std::min(_sources[static_cast<std::size_t>(i)].selected, kMaxParts);
        const Vector2 from(_cells[static_cast<std::size_t>(i)]->Position());
        if (parts > 0)
            Services().currencies.PlayCustomCollectionAnimationAsync("spare_parts", from, place, length, parts);
    }
}

void ArtifactUpgradeSourcesView::ShowAmountTooltip(int source, int maxAmount, std::function<void(int)> changed,
                                                   std::function<void()> closed) {
    _amountTooltipSource = source;
    const ArtifactUpgradeSource& chosen = _sources[static_cast<std::size_t>(source)];
    SelectItemsAmountPayload payload;
    payload.name = Translate("feature_processing_plant_txt_select_hint_convert");
    payload.description = FormattedAmount(chosen.sparePartsPerItem);
    payload.anchorPosition = TooltipAnchorPosition::MiddleLeft;
    payload.costIcon = "spare_parts";
    payload.initialAmount = chosen.selected;
    payload.maxAmount = maxAmount;
    payload.amountChanged = std::move(changed);
    payload.closed = std::move(closed);
    Services().tooltips.ShowTooltipForRect<SelectItemsAmountTooltip>(*_cells[static_cast<std::size_t>(source)],
                                                                     std::move(payload));
}

} // namespace vettle
