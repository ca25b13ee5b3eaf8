#include "Features/Robots/ModuleSection.h"

#include "Features/Robots/Modules/HandleActionOutcome.h"
#include "Features/Robots/Modules/ModuleRankUpRewardPopup.h"
#include "Features/Robots/RobotBirthPopup.h"
#include "Services/GameServices.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Robots/SquadService.h"
#include "Services/Session/GameConfigStateHandler.h"
#include "Services/Texts/NameKeys.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "UI/Controls/DeliberateTaps.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Robots/RobotNotifications.h"
#include "UI/Windows/UIService.h"

namespace vettle {
namespace {

using enum RobotWindowLayerType;

struct LayerLook {
    const char* titleKey = "feature_builder_title_robot_info";
    RobotHandler::Parts parts = {};
    bool moduleList = false;
    bool currencies = false; // false: the list of modules needs the space
};

LayerLook LookOf(RobotWindowLayerType layer) {
    constexpr RobotHandler::Parts kRobot{.robotInfo = true, .slots = true};
    switch (layer) {
    case CreateRobot: return {.titleKey = "feature_robot_menu_create_robot", .moduleList = true};
    case SelectModules:
        return {.titleKey = "feature_builder_label_title_select_skeleton", .parts = kRobot, .moduleList = true};
    case RobotModules: return {.parts = {.robotInfo = true, .slots = true, .moduleInfo = true}, .currencies = true};
    case Robot: return {.parts = kRobot, .currencies = true};
    case SquadRobot: return {.parts = kRobot};
    case Artifacts: break;
    }
    return {};
}

bool CanSquadHeal() {
    const auto heals = [](const auto& ability) { return ability->Config().skillType == SkillType::Heal; };
    return std::ranges::any_of(Services().robots.GetRobotContainersInOriginalOrder(), [&](const auto& robot) {
        return robot->isInSquad && std::ranges::any_of(robot->GetSkills(), heals);
    });
}

} // namespace

void ModuleSection::OnCreated() {
    RobotWindowSection::OnCreated();
    _changeAnimation->SetActive(false);
    IgnoreAccidentalTaps(*_bestModulesButton);
    _bestModulesButton->OnClick([this] {
        GivePressFeedback(GameSound::ClickTab);
        _moduleHandler->StartAutoEquipAsync();
    });
}

void ModuleSection::OnInitialized(const RobotWindowParameter& parameter) {
    _layer = parameter.layerType;
    _isSquad = parameter.isSquadActive;
    _sorting = parameter.robotSortingMode;
    SetAutoSelectType(parameter.autoSelectModuleType);
    _moduleHandler->Initialize(Stage().robot, *_notifications);
    _tabButton->Dot().ShowWhileCurrentRobot(&IsNotificationNeededForRobot);

    using Self = ModuleSection;
    Listen<&Self::OnModuleChanged>(_moduleHandler->onModuleChanged);
    Listen<&Self::OnModuleSelected>(_moduleHandler->onModuleSelected);
    Listen<&Self::OnAutoEquipFinished>(_moduleHandler->onAutoEquipFinished);
    Listen(_moduleHandler->onRobotDisassembled, [this] { onReturnToSquad.Raise(); });
    Listen<&Self::OnChangeModule>(Stage().handler.onChangeModule);
    Listen<&Self::OnPreviewModule>(Stage().handler.onPreviewModule);
    Listen(Stage().handler.onChangeRobot, [this] {
        _changeAnimation->SetActive(false); // the animation and the messages belong to the previous robot
        _notifications->HideAboutRobot();
        if (!IsSelected()) return;
        SetAutoSelectType(ModuleType::None);
        ShowLayer(_layer == SquadRobot ? SquadRobot : Robot); // keeps the balances
    });
    Listen(Services().modules.onModuleRankUp,
           [](const Module& module) { Services().popups.EnqueueLast<ModuleRankUpRewardPopup>({module}); });
    Listen(Services().gameConfigState.onGameConfigWasChanged, [] {
        if (!Services().tutorial.IsTutorialActive()) Services().ui.CloseAllWindowsWithExceptions();
    });
}

void ModuleSection::OnSelectionChanged(bool isActivated) {
    _canSquadHeal = CanSquadHeal();
    if (isActivated) return ShowLayer(_layer);
    _layer = RobotLayer();
    SetAutoSelectType(ModuleType::None);
    _moduleHandler->Dispose();
    _notifications->HideAboutRobot(); // they would cover the next section
    Stage().handler.SetRoomReserved(false);
    Stage().handler.DeselectAllSlots();
    Stage().robot.ClearHighlight();
    if (const auto robot = Services().robots.GetCurrentRobotContainer()) Stage().robot.UpdateSkins(*robot);
}

// The animation covers the hint.
void ModuleSection::OnUpdate() { _hint->group.alpha = _changeAnimation->IsActiveSelf() ? 0.0f : 1.0f; }

const Node& ModuleSection::RobotPlace() const {
    return LookOf(_layer).moduleList ? static_cast<const Node&>(*_selectPlace) : *_robotPlace;
}
ModuleType ModuleSection::GetZoomedModule() const {
    return _layer == RobotModules ? _autoSelectType : ModuleType::None;
}

// If the window was opened for the squad, the player returns to the squad's robots.
RobotWindowLayerType ModuleSection::RobotLayer() const { return _isSquad ? SquadRobot : Robot; }

void ModuleSection::SetAutoSelectType(ModuleType type) {
    _autoSelectType = type;
    const auto robot = Services().robots.GetCurrentRobotContainer();
    const bool hasModule = robot && robot->GetModuleOrSkeleton(type);
    if (type == ModuleType::None || type == ModuleType::Skeleton || hasModule) _lastSelectedType = type;
}

void ModuleSection::ShowLayer(RobotWindowLayerType layer) {
    _layer = layer;
    const LayerLook look = LookOf(layer);
    RobotHandler& handler = Stage().handler;
    const bool isAtRest = look.parts.slots && !look.parts.moduleInfo && !look.moduleList;
    handler.ShowParts(look.parts);
    handler.AllowSwitching(look.parts.slots && !look.moduleList);
    handler.SetRoomReserved(look.moduleList);
    handler.UpdateCurrencyBar(look.currencies);
    _moduleHandler->SetActive(look.moduleList);
    if (!look.moduleList) _moduleHandler->Dispose();
    _bestModulesButton->SetActive(isAtRest);
    _hint->SetActive(isAtRest);
    _title->text = Translate(look.titleKey);

    Stage().robot.SetActive(layer != CreateRobot);
    if (layer == CreateRobot) _moduleHandler->ExecuteAsync(ModuleType::Skeleton, ModuleSlotState::Empty, true);
    if (layer == RobotModules) {
        if (const auto robot = Services().robots.GetCurrentRobotContainer()) Stage().robot.UpdateSkins(*robot);
        _autoSelectType == ModuleType::Skeleton ? Stage().robot.ClearHighlight()
                                                : Stage().robot.HighlightModule(_autoSelectType, 0.45f);
        handler.UpdateSelectedSlot(_autoSelectType, true);
    }
    if (layer == Robot || layer == SquadRobot) ShowRobot();
    PlaceRobot(Seconds(0.25));
}

void ModuleSection::ShowWholeRobot() {
    SetAutoSelectType(ModuleType::None);
    ShowLayer(RobotLayer());
}

void ModuleSection::ShowRobot() {
    const ModuleType selected = std::exchange(_autoSelectType, ModuleType::None);
    Stage().robot.ClearHighlight();
    Stage().handler.Execute(Services().robots.GetCurrentRobotContainer(), _isSquad, selected, _sorting);
}

// Events of the slots

void ModuleSection::OnChangeModule(ModuleType type, ModuleSlotState state) {
    if (_layer == SelectModules && _autoSelectType == type) return; // the list for this slot is already open
    _autoSelectType = type;
    ShowLayer(SelectModules);
    Stage().handler.MarkSlot(type);
    _moduleHandler->ExecuteAsync(type, state, false);
}

void ModuleSection::OnPreviewModule(ModuleType type) {
    if (_layer == SelectModules) return OnChangeModule(type, ModuleSlotState::Attached);
    constexpr Duration kDoubleTap = Seconds(0.5);
    const Duration now = RealNow();
    const bool isChosen = _layer == RobotModules && _autoSelectType == type && !Services().tutorial.IsTutorialActive();
    if (isChosen && now - _chosenAt > kDoubleTap)
        return ShowWholeRobot(); // a second tap deselects the module, a double tap does not
    _chosenAt = now;
    SetAutoSelectType(type);
    ShowLayer(RobotModules);
}

// Events of the module list

void ModuleSection::OnModuleSelected(const Module& module) {
    SetAutoSelectType(module->Type());
    Stage().robot.SetActive(true);
    if (_layer == CreateRobot) return;
    PlaceRobot(Seconds(0.25));
    Stage().handler.ShowPreview(module);
    if (module->Type() != ModuleType::Skeleton)
        _title->text =
            Translate("feature_builder_btn_title_modul", Translate(GetModuleTypeLocalizedKey(module->Type())));
}

void ModuleSection::OnModuleChanged(const Module& now, const Module& before, ModuleChangedType type) {
    if (type == ModuleChangedType::CreateRobot) return OnRobotCreated();
    const int power =
        type == ModuleChangedType::Unequip ? GetPowerChangeByRemoving(before) : _moduleHandler->DifferencePower();
    // After equipping a module, the player sees that module.
    SetAutoSelectType(type == ModuleChangedType::Equip && now ? now->Type() : ModuleType::None);
    ShowLayer(RobotLayer());
    const auto robot = Services().robots.GetCurrentRobotContainer();
    if (!robot || type == ModuleChangedType::Skeleton) return;
    const auto elementOf = [](const Module& module) {
        return module ? module->SharedData().element : ElementType::None;
    };
    _changeAnimation->Show(*robot, power, type == ModuleChangedType::Equip, elementOf(now), elementOf(before));
    NotifyIfHealingLost();
}

// The change of the robot's power without the module; usually negative.
int ModuleSection::GetPowerChangeByRemoving(const Module& removed) {
    const auto robot = Services().robots.GetCurrentRobotContainer();
    return robot && removed ? robot->GetTotalPower() - PreviewWithModule(*robot, removed)->GetTotalPower() : 0;
}

void ModuleSection::OnRobotCreated() {
    SquadService& squads = Services().squads;
    const int squad = SquadService::GetActiveSquadIndex();
    if (const auto slot = squads.TryGetFirstFreeSlotIndex(squad))
        HandleActionOutcome(squads.AddRobotToSquad(Services().robots.GetCurrentRobotId(), squad, *slot));
    Services().popups.EnqueueFirst<RobotBirthPopup>({Services().robots.GetCurrentRobotContainer()});
    onRedirectToSection.Raise(SectionType::RobotSection);
}

void ModuleSection::OnAutoEquipFinished(RobotAutoEquipStatus status, int power, ElementType before, ElementType after) {
    if (status == RobotAutoEquipStatus::NotImproved) _notifications->ShowBestModulesInstalledNotification();
    if (status == RobotAutoEquipStatus::NoCandidates) _notifications->ShowNoModulesToInstallNotification();
    if (status != RobotAutoEquipStatus::Applied) return;
    ShowWholeRobot();
    if (const auto robot = Services().robots.GetCurrentRobotContainer())
        _changeAnimation->Show(*robot, power, true, after, before);
    const bool isHealingLost = NotifyIfHealingLost(); // matters more than the element
    if (!isHealingLost && before != ElementType::None && after == ElementType::None)
        _notifications->ShowElementLostNotification();
}

// Without healing, the squad wins fewer fights than its power promises.
bool ModuleSection::NotifyIfHealingLost() {
    const bool isLost = std::exchange(_canSquadHeal, CanSquadHeal()) && !_canSquadHeal;
    if (isLost) _notifications->ShowHealingLostNotification();
    return isLost;
}

bool ModuleSection::TryInterceptBackButtonClick() {
    const bool hasRobot = !Services().robots.GetRobotContainersInOriginalOrder().empty();
    if (_layer == CreateRobot && hasRobot && !_isSquad) {
        GivePressFeedback(GameSound::ClickBack);
        ShowLayer(Robot);
        return true;
    }
    if (_layer != SelectModules) return false;
    GivePressFeedback(GameSound::ClickBack);
    const auto robot = Services().robots.GetCurrentRobotContainer();
    if (!robot || !robot->GetModuleOrSkeleton(_autoSelectType)) _autoSelectType = _lastSelectedType;
    ShowLayer(_autoSelectType == ModuleType::None ? RobotLayer() : RobotModules);
    return true;
}

} // namespace vettle
