#pragma once

#include "Platform/Engine/UI/Image.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

// An image in the colour of an element; white for `None`.
class UIItemElementTypeColor : public Image {
public:
    void UpdateColor(ElementType element);
};

} // namespace vettle
