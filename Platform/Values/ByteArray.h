#pragma once

#include "Platform/Values/Text.h"

namespace vettle {

// Raw bytes whose meaning only the caller knows. They may be null.
struct ByteArray {
    Text bytes; // need not be UTF-8

    bool IsNull() const { return bytes.IsNull(); }
    std::string_view View() const { return bytes; }
    bool operator==(const ByteArray&) const = default;
};

std::string ToText(const ByteArray& array); // hexadecimal
std::optional<ByteArray> ParseByteArray(std::string_view text);

} // namespace vettle
