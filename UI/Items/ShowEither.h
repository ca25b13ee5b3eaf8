#pragma once

#include "Platform/Engine/Scene/Node.h"

namespace vettle {

// Shows one of two nodes that share a place.
inline void ShowEither(Node& first, Node& second, bool isFirst) {
    first.SetActive(isFirst);
    second.SetActive(!isFirst);
}

} // namespace vettle
