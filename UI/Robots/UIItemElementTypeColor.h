#pragma once

#include "Platform/Engine/UI/Image.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

// An image in the colour of an element; white without one.
class UIItemElementTypeColor : public Image {
public:
    void UpdateColor(ElementType element);
};

} // namespace vettle
