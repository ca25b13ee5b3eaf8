#pragma once

#include "Platform/Engine/UI/Label.h"

namespace vettle {

// A text with links that open in the browser: `Read our <link=https://...>privacy policy</link>`.
class PrivacyPolicyHyperlinkHandler : public Label {
public:
    PrivacyPolicyHyperlinkHandler();
};

} // namespace vettle
