#include "Reserve/UI/ParameterUI.h"

namespace vettle {

void ParameterUI::SetValue(int value, bool isAnimated) {
    if (isAnimated)
        _value->AnimateText(value, Seconds(1));
    else if (value < 1)
        _value->ShowAtOnce(" -");
    else
        _value->ShowAtOnce(value);
}

} // namespace vettle
