#pragma once

#include "Platform/Records/RecordFwd.h"

namespace vettle {

// Both ends belong to it. Cells are read without comparing them; the validation of the configuration does that.
template <class Number> struct NumericRange {
    Number min{};
    Number max{};

    bool Contains(Number value) const { return value >= min && value <= max; }
    static void Describe(Record<NumericRange>& record);
};

} // namespace vettle
