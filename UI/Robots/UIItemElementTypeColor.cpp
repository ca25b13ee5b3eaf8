#include "UI/Robots/UIItemElementTypeColor.h"

#include "Services/StaticData/CommonStaticData.h"

namespace vettle {

// Invisible if the table does not contain the element.
void UIItemElementTypeColor::UpdateColor(ElementType element) {
    const auto* const found = FindFirst(StaticData().colors->elementColors, &ElementColor::elementType, element);
    color = element == ElementType::None ? Color() : found ? found->color.ToColor() : Color(0, 0, 0, 0);
}

} // namespace vettle
