#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"

namespace vettle {

// The address of something that the client loads: a picture, a window, the data of a robot's part.
struct AssetKeyId {
    Text value;

    auto operator<=>(const AssetKeyId&) const = default;
    std::size_t Hash() const;
    static void Describe(Record<AssetKeyId>& record);
};

bool IsAbsentOrEmpty(const Owned<AssetKeyId>& key);

// How many characters at the start of the text may be a key, or any other id that people type: a letter or an
// underscore, then also digits, slashes of both kinds, dots and hyphens.
std::size_t LengthOfAssetKey(std::string_view text);

// For forms in which operators type ids. Empty if the text is one, otherwise what they are told.
std::string_view FaultOfStringId(std::string_view text);

} // namespace vettle
