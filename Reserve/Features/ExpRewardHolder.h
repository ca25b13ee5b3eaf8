#pragma once

#include "Platform/Engine/UI/Label.h"
#include "Platform/Values/Format.h"

namespace vettle {

// The experience that a fight has brought: "+60".
class ExpRewardHolder : public View {
public:
    void SetExpAmount(int amount) { _expAmountText->text = Format(_expAmountFormat.Get(), amount); }

private:
    Part<Label> _expAmountText{this, "expAmountText"};
    Setting<std::string> _expAmountFormat{this, "expAmountFormat", "+{0}"};
};

} // namespace vettle
