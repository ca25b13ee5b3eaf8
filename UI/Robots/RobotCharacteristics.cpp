#include "UI/Robots/RobotCharacteristics.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/GameServices.h"
#include "Services/Robots/RobotService.h"
#include "Services/Robots/SquadService.h"
#include "Services/Session/BackendClient.h"
#include "Services/StaticData/CommonStaticData.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Config/GameConfig.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/League/DefenceSquad.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/Robots/RobotEnergyPreview.h"
#include "UI/Robots/UIModuleCardItem.h"
#include "UI/Tooltips/GameTooltips.h"
#include "UI/Tooltips/UITooltipManager.h"

namespace vettle {

static const Duration kCounting = Seconds(GameConfig::DurationAnim);

// Energy

static std::string Colored(int number, int before, bool isMoreBetter) {
    if (number == before) return std::to_string(number);
    const ColorStaticData& colors = *StaticData().colors;
    const bool isBetter = (number > before) == isMoreBetter;
    const Color color = (isBetter ? colors.positiveEnergyColor : colors.negativeEnergyColor).ToColor();
    const auto part = [](float value) { return static_cast<int>(std::lround(value * 255)); };
    return Format("<color=#{0:X2}{1:X2}{2:X2}>{3}</color>", part(color.r), part(color.g), part(color.b), number);
}

void UIItemRobotEnergy::UpdateEnergy(const RobotContainer& robot) {
    Show(std::to_string(robot.GetUsedEnergy()), std::to_string(robot.GetAvailableEnergy()), false);
}

void UIItemRobotEnergy::UpdateEnergy(const RobotContainer& robot, const ModuleContainer* installed,
                                     const ModuleContainer& preview) {
    const RobotEnergyPreview energy(robot, installed, &preview);
    const std::string used =
        energy.Exceeds() ? std::to_string(energy.used) : Colored(energy.used, robot.GetUsedEnergy(), false);
    Show(used, Colored(energy.available, robot.GetAvailableEnergy(), true), energy.Exceeds());
}

void UIItemRobotEnergy::Show(const std::string& used, const std::string& available, bool isExceeded) {
    _isExceeded = isExceeded;
    _robotEnergyText->text = used + "/" + available;
    _exceedsLimitMessage->SetActive(isExceeded);
}

// Power

void PowerLabel::Show(int power) {
    _counting.Kill();
    _coloring.Kill();
    color = Color();
    text = FormattedAmount(power);
}

void PowerLabel::CountTo(int power, int newPower) {
    CountTo(power, newPower, StaticData().colors->GetStatsDifferenceColor(newPower - power).ToColor());
}

void PowerLabel::CountTo(int power, int newPower, Color target) {
    Show(power);
    const auto show = [this](int now) { text = FormattedAmount(now); };
    _counting.Start(ChangeFrom(power, newPower, kCounting, show).Of(TargetOf(*this)));
    _coloring.Start(Move(*this, color, target, kCounting));
}

// Elements

int UiItemSingleElementBonusView::GetBonusLevel(int count) {
    const PowerConstants& constants = *Services().backend.Player().Config().powerConstants;
    return count >= constants.elementSetSix ? 2 : count >= constants.elementSetFour ? 1 : 0;
}

// Only a skeleton can be the sixth module of the same element.
int UiItemSingleElementBonusView::GetCountOfBestBonus() {
    const SharedGameConfig& config = Services().backend.Player().Config();
    const bool haveFramesElements = std::ranges::any_of(config.modulesConfig, [](const ModuleSharedData& module) {
        return module.type == ModuleType::Skeleton && module.element != ElementType::None;
    });
    return haveFramesElements ? config.powerConstants->elementSetSix : config.powerConstants->elementSetFour;
}

void UiItemSingleElementBonusView::OnCreated() {
    OnClick([this] { OpenHint(); });
}

void UiItemSingleElementBonusView::UpdateCount(ElementType element, int count) {
    _element = element;
    _count = count;
    SetActive(count > 0);
    _elementIcon->sprite = element == ElementType::Fire    ? "element_fire"
                           : element == ElementType::Water ? "element_water"
                                                           : "element_earth";
    const int slots = std::max(count, GetCountOfBestBonus());
    for (int i = 0; i < _progressSlots.Count(); ++i) {
        _progressSlots[i].SetActive(i < slots);
        _progressSlots[i].SetBox(i < count ? "fill" : "plainTile");
    }
    const int level = GetBonusLevel(count);
    _bonusText->SetActive(level > 0);
    const PowerConstants& constants = *Services().backend.Player().Config().powerConstants;
    const Fix64 factor = level == 2 ? constants.battleElementBonusM6 : constants.battleElementBonusM4;
    _bonusText->text = "+" + Translate("common_percentage", ((factor - 1) * 100).RoundToInt());
}

void UiItemSingleElementBonusView::UpdateCountWithAnimation(ElementType element, int count, int previousCount) {
    UpdateCount(element, count);
    const int level = GetBonusLevel(count), before = GetBonusLevel(previousCount);
    if (level == before || (before == 2 && level == 0)) return;
    scale = Vector3(1.4f, 1.4f, 1);
    _popping.Start(ScaleTo(*this, 1, Seconds(0.6)));
}

void UiItemSingleElementBonusView::OpenHint() {
    const auto* const element = StaticData().elements->Find(_element);
    if (!element) return;
    GivePressFeedback(GameSound::ClickTab);
    RobotElementsPayload payload{{.anchorPosition = TooltipAnchorPosition::MiddleTop}};
    payload.elementBonusTitle = Translate(element->elementBonusTitle);
    payload.elementCount = _count;
    Services().tooltips.ShowTooltipForRect<RobotElementsTooltip>(*this, payload);
}

// The panel

void UIItemRobotBaseCharacteristics::OnCreated() {
    _powerHint->OnClick([this] {
        const auto robot = Services().robots.GetRobotContainerById(_robotId);
        if (!robot) return;
        GivePressFeedback(GameSound::ClickTab);
        const TooltipPayload text{.name = Translate("feature_builder_hint_robot_power"),
                                  .description = Translate("feature_item_info_popup_robot_build_hint_description"),
                                  .anchorPosition = TooltipAnchorPosition::MiddleTop};
        Services().tooltips.ShowTooltipForRect<UIPowerSynergyTooltip>(*_powerHint,
                                                                      RobotPowerSynergyTooltipPayload(text, *robot));
    });
    _energyHint->OnClick([this] {
        GivePressFeedback(GameSound::ClickTab);
        Services().tooltips.ShowTooltipForRect<PreloadedUITooltip>(
            *_energyHint, {.name = Translate("feature_builder_hint_robot_energy"),
                           .description = Translate("feature_builder_hint_robot_energy_info"),
                           .anchorPosition = TooltipAnchorPosition::MiddleTop});
    });
    _defenceIcon->OnClick([this] {
        GivePressFeedback(GameSound::ClickTab);
        Services().tooltips.ShowTooltipForRect<PreloadedUITooltip>(
            *_defenceIcon, {.name = Translate("feature_robot_hint_in_defence_title"),
                            .description = Translate("feature_robot_hint_in_defence_description"),
                            .anchorPosition = TooltipAnchorPosition::MiddleTop});
    });
}

void UIItemRobotBaseCharacteristics::UpdateCharacteristics(const RobotContainer& robot) {
    _robotId = robot.Id();
    _nameText->text = robot.Data().name.String();
    _defenceIcon->SetActive(GetDefenceSquadRobots(Services().backend.Player()).Contains(robot.Id()));
    _power = robot.GetTotalPower();
    _powerText->Show(_power);
    _itemRobotEnergy->UpdateEnergy(robot);
    ShowAbilities(robot);
}

// In the order of the modules that give the abilities, the skeleton first.
void UIItemRobotBaseCharacteristics::ShowAbilities(const RobotContainer& robot) {
    constexpr std::array kOrder{ModuleType::Skeleton,  ModuleType::Head,  ModuleType::LeftHand,
                                ModuleType::RightHand, ModuleType::Torso, ModuleType::Legs};
    auto abilities = robot.GetSkills();
    std::ranges::stable_sort(abilities, {}, [&](const auto& ability) {
        const auto module = robot.GetAbilityModule(*ability);
        return std::ranges::find(kOrder, module ? module->Type() : ModuleType::Skeleton) - kOrder.begin();
    });
    for (UIAbilityItem* const item : _abilities->FindAllBelow<UIAbilityItem>()) item->DestroyAtOnce();
    for (const auto& ability : abilities) _ability.Instantiate(*_abilities).Initialize(ability);
}

void UIItemRobotBaseCharacteristics::UpdateCharacteristicsWithoutPreview(const RobotContainer& robot) {
    UpdateCharacteristics(robot);
    const RobotElements elements = robot.CountRobotElements();
    for (int i = 0; i < _elements.Count(); ++i)
        _elements[i].UpdateCount(static_cast<ElementType>(i + 1), elements.counts.at(static_cast<std::size_t>(i) + 1));
    const float whole = _values->PreferredSize(1e6f).x; // a robot with all elements may need more room than there is
    const float fitting = std::min(1.0f, _values->Size().x / std::max(1.0f, whole));
    _values->scale = Vector3(fitting, fitting, 1);
}

void UIItemRobotBaseCharacteristics::UpdateCharacteristicsWithModulePreview(
    const RobotContainer& robot, const std::shared_ptr<const ModuleContainer>& module) {
    UpdateCharacteristics(robot);
    const auto installed = robot.GetInstalledModuleContainerByType(module->Type());
    if (!installed || installed->TemplateId() != module->TemplateId())
        _powerText->CountTo(_power, PreviewWithModule(robot, module)->GetTotalPower());
    _itemRobotEnergy->UpdateEnergy(robot, installed.get(), *module);
}

} // namespace vettle
