#pragma once

#include "Features/Robots/Artifacts/ArtifactUpgradeProgressView.h"
#include "Features/Robots/Artifacts/ArtifactUpgradeResultData.h"
#include "Features/Robots/Artifacts/ArtifactUpgradeSourcesView.h"
#include "SharedCode/Artifacts/ArtifactUpgrade.h"
#include "UI/Items/UICurrencyComponent.h"
#include "UI/PopUps/PopupViewBase.h"
#include "UI/Robots/ArtifactInfoView.h"

namespace vettle {

// What the artifact gives, and what the planned level-up would make of it.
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

struct ArtifactUpgradePopupPayload {
    ModuleTemplateId skeletonId; // of the robot that wears it
    ArtifactSlotType slotType{};
};

// Feeds an artifact with boxes and with other artifacts. It answers with what has changed as soon as a level is gained.
class ArtifactUpgradePopup : public PopupViewBase<ArtifactUpgradePopupPayload, ArtifactUpgradeResultData> {
private:
    void DoInitialize() override;
    void DoDispose() override;

    std::shared_ptr<RobotContainer> FindRobot() const;
    const ArtifactItem* FindArtifact() const;          // null if it is not there any more
    bool IsOpened(const ArtifactItem& artifact) const; // the one for which this was opened, at whatever level
    ShownArtifact Shown(const ArtifactItem& artifact) const;
    ArtifactUpgradePreview Preview(const ArtifactItem& artifact) const; // with what is chosen

    void CollectSources();
    ArtifactUpgradePreview Refresh(); // needs the artifact
    void ShowButtons(const ArtifactUpgradePreview& preview);
    void ShowLevelLimit();

    void OnSourceClicked(int index);
    void OnAmountChanged(int index, int amount);
    void OnQuickFillClicked();
    void OnLevelUpClicked();
    Task<> FeedAsync(ArtifactItem before);
    void OnSessionStarted();

    ArtifactUpgradeSources _sources;
    int _interaction = -1; // the source whose amount is being chosen
    ArtifactItem _opened;
    LatestTween _levelLimitFading;
    Running _feeding;

    Part<Label> _title{this, "title"};
    Part<ArtifactInfoHeaderView> _headerView{this, "headerView"};
    Part<ArtifactUpgradeStatsView> _statsView{this, "statsView"};
    Part<ArtifactUpgradeProgressView> _progressView{this, "progressView"};
    Part<ArtifactUpgradeSourcesView> _sourcesView{this, "sourcesView"};
    Part<Label> _levelLimitHolder{this, "levelLimitHolder"};
    Part<Label> _leftoverText{this, "leftoverText"}; // what is chosen and doesn't fit
    Part<Button> _quickFillButton{this, "quickFillButton"};
    Part<Button> _levelUpButton{this, "levelUpButton"};
    Part<Label> _levelUpPriceText{this, "levelUpPriceText", Required, "levelUpButton"};
    Part<Button> _levelUpDisabledButton{this, "levelUpDisabledButton"};
    Part<Button> _infoButton{this, "infoButton"};
    Part<UICurrencyComponent> _currencyComponent{this, "currencyComponent"};
    Part<Button> _closeButton{this, "closeButton"};
};

} // namespace vettle
