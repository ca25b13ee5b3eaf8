#pragma once

#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/Scenery.h"
#include "UI/Items/UICurrencyComponent.h"
#include "UI/PopUps/PopupViewBase.h"
#include "UI/Rewards/RewardItemView.h"
#include "UI/Shortage/ShortageEpisode.h"

namespace vettle {

struct NotEnoughResourcesPayload {
    std::shared_ptr<ShortageEpisode> episode;
    MetaResourcePrice price;     // the whole price, not only the missing part
    bool isWithoutPrice = false; // the player only wants more and pays nothing now
};

// Tells the player where to get more of a resource, and leads there.
class NotEnoughResourcesPopup : public PopupViewBase<NotEnoughResourcesPayload> {
private:
    void DoInitialize() override;
    void OnResized() override;
    void ShowOwned();
    void ShowOffers();
    void Redirect();

    float _place = 0;   // height above the middle of the screen
    SectionId _section; // the section of the shop that the button opens; null: the button opens the processing plant
    Text _offer;        // the offer to which that section scrolls

    Part<Label> _title{this, "title"};
    Part<View> _progress{this, "progress"}; // how much of the price the player has
    Part<Image> _ownedFill{this, "ownedFill", Required, "progress"};
    Part<Label> _ownedText{this, "ownedText", Required, "progress"};
    Part<Label> _missingText{this, "missingText", Required, "progress"};
    Part<RewardItemView> _currency{this, "currency"};
    Part<Scenery> _plant{this, "plant"}; // shown for scrap dust, which the processing plant makes
    Part<Label> _description{this, "description"};
    // the purchase of an offer ends the episode
    Part<View> _offersContent{this, "offersContent"};
    Part<UICurrencyComponent> _currencyComponent{this, "currencyComponent"}; // the currencies that offers may cost
    Part<Button> _redirectButton{this, "redirectButton"};
    Part<Button> _closeButton{this, "closeButton"};
};

} // namespace vettle
