#pragma once

#include "Features/Robots/ModuleChangeAnimation.h"
#include "Features/Robots/RobotWindowSection.h"

namespace vettle {

// Where the player builds robots: the player selects a slot, sees its module, and replaces it with another one.
class ModuleSection : public RobotWindowSection {
public:
    bool TryInterceptBackButtonClick() override;
    RobotWindowLayerType Layer() const { return _layer; }

private:
    using Module = std::shared_ptr<const ModuleContainer>;

    void OnCreated() override;
    void OnInitialized(const RobotWindowParameter& parameter) override;
    void OnSelectionChanged(bool isActivated) override;
    void OnUpdate() override;
    const Node& RobotPlace() const override;
    ModuleType GetZoomedModule() const override;

    void SetAutoSelectType(ModuleType type);
    void ShowLayer(RobotWindowLayerType layer);
    void ShowWholeRobot(); // deselects the module
    void ShowRobot();
    RobotWindowLayerType RobotLayer() const;

    void OnChangeModule(ModuleType type, ModuleSlotState state);
    void OnPreviewModule(ModuleType type);
    void OnModuleSelected(const Module& module);
    void OnModuleChanged(const Module& now, const Module& before, ModuleChangedType type);
    void OnRobotCreated();
    void OnAutoEquipFinished(RobotAutoEquipStatus status, int power, ElementType before, ElementType after);
    bool NotifyIfHealingLost(); // call this after each change of modules; returns whether the player is told
    static int GetPowerChangeByRemoving(const Module& removed);

    RobotWindowLayerType _layer{};
    ModuleType _autoSelectType{};
    ModuleType _lastSelectedType{}; // the last selected slot that has a module
    Duration _chosenAt;
    bool _isSquad = false;
    bool _canSquadHeal = false; // before the next change of modules
    RobotSortingMode _sorting{};

    Part<Label> _title{this, "title", Required, "content"};
    Part<Label> _hint{this, "hint", Required, "content"};
    Part<View> _selectPlace{this, "selectPlace"};
    Part<ModuleHandler> _moduleHandler{this, "moduleHandler", Required, "content"};
    Part<Button> _bestModulesButton{this, "bestModulesButton", Required, "content"};
    Part<RobotModuleChangeAnimationContainer> _changeAnimation{this, "changeAnimation"};
    Part<NotificationsHandler> _notifications{this, "notifications"};
};

} // namespace vettle
