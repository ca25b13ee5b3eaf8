#include "Features/Start/ModalPopup.h"

#include "Platform/Engine/Core/Waits.h"
#include "Services/Device/SupportHelper.h"
#include "UI/Controls/Translate.h"

namespace vettle {

// The picture in the header, by the icon's type.
constexpr std::array<const char*, 4> kIcons{"", "alert brassDark", "download brass", "wifi-off bad"};

ModalPopupModel ModalPopupTexts::Translated() const {
    const auto text = [](const char* key) { return key ? Translate(key) : std::string(); };
    return {text(header), text(description), text(button), icon, hasSpinner};
}

void ModalPopup::InitializeView() {
    _headerText->text = model.headerText;
    _descriptionText->text = model.description;
    _button->text = model.buttonText;
    _button->SetActive(!model.isActiveSpinner && !model.buttonText.empty());
    _spinnerAnimation->SetActive(model.isActiveSpinner);
    _headerImage->sprite = kIcons[static_cast<std::size_t>(model.iconType)];
    _headerImage->SetActive(model.iconType != IconType::None);
    _button->OnClick([this] {
        _approved = true;
        onApproveButtonClicked.Raise();
    });
}

Task<> ModalPopup::WaitUntilApproved() {
    co_await Until([this] { return _approved; }, Step::Fixed);
}

Shown<ModalPopup> OpenModalPopup(ModalPopupModel model) {
    auto& popup = Services().presentables.InstantiateView<ModalPopup>(std::move(model));
    popup.ShowAsync();
    return Shown(popup);
}

Task<> ShowModalPopupAsync(ByWaiter, ModalPopupModel model) {
    const Shown<ModalPopup> popup = OpenModalPopup(model);
    co_await popup->WaitUntilApproved();
    co_await popup->HideAsync();
}

Task<> ShowSupportPopupAsync(ModalPopupModel model) {
    while (true) {
        {
            const Shown<ModalPopup> popup = OpenModalPopup(model);
            co_await popup->WaitUntilApproved();
        }
        OpenSupportForm();
    }
}

} // namespace vettle
