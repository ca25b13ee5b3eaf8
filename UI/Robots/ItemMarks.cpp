#include "UI/Robots/ItemMarks.h"

#include "Services/GameServices.h"
#include "Services/Robots/ModuleContainer.h"
#include "Services/Robots/ModuleService.h"
#include "Services/StaticData/CommonStaticData.h"
#include "Services/StaticData/ModuleData.h"
#include "UI/Controls/Translate.h"

namespace vettle {

std::string GetNameOf(const ModuleContainer& module) {
    return module.staticData ? Translate(module.staticData->nameLocalizationKey) : std::string();
}

void BlueprintsCount::Show(const ModuleContainer& module) {
    text = Format("<sprite name=floor-plan edge> {0}", Services().modules.GetBlueprintsCount(module.TemplateId()));
}

void UIItemElementTypeSprite::UpdateElementSprite(ElementType element) {
    SetActive(element != ElementType::None);
    if (element == ElementType::Fire) sprite = "element_fire";
    if (element == ElementType::Water) sprite = "element_water";
    if (element == ElementType::Earth) sprite = "element_earth";
}

void UIItemEnergy::UpdateEnergy(int energy) {
    const EnergySpritesStaticData& sprites = *StaticData().energySprites;
    _icon->sprite = (energy > 0 ? sprites.positiveEnergy : sprites.negativeEnergy).String();
    _energyNumberText->text = std::to_string(std::abs(energy));
}

} // namespace vettle
