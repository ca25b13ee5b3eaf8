#pragma once

#include "Features/Robots/Artifacts/ArtifactUpgradeProgressView.h"
#include "Features/Robots/Artifacts/ArtifactUpgradeResultData.h"
#include "Features/Robots/Artifacts/ArtifactUpgradeSourcesView.h"
#include "SharedCode/Artifacts/ArtifactUpgrade.h"
#include "UI/Items/UICurrencyComponent.h"
#include "UI/PopUps/PopupViewBase.h"
#include "UI/Robots/ArtifactInfoView.h"

namespace vettle {

// The artifact's characteristics, with a preview of the planned upgrade.
class ArtifactUpgradeStatsView : public View {
public:
    void ShowCharacteristics(ShownArtifact shown, const ArtifactsConstants& constants);
    void ShowPreview(ShownArtifact shown, const ArtifactUpgradePreview& preview);

private:
    void OnCreated() override;

    Part<Button> _mainStatButton{this, "mainStatButton"};
    Part<Image> _mainStatIcon{this, "mainStatIcon", Required, "mainStatButton"};
    Part<Label> _mainStatValueText{this, "mainStatValueText", Required, "mainStatButton"};
    Part<Image> _mainStatArrow{this, "mainStatArrow", Required, "mainStatButton"};
    Part<Label> _mainStatPreviewText{this, "mainStatPreviewText", Required, "mainStatButton"};
    Part<ArtifactCharacteristicsGroupView> _characteristicsGroup{this, "characteristicsGroup"};
    Part<Label> _contextText{this, "contextText"};
};

// The use of an artifact that the player may want to keep.
struct PreciousArtifactUse {
    Rarity rarity{};
    Rarity upgraded{};     // the rarity of the artifact that it strengthens
    bool isNeeded = false; // the squad has a free place for it, and nothing else for this place

    bool IsNoWorseThan(const PreciousArtifactUse& other) const {
        return rarity <= other.rarity && upgraded >= other.upgraded && (!isNeeded || other.isNeeded);
    }
};

struct ArtifactUpgradePopupPayload {
    ModuleTemplateId skeletonId; // identifies the robot
    ArtifactSlotType slotType{};
    // What the player has agreed to. Pop-ups that share it ask only about worse uses.
    std::shared_ptr<std::vector<PreciousArtifactUse>> agreed = std::make_shared<std::vector<PreciousArtifactUse>>();
};

// The player upgrades an artifact with boxes and other artifacts. Closes with the result as soon as the artifact
// reaches a new level.
class ArtifactUpgradePopup : public PopupViewBase<ArtifactUpgradePopupPayload, ArtifactUpgradeResultData> {
private:
    void DoInitialize() override;
    void DoDispose() override;

    std::shared_ptr<RobotContainer> FindRobot() const;
    const ArtifactItem* FindArtifact() const;          // null if the slot is now empty
    bool IsOpened(const ArtifactItem& artifact) const; // the artifact for which this pop-up was opened, at any level
    ShownArtifact Shown(const ArtifactItem& artifact) const;
    ArtifactUpgradePreview Preview(const ArtifactItem& artifact) const; // with the selected sources

    void CollectSources();
    ArtifactUpgradePreview Refresh(); // call it only if `FindArtifact` is not null
    void ShowButtons(const ArtifactUpgradePreview& preview);
    void ShowLevelLimit();

    void OnSourceClicked(int index);
    void OnAmountChanged(int index, int amount);
    void OnQuickFillClicked();
    void OnLevelUpClicked();
    Task<> UpgradeAsync();
    Task<> AnimateUpgradeAsync(ArtifactItem before);
    void OnSessionStarted();

    ArtifactUpgradeSources _sources;
    int _adjustedSource = -1; // index of the source whose amount the player is selecting; -1: none
    ArtifactItem _opened;
    LatestTween _levelLimitFading;
    Running _partsAnimation;

    Part<Label> _title{this, "title"};
    Part<ArtifactInfoHeaderView> _headerView{this, "headerView"};
    Part<ArtifactUpgradeStatsView> _statsView{this, "statsView"};
    Part<ArtifactUpgradeProgressView> _progressView{this, "progressView"};
    Part<ArtifactUpgradeSourcesView> _sourcesView{this, "sourcesView"};
    Part<Label> _levelLimitHolder{this, "levelLimitHolder"};
    Part<Label> _leftoverText{this, "leftoverText"}; // selected parts that exceed the highest level
    Part<Button> _quickFillButton{this, "quickFillButton"};
    Part<Button> _levelUpButton{this, "levelUpButton"};
    Part<Label> _levelUpPriceText{this, "levelUpPriceText", Required, "levelUpButton"};
    Part<Button> _levelUpDisabledButton{this, "levelUpDisabledButton"};
    Part<Button> _infoButton{this, "infoButton"};
    Part<UICurrencyComponent> _currencyComponent{this, "currencyComponent"};
    Part<Button> _closeButton{this, "closeButton"};
};

} // namespace vettle
