#include "Features/Start/ModalMessageView.h"

#include "Platform/Engine/Core/Waits.h"
#include "Services/Device/SupportHelper.h"
#include "UI/Controls/Translate.h"

namespace vettle {

// The icon in the header for each `IconType`.
constexpr std::array<const char*, 4> kIcons{"", "alert brassDark", "download brass", "wifi-off bad"};

ModalMessageModel ModalMessageTexts::Translated() const {
    const auto text = [](const char* key) { return key ? Translate(key) : std::string(); };
    return {text(header), text(description), text(button), icon, hasSpinner};
}

void ModalMessageView::InitializeView() {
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

Task<> ModalMessageView::WaitUntilApproved() {
    co_await Until([this] { return _approved; }, Step::Fixed);
}

OwnedView<ModalMessageView> OpenModalMessage(ModalMessageModel model) {
    auto& popup = Services().presentables.InstantiateView<ModalMessageView>(std::move(model));
    popup.ShowAsync();
    return OwnedView(popup);
}

Task<> ShowModalMessageAsync(ByWaiter, ModalMessageModel model) {
    const OwnedView<ModalMessageView> popup = OpenModalMessage(model);
    co_await popup->WaitUntilApproved();
    co_await popup->HideAsync();
}

Task<> ShowSupportPopupAsync(ModalMessageModel model) {
    while (true) {
        {
            const OwnedView<ModalMessageView> popup = OpenModalMessage(model);
            co_await popup->WaitUntilApproved();
        }
        OpenSupportForm();
    }
}

Task<> OpenErrorProgressPopupAsync() {
    return ShowSupportPopupAsync(
        {.headerText = "Critical error...",
         .description = "Progress data encountered an issue. Please contact support for assistance.",
         .buttonText = "Support"});
}

} // namespace vettle
