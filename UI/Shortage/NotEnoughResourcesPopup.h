#pragma once

#include "Platform/Engine/UI/Label.h"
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
    void ShowOffers();
    void Redirect();

    std::string _section; // of the shop, to which the button leads

    Part<Label> _title{this, "title"};
    Part<RewardItemView> _currency{this, "currency"};
    Part<Label> _description{this, "description"};
    Part<View> _offersContent{this, "offersContent"}; // buying one of them closes the episode
    Part<Button> _redirectButton{this, "redirectButton"};
    Part<Button> _closeButton{this, "closeButton"};
};

} // namespace vettle
