#pragma once

#include "Features/ProcessingPlant/PlantTrade.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "UI/Items/ModuleFilterBar.h"
#include "UI/PopUps/PopupViewBase.h"

namespace vettle {

struct ConfirmConversionPopupPayload {
    PlantTradeKind kind{};
    PlantSelection selection;
    List<Poly<PlayerReward>> rewards = Empty;
};

// Shows the selected items and their rewards before the conversion. The result is true if the player confirms.
class ConfirmConversionPopup : public PopupViewBase<ConfirmConversionPopupPayload, bool> {
private:
    void DoInitialize() override;

    Part<Label> _title{this, "title"};
    Part<ScrollView> _items{this, "items"};
    Part<Image> _arrow{this, "arrow"}; // hidden if there are no rewards
    Part<View> _rewards{this, "rewards"};
    Part<Button> _confirmButton{this, "confirmButton"};
    Part<Button> _closeButton{this, "closeButton"};
};

struct AutoConversationPopupPayload {
    std::function<void()> onSaved;
};

// The rules by which new blueprints are converted to dust at once. Changes apply when the player saves them.
class ProcessingPlantAutoConversionPopup : public PopupViewBase<AutoConversationPopupPayload> {
private:
    using Rule = std::pair<ModuleType, Rarity>;

    void DoInitialize() override;
    bool IsEnabled(const Rule& rule) const;
    void OnRulePressed(Rarity rarity);
    void OnSessionStarted();
    void Refresh();
    void Save();

    Part<ModuleFilterBar> _filterBar{this, "filterBar"};
    PartList<TwoStatesButton> _items{this, "items", 5}; // by rarity
    Part<TwoStatesButton> _saveButton{this, "saveButton"};
    Part<Button> _closeButton{this, "closeButton"};

    std::map<Rule, bool> _pending; // changes that are not saved yet
    ModuleType _filter = ModuleType::Head;
};

class ProcessingPlantInfoPopup : public PopupViewBase<> {
private:
    void DoInitialize() override;

    Part<Button> _closeButton{this, "closeButton"};
};

} // namespace vettle
