#pragma once

#include "Platform/Engine/UI/Label.h"
#include "SharedCode/Currencies/ResourceConversion.h"
#include "UI/PopUps/PopupViewBase.h"
#include "UI/Rewards/RewardItemView.h"
#include "UI/Shortage/ShortageEpisode.h"

namespace vettle {

struct MetaResourceAmountUpdatedMessage;
struct ResourceConvertedMessage;

struct NotEnoughConversionPopupPayload {
    std::shared_ptr<ShortageEpisode> episode;
    MetaResourcePrice price;       // the whole price, not only the missing part
    ResourceConversion conversion; // as offered to the player
};

// Offers to exchange another resource for the missing amount.
class NotEnoughConversionPopupView : public PopupViewBase<NotEnoughConversionPopupPayload> {
private:
    void DoInitialize() override;
    void ShowOwned();
    void OnResourceUpdated(const MetaResourceAmountUpdatedMessage&) { ShowOwned(); }
    void Convert();
    void OnConverted(const ResourceConvertedMessage& converted);

    int _received = 0; // less than offered if the player got some of the resource meanwhile

    Part<Label> _title{this, "title"};
    Part<Label> _description{this, "description"};
    Part<View> _amounts{this, "amounts"};
    Part<RewardItemView> _fromCurrency{this, "fromCurrency", Required, "amounts"};
    Part<Image> _arrow{this, "arrow", Required, "amounts"};
    Part<RewardItemView> _toCurrency{this, "toCurrency", Required, "amounts"};
    Part<Label> _ownedText{this, "ownedText"};
    Part<Button> _convertButton{this, "convertButton"};
    Part<Button> _closeButton{this, "closeButton"};
};

} // namespace vettle
