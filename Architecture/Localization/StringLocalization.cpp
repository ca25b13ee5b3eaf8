#include "Architecture/Localization/StringLocalization.h"

#include "Architecture/GameServices.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"

namespace vettle {

void StringLocalization::OnCreated() {
    Listen<&StringLocalization::UpdateText>(Services().localization.onLanguageChanged);
    UpdateText();
}

void StringLocalization::UpdateText() {
    const std::string text = Services().localization.GetTextByKey(_key);
    if (auto* const label = Owner().Find<Label>()) label->text = text;
    if (auto* const button = Owner().Find<Button>()) button->text = text;
}

} // namespace vettle
