#include "Architecture/Localization/StringLocalization.h"

#include "Architecture/GameServices.h"

namespace vettle {

void StringLocalization::OnCreated() {
    Listen<&StringLocalization::UpdateText>(Services().localization.onLanguageChanged);
    UpdateText();
}

void StringLocalization::UpdateText() { text = Services().localization.GetTextByKey(_key); }

} // namespace vettle
