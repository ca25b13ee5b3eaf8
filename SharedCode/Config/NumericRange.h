#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Format.h"

namespace vettle {

// A range that includes both ends. Parsing does not compare them; the validation of the configuration does.
template <class Number> struct NumericRange {
    Number min{};
    Number max{};

    NumericRange() = default;
    NumericRange(Number min, Number max) : min(min), max(max) {
        if (min > max)
            throw std::invalid_argument(Format("NumericRange: Min ({0}) cannot be greater than Max ({1})", min, max));
    }

    bool IsValid() const { return min <= max; }
    bool Contains(Number value) const { return value >= min && value <= max; }
    bool IsIntersects(const NumericRange& other) const { return min <= other.max && max >= other.min; }
    bool operator==(const NumericRange&) const = default;
    friend std::string ToText(const NumericRange& range) { return Format("{0}..{1}", range.min, range.max); }

    static void Describe(Record<NumericRange>& record);
};

} // namespace vettle
