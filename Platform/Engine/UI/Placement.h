// The layout properties that all nodes have: position, size and the arrangement of their children.
#pragma once

#include "Platform/Engine/UI/LayoutFile.h"

namespace vettle {

class Node;

// Returns false if the property is not one of these.
bool SetPlacement(Node& node, const LayoutProperty& property);
std::vector<std::string> PlacementProperties();

} // namespace vettle
