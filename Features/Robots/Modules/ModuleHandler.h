#pragma once

#include "Features/Robots/Modules/NotificationsHandler.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "Services/AutoEquip/RobotAutoEquipper.h"
#include "UI/Robots/ModuleCharacteristics.h"
#include "UI/Robots/RedDot.h"
#include "UI/Robots/UIModuleCardItem.h"

namespace vettle {

class RobotPortrait;

// Empty: the player has a module for this slot. EmptyNotAvailable: the player has none. Attached: the slot has a
// module.
VETTLE_ENUM(ModuleSlotState, Empty, EmptyNotAvailable, Attached);

VETTLE_ENUM(ModuleChangedType, Equip, Unequip, CreateRobot, Skeleton); // replacing a skeleton counts as `Equip`

// Lists the player's modules for a slot of the current robot, or the skeletons for a new robot. The robot shows a
// preview of the selected module, and the player can then equip it.
class ModuleHandler : public View {
public:
    using Module = std::shared_ptr<const ModuleContainer>;

    // `robotView` shows the previews, and `notifications` explains refused changes.
    void Initialize(RobotPortrait& robotView, NotificationsHandler& notifications);
    // Creates the list again, for one slot or for a new robot.
    Task<> ExecuteAsync(ModuleType type, ModuleSlotState slotState, bool isCreatingRobot);
    Task<RobotAutoEquipResult> StartAutoEquipAsync(); // selects the best modules for all slots
    void HideEquipButtons();
    void Dispose() { ReleaseList(); }

    int DifferencePower() const { return _differencePower; } // the change of power shown on the selected card

    Event<Module, Module, ModuleChangedType> onModuleChanged; // the new and the old module; either may be null
    Event<Module> onModuleSelected;
    Event<> onRobotDisassembled;
    Event<RobotAutoEquipStatus, int, ElementType, ElementType>
        onAutoEquipFinished; // change of power, element before, element after

private:
    struct Request {
        ModuleType type{};
        ModuleSlotState slotState{};
        bool isCreatingRobot = false;
    };

    void OnCreated() override;
    void OnEnabled() override;
    void OnModuleImproved(const Module& module);

    void ReleaseList();
    Task<> CreateCardsAsync();
    ModuleContainers GetSortedModules() const;
    void AddCard(const Module& module);
    void Select(UIModuleCardItem& card);
    void PreviewModule(const Module& module);
    void ShowDetails(const Module& module);
    void UpdateWarnings();
    void UpdateEquipButtons();
    static bool IsLastRobot();
    bool IsOnlyDefender() const;
    bool ExceedsEnergy() const;

    void OnBlockedPressed(bool isEquipping);
    void OnChangePressed(bool isEquipping);
    Task<> EquipModuleAsync(Module module, bool isUsed);
    Task<> EquipSkeletonAsync(Module skeleton, bool isUsed);
    Task<> UnequipSkeletonAsync(Module skeleton);
    void CommitChange(ActionOutcome outcome, const Module& now, const Module& before, ModuleChangedType type);

    RobotPortrait* _robotView = nullptr;
    NotificationsHandler* _notifications = nullptr;
    Request _request;
    Latest _creating;
    std::vector<UIModuleCardItem*> _cards;
    UIModuleCardItem* _selected = nullptr;
    int _differencePower = 0;
    bool _isChangeCommitted = false; // blocks a second change from the same list
    Subscription _lateChange;        // raises `onModuleChanged` after a refusal in a lesson
    float _listLeft = 0;

    Setting<int> _cardDelay{this, "cardDelay", 20}; // milliseconds between two cards
    Setting<float> _scrollOffset{this, "scrollOffset", 250};
    Part<Image> _cardShelf{this, "cardShelf"};
    Part<ScrollView> _moduleCardsHolder{this, "moduleCardsHolder"};
    Part<View> _attachedCardHolder{this, "attachedCardHolder"};
    Part<Label> _emptyText{this, "emptyText"};
    Part<ModulePanel> _moduleCharacteristics{this, "moduleCharacteristics"};
    Part<Button> _usedCardWarningButton{this, "usedCardWarningButton"};
    Part<Label> _usedWarningText{this, "usedWarningText", Required, "usedCardWarningButton"};
    Part<Image> _usedWarningShield{this, "usedWarningShield", Required, "usedCardWarningButton"};
    Part<View> _lastRobotWarningHolder{this, "lastRobotWarningHolder"};
    Part<Label> _warningText{this, "warningText", Required, "lastRobotWarningHolder"};
    Part<Button> _autoequipButton{this, "autoequipButton"};
    Part<RedDot> _autoEquipBadge{this, "autoEquipBadge", Required, "autoequipButton"};
    Part<Button> _equipButton{this, "equipButton"};
    Part<Button> _equipBlockButton{this, "equipBlockButton"};
    Part<Button> _unequipButton{this, "unequipButton"};
    Part<Button> _unequipBlockButton{this, "unequipBlockButton"};
};

} // namespace vettle
