#pragma once

#include "Platform/Engine/Scene/Node.h"

namespace vettle {

// True if neither node covers a part of the other.
inline bool AreApart(const Node& a, const Node& b) {
    return Common(Around(a.ToWorld(), a.Rectangle()), Around(b.ToWorld(), b.Rectangle())).IsEmpty();
}

} // namespace vettle
