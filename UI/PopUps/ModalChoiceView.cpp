#include "UI/PopUps/ModalChoiceView.h"

#include "Services/GameServices.h"
#include "Services/Sound/AudioService.h"

namespace vettle {

void ModalChoiceView::DoInitialize() {
    _headerText->text = payload.header;
    _descriptionText->text = payload.description;
    _confirmButton->text = payload.confirmText;
    _rejectButton->text = payload.rejectText;
    _confirmButton->OnClick([this] { Choose(true); });
    _rejectButton->OnClick([this] { Choose(false); });
    PressOnBackKey(*_rejectButton);
}

void ModalChoiceView::Choose(bool isConfirmed) {
    Services().audio.PlaySound(isConfirmed ? GameSound::ClickTab : GameSound::ClickDefault);
    CloseWithResultAsync(isConfirmed);
}

} // namespace vettle
