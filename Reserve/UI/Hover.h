// Changes that last while a pointer rests on a node. They can be combined.
#pragma once

#include "Platform/Engine/Scene/Node.h"

namespace vettle {

class Image;

void ShowOnHover(Node& node, Node& shown, Node* hidden = nullptr); // `hidden` is visible the rest of the time
void ChangeSpriteOnHover(Image& image, std::string sprite);
void GrowOnHover(Node& node, float by = 0.3f);
void MoveOnHover(Node& node, Vector3 to, Duration length = Seconds(0.2)); // changes the anchored position

} // namespace vettle
