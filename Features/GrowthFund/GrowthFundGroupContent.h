#pragma once

#include "Features/Shop/ShopGroupContent.h"
#include "Features/Shop/ShopOfferGroup.h"
#include "Platform/Engine/UI/Scenery.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "SharedCode/Config/Ids.h"
#include "UI/Offers/PriceButton.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Rewards/MilestonesTrack.h"

namespace vettle {

class NewsService;
class ShopService;
struct GrowthFundConfig;
struct GrowthFundMilestonesClaimedMessage;
struct GrowthFundPurchasedMessage;

// A reward track for each fund: the player earns rewards for progress in a mode of the game.
class GrowthFundGroupContent : public ShopGroupContent {
public:
    void Initialize(const ShopSection& section, UICurrencyComponent& currencyBar) override;
    bool ContentIsEmpty() const override { return _tabs.empty(); }
    void ActivateTab(const Text& id) override;
    Text ActiveTab() const override { return _selected.AsText(); }

private:
    struct Tab {
        GrowthFundId fund;
        ShopOfferTab* button = nullptr;
    };

    void CreateTabs(); // for funds that have no tab yet
    void RefreshBadges();
    void Select(const GrowthFundId& fund);
    void ShowRewards(const GrowthFundConfig& fund);
    void RefreshTrack(bool isCenteringRequired);
    void RefreshButtons();
    void OnMilestoneClicked(int index);
    void OnMilestonesClaimed(const GrowthFundMilestonesClaimedMessage& claimed);
    void OnFundPurchased(const GrowthFundPurchasedMessage& purchased);
    Task<> OfferAsync();
    Task<> BuyAsync();

    ShopSection _section;
    std::vector<Tab> _tabs;
    GrowthFundId _selected;
    LatestTween _arrival;

    Part<Scenery> _place{this, "place"}; // each fund has its own
    Part<ScrollView> _tabNavigation{this, "tabNavigation"};
    Template<ShopOfferTab> _tab{this, "tab"};
    Part<View> _fund{this, "fund"}; // hidden if there is no fund
    Part<Label> _titleText{this, "titleText", Required, "fund"};
    Part<Label> _descriptionText{this, "descriptionText", Required, "fund"};
    Part<MilestonesTrack> _track{this, "track", Required, "fund"};
    Part<View> _featuredItems{this, "featuredItems", Required, "fund"};
    Part<Image> _offerBoard{this, "offerBoard", Required, "fund"}; // behind the rewards that a purchase brings at once
    Part<Label> _atOnceText{this, "atOnceText", Required, "fund"};
    Part<Label> _atOnceLine{this, "atOnceLine", Required, "fund"}; // the rewards of milestones that are already reached
    Part<View> _atOnce{this, "atOnce", Required, "fund"};
    Part<PriceButton> _buyButton{this, "buyButton", Required, "fund"};
    Part<Button> _toMapButton{this, "toMapButton", Required, "fund"};
    Part<Button> _toTowerButton{this, "toTowerButton", Required, "fund"};
    Part<Label> _completedState{this, "completedState", Required, "fund"};
};

struct GrowthFundPopupPayload {
    GrowthFundId fund;
};

// Shows all rewards of a fund when the player taps a reached milestone before buying the fund. The result is true if
// the player wants to buy it.
class GrowthFundPurchasePopup : public PopupViewBase<GrowthFundPopupPayload, bool> {
private:
    void DoInitialize() override;
    void OnFundPurchased(const GrowthFundPurchasedMessage& purchased);

    Part<Scenery> _place{this, "place"};
    Part<Label> _titleText{this, "titleText"};
    Part<Label> _descriptionText{this, "descriptionText"};
    Part<ScrollView> _rewardsContent{this, "rewardsContent"};
    Part<PriceButton> _buyButton{this, "buyButton"};
    Part<Button> _closeButton{this, "closeButton"};
};

// Confirms the purchase. The player can claim all milestones reached so far at once.
class GrowthFundPurchaseCompletedPopup : public PopupViewBase<GrowthFundPopupPayload> {
private:
    void DoInitialize() override;
    void RefreshButtons();
    void Leave(bool isClaimed);

    Part<Label> _infoText{this, "infoText"};
    Part<Button> _confirmButton{this, "confirmButton"};
    Part<Button> _nextButton{this, "nextButton"};
};

void RegisterGrowthFunds(ShopService& shop, NewsService& news);

} // namespace vettle
