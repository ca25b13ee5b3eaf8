#pragma once

#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/Scenery.h"
#include "Platform/Values/List.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "UI/Items/UICurrencyComponent.h"
#include "UI/PopUps/PopupViewBase.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

struct PremiumContent {
    std::string title, sprite, mark = {};                         // beside the title
    std::string place = {};                                       // above the cave with the rewards
    List<Poly<PlayerReward>> now = Empty;                         // with the purchase
    List<Poly<PlayerReward>> later = Empty;                       // by the end of the road,
    std::string nowText = {};                                     // unless they are his right away
    std::string laterText = {};                                   // which this names
    std::string bonusSprite = {}, bonusText = {}, bonusHint = {}; // what comes on top, if anything
    std::optional<MetaResourcePrice> price = {};                  // something of the game,
    std::string priceText = {};                                   // or money
    std::string bonusPriceText = {};                              // what comes on top is sold with it
};

struct PremiumPayload {
    std::function<bool()> isOwned;                       // then it closes, however he has got it
    std::function<std::optional<PremiumContent>()> read; // none once its event has gone
    std::function<void()> buy = {};
    std::function<void()> buyWithBonus = {}; // by a button of its own
};

// Sells the second row of rewards of an event: what the player has earned already, and what is still to come.
class PremiumPopup : public PopupViewBase<PremiumPayload> {
private:
    void DoInitialize() override;
    void Refresh();
    void ShowRewards(const List<Poly<PlayerReward>>& rewards, Node& place, Label& text) const;
    void ShowPrice(); // red while the player can't pay it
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
    Part<Label> _bothText{this, "bothText"}; // while both carts carry something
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
