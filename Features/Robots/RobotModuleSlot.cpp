#include "Features/Robots/RobotModuleSlot.h"

#include "Platform/Engine/Scene/Stage.h"
#include "Services/Assets/IAssetResourceContainer.h"
#include "Services/GameServices.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/ModulesResourceProvider.h"
#include "Services/Robots/RobotService.h"
#include "Services/StaticData/CommonStaticData.h"
#include "Services/Texts/Amounts.h"
#include "Services/Texts/NameKeys.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/Robots/RobotNotifications.h"
#include "UI/Tooltips/UITooltipManager.h"

namespace vettle {

void RobotModuleSlot::OnCreated() {
    _moduleImage->fits = true;
    _moduleImage->breathes = false;
    SetSelectionState(false);
}

void RobotModuleSlot::UpdateSlot(ModuleType type, const Module& module) {
    _slotType = type;
    _module = module;
    const bool isAttached = !module->IsDefault();
    const bool canBeFilled = !Services().modules.GetObtainedModuleContainersByType(type).empty();
    _currentState = isAttached    ? ModuleSlotState::Attached
                    : canBeFilled ? ModuleSlotState::Empty
                                  : ModuleSlotState::EmptyNotAvailable;
    for (Node* const part :
         std::initializer_list<Node*>{&*_moduleImage, &*_levelText, &*_powerText, &*_itemEnergy, &*_rankHandler})
        part->SetActive(isAttached);
    _typeIcon->SetActive(!isAttached);
    _plus->SetActive(_currentState == ModuleSlotState::Empty);
    isAttached ? ShowModule() : ShowEmpty();
    _redDot->ShowWhile([this] {
        const auto robot = Services().robots.GetCurrentRobotContainer();
        return robot && IsNotificationNeededForModule(*robot, *_module);
    });
}

void RobotModuleSlot::ShowModule() {
    const ModuleSharedData& shared = _module->SharedData();
    const auto* const rarity = StaticData().rarities->Find(shared.rarity);
    _ground->color = rarity ? rarity->rarityBaseColor.ToColor() : Color();
    _moduleImage->UpdateSkins(*_module);
    _element->UpdateElementSprite(shared.element);
    _levelText->text = std::to_string(_module->GetUILevelIndex());
    const auto robot = Services().robots.GetCurrentRobotContainer();
    _powerText->text = FormattedAmount(robot ? _module->GetTotalPower(*robot) : _module->GetTotalPower());
    _itemEnergy->UpdateEnergy(_module->GetTotalEnergy());
    _rankHandler->Initialize(_module->GetRank());
}

void RobotModuleSlot::ShowEmpty() {
    _ground->color = Stage::Current().look.GetColor("plate");
    _element->UpdateElementSprite(ElementType::None);
    const auto* const resources = Services().resourceContainer.GetResourceProvider<ModulesResourceProvider>();
    const ModuleTypeIcon* const icon = resources->moduleTypeIcons->GetSpriteByType(_slotType);
    _typeIcon->sprite = icon ? icon->unpaintedSprite.String() : "";
}

void RobotModuleSlot::OnPressed() {
    GivePressFeedback(GameSound::ClickTab);
    Button::OnPressed();
    if (_currentState != ModuleSlotState::EmptyNotAvailable) return;
    Services().tooltips.ShowTooltipForRect<PreloadedUITooltip>(
        *this, {.name = Translate(GetModuleTypeLocalizedKey(_slotType)),
                .description = Translate("feature_builder_hint_no_modules"),
                .anchorPosition = TooltipAnchorPosition::MiddleLeft});
}

} // namespace vettle
