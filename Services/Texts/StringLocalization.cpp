#include "Services/Texts/StringLocalization.h"

#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "Services/GameServices.h"

namespace vettle {

void StringLocalization::OnCreated() {
    LocalizationService& localization = Services().localization;
    Listen<&StringLocalization::UpdateText>(localization.onInitialLanguageSet);
    Listen<&StringLocalization::UpdateText>(localization.onLanguageChanged);
    if (localization.ActiveLanguage()) UpdateText();
}

void StringLocalization::UpdateText() {
    const std::string text = Services().localization.GetTextByKey(_key);
    if (auto* const label = Owner().Find<Label>()) label->text = text;
    if (auto* const button = Owner().Find<Button>()) button->text = text;
}

} // namespace vettle
