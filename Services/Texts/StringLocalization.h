#pragma once

#include "Platform/Engine/Scene/Node.h"
#include "Services/Texts/LocalizationService.h"

namespace vettle {

// Shows the text with this key on a label or button, and updates it when the player changes the language. A layout adds
// it:
//     "claimButton": {"key": "common_btn_claim"}
class StringLocalization : public Attachment {
public:
    StringLocalization(Node& node, LocalizationKey key) : Attachment(node), _key(std::move(key)) {}
    const LocalizationKey& GetLocalizationKey() const { return _key; }

private:
    void OnCreated() override;
    void UpdateText();

    const LocalizationKey _key;
};

} // namespace vettle
