// What changes while a pointer rests on a node. Each adds to what the node does already.
#pragma once

#include "Platform/Engine/Scene/Node.h"

namespace vettle {

class Image;

void ShowOnHover(Node& node, Node& shown, Node* hidden = nullptr); // in place of the other
void ChangeSpriteOnHover(Image& image, std::string sprite);
void GrowOnHover(Node& node, float by = 0.3f);
void MoveOnHover(Node& node, Vector3 to, Duration length = Seconds(0.2)); // its anchored position

} // namespace vettle
