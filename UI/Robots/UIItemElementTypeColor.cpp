#include "UI/Robots/UIItemElementTypeColor.h"

#include "Services/GameServices.h"
#include "Services/StaticData/CommonStaticData.h"

namespace vettle {

// An element that the table lacks is not seen.
void UIItemElementTypeColor::UpdateColor(ElementType element) {
    const auto* const found = FindFirst(StaticData().colors->elementColors, &ElementColor::elementType, element);
    color = element == ElementType::None ? Color() : found ? found->color.ToColor() : Color(0, 0, 0, 0);
}

} // namespace vettle
