#pragma once

#include "Features/Shop/Chests/ChestChances.h"
#include "Platform/Engine/UI/Scenery.h"
#include "UI/Offers/ChestDrop.h"
#include "UI/Offers/PriceButton.h"
#include "UI/Rewards/ItemViewModel.h"
#include "UI/Rewards/RaysView.h"
#include "UI/Rewards/RewardsProbabilityPopupView.h"
#include "UI/Robots/ItemMarks.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

// A machine that prints rewards for keys: one drop, or ten.
class ChestPage : public View {
protected:
    void OnCreated() override;
    void OnUpdate() override;
    void ShowPrices();
    Task<> DropAsync(GachaChestDropType type); // if the player has too few keys, first offers the missing ones
    Task<> OpenAsync(List<Poly<PlayerReward>> rewards, GachaChestDropType type);

    virtual ModelGuid EventId() const { return {}; }
    // Returns the rewards, or nothing if the drop failed.
    virtual std::optional<List<Poly<PlayerReward>>> TryDrop(GachaChestDropType type) = 0;
    virtual std::vector<WeightedReward> Chances() const = 0;

    Part<PriceButton> _dropX1{this, "dropX1"};
    Part<PriceButton> _dropX10{this, "dropX10"};
    Part<Label> _partsText{this, "partsText"}; // on the free button or on the first paid one

private:
    bool _isAsking = false;
    Part<Label> _morePartsText{this, "morePartsText"};
    Part<Button> _infoButton{this, "infoButton"}; // opens the table of chances
};

// The fabricator, which is always available. One drop a day is free.
class ChestView : public ChestPage {
private:
    void OnCreated() override;
    void OnUpdate() override {
        ChestPage::OnUpdate();
        RefreshFreeDrop();
    }
    void RefreshFreeDrop();
    void DropFree();
    std::optional<List<Poly<PlayerReward>>> TryDrop(GachaChestDropType type) override;
    std::vector<WeightedReward> Chances() const override;

    Task<> ShowPreviewsAsync();
    void ShowPreview(const ModuleSharedData& module);

    ModulePreviews _previews;
    Part<View> _preview{this, "preview"};
    Part<RobotPortrait> _module{this, "module", Required, "preview"};
    Part<UIItemElementTypeSprite> _elementIcon{this, "elementIcon", Required, "preview"};
    Part<UIRarityColorText> _moduleName{this, "moduleName", Required, "preview"};
    Part<UIRarityColorText> _moduleRarity{this, "moduleRarity", Required, "preview"};
    Part<RaysView> _rarityGlow{this, "rarityGlow", Required, "preview"};
    Part<Button> _moduleInfoButton{this, "moduleInfoButton", Required, "preview"};
    Part<Button> _freeDropButton{this, "freeDropButton"};
    Part<Image> _freeDropTimer{this, "freeDropTimer"};
    Part<Label> _freeDropText{this, "freeDropText", Required, "freeDropTimer"};
    PartList<ChestRarityChance> _rarities{this, "rarities", 5}; // the rarest first
    PartList<ChestBluePrintComponent> _types{this, "types", 6}; // head, hands, torso, legs, skeleton
    std::shared_ptr<ItemViewModel> _shownModule;
    std::optional<bool> _isFree; // when last refreshed
};

} // namespace vettle
