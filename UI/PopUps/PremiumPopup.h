#pragma once

#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/Scenery.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/List.h"
#include "Services/Texts/LocalizationKey.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "UI/Items/UICurrencyComponent.h"
#include "UI/PopUps/PopupViewBase.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

struct PremiumContent {
    std::string title, sprite;
    LocalizationKey mark = {};              // stands below the title, with the time left until `end`
    std::optional<EpochTime> end = {};      // null: `mark` is hidden
    std::string place = {};                 // scenery above the cave that holds the rewards
    List<Poly<PlayerReward>> now = Empty;   // rewards that the player gets with the purchase
    List<Poly<PlayerReward>> later = Empty; // rewards that the player can still earn
    // replaces the usual caption of `now`, if the player still has to earn those rewards, too
    std::string nowText = {};
    std::string laterText = {};                                   // the caption of `later`
    std::string bonusSprite = {}, bonusText = {}, bonusHint = {}; // an additional reward; empty: none
    std::optional<MetaResourcePrice> price = {};                  // the price in resources of the game; null: money
    std::string priceText = {};                                   // the price in money
    std::string bonusPriceText = {};                              // the price together with the additional reward
};

struct PremiumPayload {
    std::function<bool()> isOwned;                       // the pop-up closes when this returns true
    std::function<std::optional<PremiumContent>()> read; // returns null when the event has ended
    std::function<void()> buy = {};
    std::function<void()> buyWithBonus = {}; // null: the additional reward has no button of its own
};

// Sells the premium rewards of an event. Shows which rewards the player has already earned and which are still to come.
class PremiumPopup : public PopupViewBase<PremiumPayload> {
private:
    void DoInitialize() override;
    void OnUpdate() override { ShowTimeLeft(); }
    void Refresh();
    void ShowTimeLeft();
    void ShowRewards(const List<Poly<PlayerReward>>& rewards, Node& place, Label& text) const;
    void ShowPrice(); // red if the player cannot pay it
    bool IsAffordable() const;

    Part<Scenery> _above{this, "above"};
    Part<RobotPortrait> _robot{this, "robot"};
    Part<Image> _icon{this, "icon"};
    Part<Label> _title{this, "title"};
    Part<Image> _mark{this, "mark"};
    Part<Label> _markText{this, "markText", Required, "mark"};
    Part<UICurrencyComponent> _currencyComponent{this, "currencyComponent"};
    Part<View> _now{this, "now"};
    Part<Label> _nowText{this, "nowText"};
    Part<View> _later{this, "later"};
    Part<Label> _laterText{this, "laterText"};
    Part<Label> _bothText{this, "bothText"}; // visible if there are rewards now and later
    Part<View> _bonus{this, "bonus"};
    Part<Button> _bonusButton{this, "bonusButton", Required, "bonus"};
    Part<Label> _bonusPriceText{this, "bonusPriceText", Required, "bonus"};
    Part<Image> _bonusIcon{this, "bonusIcon", Required, "bonus"};
    Part<Label> _bonusText{this, "bonusText", Required, "bonus"};
    Part<Label> _bonusHint{this, "bonusHint", Required, "bonus"};
    Part<Button> _buyButton{this, "buyButton"};
    Part<Image> _priceIcon{this, "priceIcon", Required, "buyButton"};
    Part<Label> _priceText{this, "priceText", Required, "buyButton"};
    Part<Button> _closeButton{this, "closeButton"};

    PremiumContent _content;
};

} // namespace vettle
