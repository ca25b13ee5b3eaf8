#include "Features/Robots/Modules/ModuleHandler.h"

#include "Features/Robots/Modules/HandleActionOutcome.h"
#include "Features/Robots/Modules/OwnerRobotPopup.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Robots/SquadService.h"
#include "SharedCode/League/DefenceSquad.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Player/ActionResult.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "UI/Controls/DeliberateTaps.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/Robots/RobotNotifications.h"
#include "UI/Robots/RobotPortrait.h"
#include "UI/Windows/UIService.h"

namespace vettle {

using RobotPtr = std::shared_ptr<RobotContainer>;

static RobotPtr CurrentRobot() { return Services().robots.GetCurrentRobotContainer(); }
static RobotPtr OwnerOf(const ModuleContainer& module) {
    return Services().robots.GetRobotContainerByAttachedModuleTemplateId(module.TemplateId());
}

void ModuleHandler::Initialize(RobotPortrait& robotView, NotificationsHandler& notifications) {
    _robotView = &robotView;
    _notifications = &notifications;
}

void ModuleHandler::OnCreated() {
    for (Button* const button : {&*_equipButton, &*_unequipButton, &*_autoequipButton}) IgnoreAccidentalTaps(*button);
    _equipButton->OnClick([this] { OnChangePressed(true); });
    _unequipButton->OnClick([this] { OnChangePressed(false); });
    _equipBlockButton->OnClick([this] { OnBlockedPressed(true); });
    _unequipBlockButton->OnClick([this] { OnBlockedPressed(false); });
    _autoequipButton->OnClick([this] {
        Services().audio.PlaySound(GameSound::ClickTab);
        StartAutoEquipAsync();
    });
    _autoEquipBadge->ShowWhileCurrentRobot(IsAnySlotFillable);
    _usedCardWarningButton->OnClick([this] {
        GivePressFeedback(GameSound::ClickTab);
        ShowModuleOwnerAsync(_selected->GetModule(), OwnerOf(*_selected->GetModule()), {});
    });
    Listen(Services().modules.onModuleLevelUp, [this](const Module& module) { OnModuleImproved(module); });
    Listen(Services().modules.onModuleRankUp, [this](const Module& module) { OnModuleImproved(module); });
    _listLeft = _moduleCardsHolder->OffsetMin().x;
    ReleaseList();
}

void ModuleHandler::OnEnabled() {
    FadeIn(*_cardShelf, Seconds(0.25));
    FadeIn(*_attachedCardHolder, Seconds(0.25));
}

void ModuleHandler::OnModuleImproved(const Module& module) {
    if (_selected && _selected->GetModule() == module) ShowDetails(module);
}

Task<> ModuleHandler::ExecuteAsync(ModuleType type, ModuleSlotState slotState, bool isCreatingRobot) {
    ReleaseList();
    _request = {type, slotState, isCreatingRobot};
    _isChangeCommitted = false;
    _autoequipButton->SetActive(!isCreatingRobot);
    return _creating.Start([this] { return CreateCardsAsync(); });
}

void ModuleHandler::ReleaseList() {
    _creating.End();
    for (UIModuleCardItem* const card : _cards) card->DestroyAtOnce();
    _cards.clear();
    _selected = nullptr;
    for (Node* const part : std::initializer_list<Node*>{
             &*_cardShelf, &*_moduleCharacteristics, &*_usedCardWarningButton, &*_lastRobotWarningHolder, &*_emptyText})
        part->SetActive(false);
    HideEquipButtons();
}

void ModuleHandler::HideEquipButtons() {
    for (Button* const button : {&*_equipButton, &*_equipBlockButton, &*_unequipButton, &*_unequipBlockButton})
        button->SetActive(false);
}

// Creates one card at a time, so that the player can use the first one at once.
Task<> ModuleHandler::CreateCardsAsync() {
    const ModuleContainers modules = GetSortedModules();
    _cardShelf->SetActive(true);
    _emptyText->SetActive(modules.empty());
    const bool hasEquipped = !modules.empty() && !_request.isCreatingRobot &&
                             Services().robots.IsModuleEquippedOnCurrentRobot(modules.front()->TemplateId());
    _attachedCardHolder->SetActive(hasEquipped);
    const Vector2 corner = _moduleCardsHolder->OffsetMin();
    _moduleCardsHolder->SetOffsets({_listLeft + (hasEquipped ? _scrollOffset : 0), corner.y},
                                   _moduleCardsHolder->OffsetMax());
    for (const Module& module : modules) {
        AddCard(module);
        if (!_selected) Select(*_cards.front());
        co_await Delay(std::chrono::milliseconds(_cardDelay));
        co_await NextFrame();
    }
}

// The equipped module comes first; for a new robot, skeletons that no other robot uses. Then the modules are sorted by
// power: skeletons by their own, others by their power on the current robot.
ModuleContainers ModuleHandler::GetSortedModules() const {
    ModuleContainers modules = Services().modules.GetObtainedModuleContainersByType(_request.type);
    const RobotPtr robot = CurrentRobot();
    std::map<const ModuleContainer*, std::pair<bool, int>> keys;
    for (const Module& module : modules)
        keys[&*module] = {
            _request.isCreatingRobot ? !Services().robots.IsModuleUsedRobot(module->TemplateId())
                                     : Services().robots.IsModuleEquippedOnCurrentRobot(module->TemplateId()),
            robot && _request.type != ModuleType::Skeleton ? GetPowerOn(*robot, module) : module->GetTotalPower()};
    std::ranges::stable_sort(modules, std::greater(), [&](const Module& module) { return keys[&*module]; });
    return modules;
}

void ModuleHandler::AddCard(const Module& module) {
    auto& card = Build<UIModuleCardItem>(_moduleCardsHolder->Content(), std::to_string(_cards.size()));
    card.Initialize(module, _request.isCreatingRobot);
    if (card.IsEquipped()) card.SetParent(*_attachedCardHolder);
    card.OnClick([this, &card] {
        GivePressFeedback(GameSound::ClickItem);
        Select(card);
    });
    _cards.push_back(&card);
}

void ModuleHandler::Select(UIModuleCardItem& card) {
    _selected = &card;
    _differencePower = card.DifferencePower();
    for (UIModuleCardItem* const other : _cards) other->SetSelected(other == &card);
    const Module module = card.GetModule();
    PreviewModule(module);
    ShowDetails(module);
    UpdateWarnings();
    UpdateEquipButtons();
    onModuleSelected.Raise(module);
}

void ModuleHandler::PreviewModule(const Module& module) {
    if (!_robotView) return;
    const RobotPtr robot = CurrentRobot();
    if (_request.isCreatingRobot || !robot) {
        _robotView->UpdateSkins(*module);
        return;
    }
    _robotView->UpdateSkins(*PreviewWithModule(*robot, module));
    if (module->Type() != ModuleType::Skeleton) _robotView->HighlightModule(module->Type());
}

void ModuleHandler::ShowDetails(const Module& module) {
    const RobotPtr robot = CurrentRobot();
    const bool isInPlaceOfAnother = robot && !_selected->IsEquipped() && robot->GetModuleOrSkeleton(module->Type());
    _moduleCharacteristics->SetActive(true);
    _moduleCharacteristics->showsPowerOnRobot = !_request.isCreatingRobot;
    _moduleCharacteristics->UpdateCharacteristics(module, _request.isCreatingRobot ? ModuleGains::None
                                                          : isInPlaceOfAnother     ? ModuleGains::OnRobot
                                                                                   : ModuleGains::NextLevel);
}

void ModuleHandler::UpdateWarnings() {
    const Module& module = _selected->GetModule();
    const RobotPtr owner = _selected->IsUsed() ? OwnerOf(*module) : nullptr;
    _usedCardWarningButton->SetActive(owner != nullptr);
    if (owner) {
        _usedWarningText->text = Translate("feature_builder_error_title_used_in", owner->Data().name);
        _usedWarningShield->SetActive(GetDefenceSquadRobots(Services().backend.Player()).Contains(owner->Id()));
    }
    _lastRobotWarningHolder->SetActive(!_request.isCreatingRobot && IsLastRobot() &&
                                       module->Type() == ModuleType::Skeleton &&
                                       Services().robots.IsModuleUsedRobot(module->TemplateId()));
}

void ModuleHandler::UpdateEquipButtons() {
    HideEquipButtons();
    const bool isSkeleton = _selected->GetModule()->Type() == ModuleType::Skeleton;
    _equipButton->text = _equipBlockButton->text =
        Translate(_request.isCreatingRobot ? "feature_builder_btn_create_robot" : "feature_builder_btn_equip");
    _unequipButton->text = _unequipBlockButton->text =
        Translate(isSkeleton ? "feature_builder_btn_take_apart" : "feature_builder_btn_unequip");
    if (_selected->IsEquipped()) {
        const bool isBlocked = isSkeleton && (IsLastRobot() || IsOnlyDefender());
        (isBlocked ? _unequipBlockButton : _unequipButton)->SetActive(true);
    } else {
        const bool isBlocked = ExceedsEnergy() || (isSkeleton && IsOnlyDefender());
        (isBlocked ? _equipBlockButton : _equipButton)->SetActive(true);
    }
}

bool ModuleHandler::IsLastRobot() { return Services().robots.GetRobotContainersInOriginalOrder().size() < 2; }

// Whether the robot that has the selected module is the only one in the league's defence squad.
bool ModuleHandler::IsOnlyDefender() const {
    const RobotPtr owner = OwnerOf(*_selected->GetModule());
    const List<Text> defenders = GetDefenceSquadRobots(Services().backend.Player());
    return owner && defenders.Size() == 1 && defenders[0] == owner->Id();
}

bool ModuleHandler::ExceedsEnergy() const {
    const RobotPtr robot = CurrentRobot();
    if (_request.isCreatingRobot || !robot) return false;
    const RobotPtr preview = robot->GetNewRobotContainerWithModule(_selected->GetModule());
    return preview->ExceedsEnergy();
}

void ModuleHandler::OnBlockedPressed(bool isEquipping) {
    GivePressFeedback(GameSound::Error);
    const bool isAlone = _selected->GetModule()->Type() == ModuleType::Skeleton && IsOnlyDefender();
    if (isAlone)
        _notifications->ShowPvPLastRobotNotification();
    else if (!isEquipping && IsLastRobot())
        _notifications->ShowLastRobotNotification();
    if (isEquipping && ExceedsEnergy()) _notifications->ShowEnergyExceedsNotification();
}

void ModuleHandler::OnChangePressed(bool isEquipping) {
    if (_isChangeCommitted) return;
    GivePressFeedback(GameSound::ClickTab);
    const Module module = _selected->GetModule();
    if (module->Type() == ModuleType::Skeleton)
        isEquipping ? EquipSkeletonAsync(module, _selected->IsUsed()) : UnequipSkeletonAsync(module);
    else if (isEquipping)
        EquipModuleAsync(module, _selected->IsUsed());
    else
        CommitChange(Services().robots.TryDetachModule(module->TemplateId()), nullptr, module,
                     ModuleChangedType::Unequip);
}

Task<> ModuleHandler::EquipModuleAsync(Module module, bool isUsed) {
    if (isUsed && !co_await ShowModuleOwnerAsync(module, OwnerOf(*module), ModuleEquippedPopupState::ModuleEquipped))
        co_return;
    const RobotPtr robot = CurrentRobot();
    const Module before = robot ? robot->GetInstalledModuleContainerByType(module->Type()) : nullptr;
    CommitChange(Services().robots.TryAttachModule(*module), module, before, ModuleChangedType::Equip);
}

// After a success, the robots are already updated. If a lesson ignores a refusal, the event waits for the next update
// of a robot.
void ModuleHandler::CommitChange(ActionOutcome outcome, const Module& now, const Module& before,
                                 ModuleChangedType type) {
    if (!HandleActionOutcome(outcome)) return;
    _isChangeCommitted = true;
    for (UIModuleCardItem* const card : _cards) card->UpdateState();
    if (outcome == ActionResult::Success)
        onModuleChanged.Raise(now, before, type);
    else
        _lateChange = Services().robots.onRobotUpdated.Listen([this, now, before, type](const RobotPtr&) {
            const Subscription over = std::move(_lateChange);
            onModuleChanged.Raise(now, before, type);
        });
}

// If another robot uses the skeleton, that robot is disassembled.
Task<> ModuleHandler::EquipSkeletonAsync(Module skeleton, bool isUsed) {
    RobotService& robots = Services().robots;
    if (isUsed) {
        if (!co_await ShowModuleOwnerAsync(skeleton, OwnerOf(*skeleton), ModuleEquippedPopupState::EquipSkeleton))
            co_return;
        const RobotPtr owner = OwnerOf(*skeleton);
        if (owner && !HandleActionOutcome(robots.TryRemoveRobot(owner->Id()), _request.isCreatingRobot)) co_return;
    }
    if (_request.isCreatingRobot) {
        if (!HandleActionOutcome(robots.TryCreateRobot(skeleton->TemplateId()))) co_return;
        _isChangeCommitted = true;
        onModuleChanged.Raise(skeleton, nullptr, ModuleChangedType::CreateRobot);
    } else {
        const RobotPtr robot = CurrentRobot();
        const Module before = robot ? robot->skeletonModule : nullptr;
        if (!HandleActionOutcome(robots.TryAttachModule(*skeleton))) co_return;
        _isChangeCommitted = true;
        onModuleChanged.Raise(skeleton, before, ModuleChangedType::Equip);
    }
}

Task<> ModuleHandler::UnequipSkeletonAsync(Module skeleton) {
    if (!co_await ShowModuleOwnerAsync(skeleton, OwnerOf(*skeleton), ModuleEquippedPopupState::UnEquipSkeleton))
        co_return;
    const RobotPtr owner = OwnerOf(*skeleton);
    const Text id = owner ? owner->Id() : "";
    if (HandleActionOutcome(Services().robots.TryRemoveRobot(id))) onRobotDisassembled.Raise();
}

Task<RobotAutoEquipResult> ModuleHandler::StartAutoEquipAsync() {
    const auto look = [] {
        const RobotPtr robot = CurrentRobot();
        return robot ? std::pair(robot->GetElementType(), robot->GetTotalPower()) : std::pair(ElementType::None, 0);
    };
    const auto [elementBefore, powerBefore] = look();
    RobotAutoEquipResult result;
    {
        const InputBlock block = Services().ui.BlockInputWhileProcessing();
        result = co_await AutoEquipCurrentRobotAsync(ByWaiter{}, Services().robots, Services().modules,
                                                     Services().squads, Services().backend);
    }
    if (result.status == RobotAutoEquipStatus::Failed) {
        HandleActionOutcome(result.answer);
        co_return result;
    }
    if (result.status == RobotAutoEquipStatus::Applied) Services().vibration.Vibrate();
    const auto [element, power] = look();
    onAutoEquipFinished.Raise(result.status, power - powerBefore, elementBefore, element);
    co_return result;
}

} // namespace vettle
