#pragma once

#include "Architecture/Localization/LocalizationService.h"
#include "Platform/Engine/UI/Label.h"

namespace vettle {

// A label that shows the text of its key in whatever language the player chooses. The layout says the key:
//     "title": {"key": "common_btn_continue"}
class StringLocalization : public Label {
public:
    const LocalizationKey& GetLocalizationKey() const { return _key; }
    void OnCreated() override;

private:
    void UpdateText();

    Setting<LocalizationKey> _key{this, "key"};
};

} // namespace vettle
