#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"

namespace vettle {

// The address of an asset that the client loads: a picture, a window, or the data of a robot's part.
struct AssetKeyId {
    Text value;

    auto operator<=>(const AssetKeyId&) const = default;
    std::size_t Hash() const;
    static void Describe(Record<AssetKeyId>& record);
};

bool IsAbsentOrEmpty(const Owned<AssetKeyId>& key);

// Counts the characters at the start of the text that are valid in a key or another typed id. The first must be a
// letter or an underscore. Digits, slashes, backslashes, dots and hyphens are allowed after it.
std::size_t CountAssetKeyCharacters(std::string_view text);

// Checks an id that an operator has typed into a form. Returns an error message, or an empty text for a valid id.
std::string_view FindStringIdError(std::string_view text);

} // namespace vettle
