#pragma once

#include "Platform/Engine/Scene/Node.h"

namespace vettle {

// Of two looks that share a place, one is seen.
inline void ShowEither(Node& first, Node& second, bool isFirst) {
    first.SetActive(isFirst);
    second.SetActive(!isFirst);
}

} // namespace vettle
