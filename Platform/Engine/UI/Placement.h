// What a layout may say about any node: where it stands, how large it is, how its children are arranged.
#pragma once

#include "Platform/Engine/UI/LayoutFile.h"

namespace vettle {

class Node;

// False for a property that is none of these.
bool SetPlacement(Node& node, const LayoutProperty& property);
std::vector<std::string> PlacementProperties();

} // namespace vettle
