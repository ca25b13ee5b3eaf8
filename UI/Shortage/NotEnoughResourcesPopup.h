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
    MetaResourcePrice price; // the whole of it
    bool isForMore = false;  // nothing has to be paid
};

// Tells where more of a resource is to be had, and leads there.
class NotEnoughResourcesPopup : public PopupViewBase<NotEnoughResourcesPayload> {
private:
    void DoInitialize() override;
    void OnResized() override;
    void ShowOwned();
    void ShowOffers(bool isExplained); // the description stays over them
    void Redirect();

    float _place = 0;   // above the middle of the screen
    SectionId _section; // of the shop, to which the button leads; null: to the plant
    Text _offer;        // there

    Part<Label> _title{this, "title"};
    Part<View> _progress{this, "progress"}; // how much of the price there is
    Part<Image> _ownedFill{this, "ownedFill", Required, "progress"};
    Part<Label> _ownedText{this, "ownedText", Required, "progress"};
    Part<Label> _missingText{this, "missingText", Required, "progress"};
    Part<RewardItemView> _currency{this, "currency"};
    Part<Scenery> _plant{this, "plant"}; // what it makes dust of
    Part<Label> _description{this, "description"};
    Part<View> _offersContent{this, "offersContent"};                        // buying one of them closes the episode
    Part<UICurrencyComponent> _currencyComponent{this, "currencyComponent"}; // what offers may cost
    Part<Button> _redirectButton{this, "redirectButton"};
    Part<Button> _closeButton{this, "closeButton"};
};

} // namespace vettle
