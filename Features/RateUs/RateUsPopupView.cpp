#include "Features/RateUs/RateUsPopupView.h"

#include "Features/RateUs/RateUsHandler.h"
#include "Services/GameServices.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Sound/AudioService.h"
#include "UI/Windows/UIService.h"

namespace vettle {

Task<> AskToRateAsync() {
    const Handle<RateUsPopupView> view = co_await Services().presentables.OpenViewAsync<RateUsPopupView>({});
    co_await Until([view] { return !view; });
}

void RateUsPopupView::InitializeView() {
    _rateUsButton->OnClick([this] { Choose(true); });
    _laterButton->OnClick([this] { Choose(false); });
    Services().input.CloseOnBackKey(*this, [this] { Choose(false); });
    // If the workshop closes, this does not count as an answer.
    Listen(Services().ui.onAllWindowsClose, [this] { Dispose(); });
}

void RateUsPopupView::Choose(bool isAccepted) {
    if (!Exists()) return;
    Services().audio.PlaySound(GameSound::ClickDefault);
    if (isAccepted)
        Services().rateUs.ShowStoreReviewAsync();
    else
        Services().rateUs.Skip();
    Dispose();
}

} // namespace vettle
