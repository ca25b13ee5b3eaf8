#pragma once

#include "Features/MonthlySubscription/MonthlySubscriptionCalendar.h"
#include "Features/Shop/ShopGroupContent.h"
#include "Services/Player/GrantedRewards.h"
#include "SharedCode/Config/Ids.h"
#include "UI/Offers/PriceButton.h"
#include "UI/PopUps/PopupService.h"

namespace vettle {

class NewsService;
class ShopService;
struct MonthlySubscriptionConfig;

// The subscription, drawn as a contract on a tablet. Before the purchase it shows the rewards, afterwards a calendar of
// the daily rewards.
class MonthlySubscriptionGroupContent : public ShopGroupContent {
public:
    void Initialize(const ShopSection& section, UICurrencyComponent& currencyBar) override;

private:
    struct State { // everything on which the section depends
        bool canActivate = true;
        EpochTime activationTime;
        int unlockedDayIndex = -1;
        int claimedDays = 0;
        bool isExpired = false;

        bool operator==(const State&) const = default;
    };

    void OnUpdate() override;
    State GetState() const;
    void Refresh(const State& now);
    void ShowRewards(const MonthlySubscriptionConfig& config);
    void ShowTimes() const;
    Task<> BuyAsync();
    Task<> ClaimDayAsync(int dayIndex);

    std::optional<State> _state;
    MonthlySubscriptionId _shownConfig;

    Part<Image> _tabletImage{this, "tabletImage"};
    Part<Label> _titleText{this, "titleText"};
    Part<View> _prePurchase{this, "prePurchase"};
    Part<Label> _infoText{this, "infoText", Required, "prePurchase"};
    Part<View> _instantRewards{this, "instantRewards", Required, "prePurchase"};
    Part<PriceButton> _buyButton{this, "buyButton", Required, "prePurchase"};
    Part<View> _postPurchase{this, "postPurchase"};
    Part<Image> _statusGround{this, "statusGround", Required, "postPurchase"};
    Part<Label> _statusText{this, "statusText", Required, "postPurchase"};
    Part<MonthlySubscriptionDailyRewardCalendar> _calendar{this, "calendar", Required, "postPurchase"};
    Part<Label> _nextRewardText{this, "nextRewardText", Required, "postPurchase"};
    Part<View> _dailyRewards{this, "dailyRewards"};
    Part<Label> _idleIncomeText{this, "idleIncomeText"};
    Part<Button> _idleIncomeButton{this, "idleIncomeButton"};
};

struct MonthlySubscriptionPurchasePopupPayload {
    std::string infoText;
    GrantedRewards instantRewards;
    SpriteId tablet;
};

// Confirms the purchase.
class MonthlySubscriptionPurchasePopup : public PopupViewBase<MonthlySubscriptionPurchasePopupPayload> {
private:
    void DoInitialize() override;

    Part<Image> _tabletImage{this, "tabletImage"};
    Part<Label> _infoText{this, "infoText"};
    Part<Button> _nextButton{this, "nextButton"};
};

void RegisterMonthlySubscription(ShopService& shop, NewsService& news);

} // namespace vettle
