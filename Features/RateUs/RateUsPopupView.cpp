#include "Features/RateUs/RateUsPopupView.h"

#include "Features/Hub/WorkshopSteps.h"
#include "Features/RateUs/RateUsHandler.h"
#include "Services/GameServices.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Sound/AudioService.h"
#include "UI/Windows/UIService.h"

namespace vettle {

void OpenRateUsPopup() { Services().presentables.OpenViewAsync<RateUsPopupView>({}); }

void RateUsPopupView::InitializeView() {
    _rateUsButton->OnClick([this] { Choose(true); });
    _laterButton->OnClick([this] { Choose(false); });
    Services().input.CloseOnBackKey(*this, [this] { Choose(false); });
    Listen(Services().ui.onAllWindowsClose, [this] { Dispose(); }); // the workshop goes: that is no answer
}

void RateUsPopupView::Choose(bool rates) {
    if (!Exists()) return;
    Services().audio.PlaySound(GameSound::ClickDefault);
    if (rates)
        Services().rateUs.ShowStoreReviewAsync();
    else
        Services().rateUs.Skip();
    Dispose();
    Services().workshopSteps.GoOn();
}

} // namespace vettle
