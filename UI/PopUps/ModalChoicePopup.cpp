#include "UI/PopUps/ModalChoicePopup.h"

#include "Services/GameServices.h"
#include "Services/Sound/AudioService.h"
#include "UI/Controls/DeliberateTaps.h"

namespace vettle {

void ModalChoicePopup::DoInitialize() {
    _headerText->text = payload.header;
    _descriptionText->text = payload.description;
    _confirmButton->text = payload.confirmText;
    _rejectButton->text = payload.rejectText;
    IgnoreDoubleTaps(*_confirmButton); // can appear where the player has just tapped a price
    _confirmButton->OnClick([this] { Choose(true); });
    _rejectButton->OnClick([this] { Choose(false); });
    PressOnBackKey(*_rejectButton);
}

void ModalChoicePopup::Choose(bool isConfirmed) {
    Services().audio.PlaySound(isConfirmed ? GameSound::ClickTab : GameSound::ClickDefault);
    CloseWithResultAsync(isConfirmed);
}

} // namespace vettle
