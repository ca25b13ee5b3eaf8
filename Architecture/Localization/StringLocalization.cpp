#include "Architecture/Localization/StringLocalization.h"

#include "Architecture/GameServices.h"

namespace vettle {

void StringLocalization::OnCreated() {
    _languageChanged = Services().localization.onLanguageChanged.Listen<&StringLocalization::UpdateText>(*this);
    UpdateText();
}

void StringLocalization::UpdateText() { text = Services().localization.GetTextByKey(_key); }

} // namespace vettle
