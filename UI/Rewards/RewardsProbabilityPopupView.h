#pragma once

#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Rewards/PlayerReward.h"
#include "UI/Controls/TwoStatesButton.h"
#include "UI/PopUps/PopupService.h"

namespace vettle {

class RewardItemViewBase;

struct WeightedReward {
    Poly<PlayerReward> reward;
    int weight = 0;
};

struct RewardsProbabilityPopupPayload {
    std::vector<WeightedReward> rewards;
    bool autoCloseOnSessionRenew = false;
    int randomAmount = 0; // of them come in each span of `randomDuration`; 0: nothing is said of that
    ModelDuration randomDuration = {};
};

// A reward and how probable it is.
class RewardChanceItem : public View {
public:
    void SetPercentage(float percentage) { _percentageText->text = Format("{0:F2}%", percentage); }
    Node& Place() const { return *_cellPlace; }

private:
    Part<View> _cellPlace{this, "cellPlace"};
    Part<Label> _percentageText{this, "percentageText"};
};

// All that chance may bring, the most probable first, for all modules or those of one type.
class RewardsProbabilityPopupView : public PopupViewBase<RewardsProbabilityPopupPayload> {
private:
    struct Row {
        RewardChanceItem* item;
        Poly<PlayerReward> reward;
        ModuleType type{}; // none: no blueprint
        RewardItemViewBase* cell = nullptr;
    };

    void DoInitialize() override;
    void CreateRows(const std::vector<WeightedReward>& rewards);
    void ShowTabs();
    void SelectTab(int tab);
    void RefreshItemInfoGroup() const;
    Task<> FillRowsAsync();

    std::vector<Row> _rows;
    Part<Label> _title{this, "title"};
    Part<Label> _descriptionText{this, "descriptionText"};
    PartList<TwoStatesButton> _tabs{this, "tabs", 8};
    Part<ScrollView> _items{this, "items"};
    Part<Button> _closeButton{this, "closeButton"};
};

PopupHandle<RewardsProbabilityPopupView> ShowChanceTable(RewardsProbabilityPopupPayload payload);

} // namespace vettle
