#pragma once

#include "Platform/Values/Hash.h"

namespace vettle {

// Identifies something that lives on the server, like a player. `kind` tells which sort of thing it is.
struct EntityId {
    std::uint64_t value = 0;
    std::uint16_t kind = 0;

    bool IsNone() const { return value == 0 && kind == 0; }
    std::size_t Hash() const { return HashOf(value, kind); }
    auto operator<=>(const EntityId&) const = default;
};

} // namespace vettle
