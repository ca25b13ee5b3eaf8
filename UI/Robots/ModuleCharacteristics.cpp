#include "UI/Robots/ModuleCharacteristics.h"

#include "Services/Events/ProgressionEventHub.h"
#include "Services/GameServices.h"
#include "Services/Robots/AbilityService.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotService.h"
#include "Services/StaticData/CommonStaticData.h"
#include "Services/Texts/Amounts.h"
#include "Services/Texts/NameKeys.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Modules/InventoryMessages.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/Robots/UIModuleCardItem.h"
#include "UI/Tooltips/GameTooltips.h"
#include "UI/Tooltips/UITooltipManager.h"

namespace vettle {

void UIItemCharacteristicIconValue::OnCreated() {
    OnClick([this] {
        GivePressFeedback(GameSound::ClickTab);
        Services().tooltips.ShowTooltipForRect<PreloadedUITooltip>(
            *this, {.name = Translate(_fullName),
                    .description = Translate(_description),
                    .anchorPosition = TooltipAnchorPosition::MiddleRight});
    });
}

void UIItemCharacteristicIconValue::Initialize(const CharacteristicsIconName& data, int value, int bonusValue) {
    _fullName = data.fullName;
    _description = data.description;
    _icon->sprite = data.icon.String();
    _value->text = FormattedAmount(value);
    _value->color = Color();
    _bonusValue->text = bonusValue ? FormattedChange(bonusValue) : "";
    _bonusValue->color = StaticData().colors->GetStatsDifferenceColor(bonusValue).ToColor();
}

void UIItemModuleCharacteristics::OnCreated() {
    SetActive(false); // hidden until it shows a module
    Listen<BlueprintUpdateMessage>(Services().hub, [this] {
        if (_module) _blueprintsCounterText->Show(*_module); // bought in the shop, which may cover this panel
    });
    _levelHint->OnClick([this] {
        const int limit = Services().modules.GetModuleLevelLimit(*_module) + 1;
        ShowHint(*_levelHint, "feature_builder_mod_lvl_hint_title",
                 Translate("feature_builder_mod_lvl_hint_desc", limit));
    });
    _energyHint->OnClick([this] {
        ShowHint(*_energyHint, "feature_builder_hint_module_energy",
                 Translate("feature_builder_hint_robot_energy_info"));
    });
    _powerHint->OnClick([this] { ShowPowerHint(); });
    _elementHint->OnClick([this] {
        const auto* const element = StaticData().elements->Find(_module->SharedData().element);
        if (element)
            ShowHint(*_elementHint, element->elementTitle.String().c_str(),
                     Translate("feature_module_hint_matching_elements"));
    });
}

std::shared_ptr<RobotContainer> UIItemModuleCharacteristics::FindWearer() const {
    if (!showsPowerOnRobot) return nullptr;
    return wearer ? wearer : Services().robots.GetCurrentRobotContainer();
}

void UIItemModuleCharacteristics::ShowPowerHint() const {
    const auto robot = FindWearer();
    if (!robot)
        return ShowHint(*_powerHint, "feature_builder_hint_modul_power",
                        Translate("feature_modul_menu_hint_txt_module_power"));
    GivePressFeedback(GameSound::ClickTab);
    const TooltipPayload text{.name = Translate("feature_builder_hint_modul_power"),
                              .description = Translate("feature_builder_hint_modul_power_info"),
                              .anchorPosition = TooltipAnchorPosition::MiddleRight};
    ModulePowerSynergyTooltipPayload parts(text, _module, *robot);
    const auto whole = static_cast<float>(GetPowerOn(*robot, _module)); // the value that the panel shows
    parts.teamElementBonusPower = robot->isInSquad ? std::max(0.0f, whole - parts.modulePower) : 0;
    parts.modulePower = whole - parts.teamElementBonusPower;
    Services().tooltips.ShowTooltipForRect<UIPowerSynergyTooltip>(*_powerHint, parts);
}

void UIItemModuleCharacteristics::ShowHint(Node& anchor, const char* title, std::string description) const {
    GivePressFeedback(GameSound::ClickTab);
    Services().tooltips.ShowTooltipForRect<PreloadedUITooltip>(anchor,
                                                               {.name = Translate(title),
                                                                .description = std::move(description),
                                                                .anchorPosition = TooltipAnchorPosition::MiddleRight});
}

static bool HasNextLevel(const ModuleContainer& module, ModuleGains gains) {
    return gains == ModuleGains::NextLevel && Services().modules.GetModuleLevelLimit(module) > module.GetLevelIndex();
}

void UIItemModuleCharacteristics::UpdateCharacteristics(const Module& module, ModuleGains gains) {
    _module = module;
    SetActive(true);
    const ModuleSharedData& shared = module->SharedData();
    const auto* const rarity = StaticData().rarities->Find(shared.rarity);
    if (rarity) _rarityBackground->color = rarity->rarityBaseColor.ToColor();
    _rarityText->text = Translate(GetRarityLocalizedKey(shared.rarity));
    _itemName->text = GetNameOf(*module);
    if (_moduleImage) {
        _moduleImage->UpdateSkins(*module);
        _moduleImage->breathes = false;
    }
    if (_gainsLegend)
        _gainsLegend->text = gains == ModuleGains::OnRobot  ? Translate("module_text_gains_on_robot")
                             : HasNextLevel(*module, gains) ? Translate("module_text_gains_next_level")
                                                            : "";
    _rankHandler->Initialize(module->GetRank());
    _blueprintsCounterText->Show(*module);
    _levelText->text = Translate("common_lvl_value", module->GetUILevelIndex());
    ShowPower(gains);
    _itemEnergy->UpdateEnergy(module->GetTotalEnergy());
    _elementHint->SetActive(shared.element != ElementType::None);
    _itemElement->UpdateElementSprite(shared.element);
    ShowStats(*module, gains);
    const AbilityConfig* const ability = shared.initialAbility.Get();
    _ability->SetActive(ability != nullptr);
    _abilityHint->SetActive(ability != nullptr);
    if (ability)
        _ability->Initialize(Services().abilities.GetAbilityContainerById(ability->abilityId, module->GetRank()));
}

void UIItemModuleCharacteristics::ShowPower(ModuleGains gains) {
    const auto robot = FindWearer();
    const auto powerWith = [&](const LevelOverrides& overrides) {
        return robot ? GetPowerOn(*robot, _module, overrides) : _module->GetTotalPower(overrides);
    };
    const int power = powerWith({});
    _powerText->text = FormattedAmount(power);
    if (_powerContext)
        _powerContext->text = gain > 0
                                  ? Translate("module_text_gain_for_robot", FormattedAmount(gain), wearer->Data().name)
                              : !robot          ? Translate("module_text_power_alone")
                              : IsBesideRobot() ? ""
                                                : Translate("module_text_power_for_robot", robot->Data().name);
    const auto worn =
        gains == ModuleGains::OnRobot && robot ? robot->GetInstalledModuleContainerByType(_module->Type()) : nullptr;
    const auto show = [&](int change) { return StaticData().colors->GetStatsDifferenceColor(change).ToColor(); };
    _powerText->color = show(worn ? power - worn->GetTotalPower(*robot) : 0);
    _itemEnergy->UpdateEnergyTextColor(show(worn ? _module->GetTotalEnergy() - worn->GetTotalEnergy() : 0));
    int gained = 0;
    if (HasNextLevel(*_module, gains))
        gained = powerWith({{{_module->TemplateId(), ModuleDataOverride{.levelOverrideDiff = 1}}}}) - power;
    _nextLevelPowerText->SetActive(gained > 0);
    _nextLevelPowerText->text = FormattedChange(gained);
}

// The change of the robot's characteristics if it wears the module.
static CharacteristicsData DifferenceOnRobot(const std::shared_ptr<const ModuleContainer>& module) {
    const auto robot = Services().robots.GetCurrentRobotContainer();
    if (!robot) return {};
    return PreviewWithModule(*robot, module)->GetCharacteristics() - robot->GetCharacteristics();
}

void UIItemModuleCharacteristics::ShowStats(const ModuleContainer& module, ModuleGains gains) {
    const CharacteristicsData now = module.GetCharacteristics();
    const bool isLast = Services().modules.GetModuleLevelLimit(module) <= module.GetLevelIndex();
    CharacteristicsData difference;
    if (gains == ModuleGains::OnRobot) difference = DifferenceOnRobot(_module);
    if (gains == ModuleGains::NextLevel && !isLast) difference = module.GetCharacteristics(1) - now;
    std::vector<NamedCharacteristic> shown = now.GetPositiveCharacteristics();
    if (module.Type() == ModuleType::Skeleton)
        shown = {
            {"attack", now.attack}, {"health", now.health}, {"initiative", now.initiative}, {"defense", now.defense}};
    if (gains == ModuleGains::OnRobot) {
        // Then come the characteristics that the robot only loses. If there are too many, the smallest losses are left
        // out.
        for (const NamedCharacteristic& lost : (CharacteristicsData() - difference).GetPositiveCharacteristics())
            if (!HasItem(shown, lost.name, &NamedCharacteristic::name))
                shown.push_back({lost.name, 0}); // less important than what the module gives
        const auto importance = [&](const NamedCharacteristic& each) {
            return std::pair(each.value, -difference.GetValueByName(each.name));
        };
        while (std::ssize(shown) > _characteristics.Count())
            shown.erase(std::ranges::min_element(shown, {}, importance));
    }
    for (int i = 0; i < _characteristics.Count(); ++i) {
        const bool isThere = i < std::ssize(shown);
        _characteristics[i].SetActive(isThere);
        if (!isThere) continue;
        const std::string_view name = shown[static_cast<std::size_t>(i)].name;
        _characteristics[i].Initialize(StaticData().characteristics->GetItem(Text(name)), now.GetValueByName(name),
                                       difference.GetValueByName(name));
    }
}

} // namespace vettle
