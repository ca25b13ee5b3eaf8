#pragma once

#include "Platform/Engine/UI/Label.h"
#include "UI/PopUps/ModalViewBase.h"

namespace vettle {

struct RateUsModel {};

// Offers to rate the game in the store.
class RateUsPopupView : public ModalViewBase<RateUsModel> {
private:
    void InitializeView() override;
    void Choose(bool isAccepted);

    Part<Label> _title{this, "title"};
    Part<Button> _rateUsButton{this, "rateUsButton"};
    Part<Button> _laterButton{this, "laterButton"};
};

Task<> AskToRateAsync(); // ends when the view has closed

} // namespace vettle
