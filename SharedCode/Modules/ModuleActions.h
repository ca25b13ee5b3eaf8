#pragma once

#include "Platform/Values/Enum.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Player/PlayerAction.h"

namespace vettle {

struct BlueprintSaveData;

VETTLE_ENUM(ModuleUpgradeKind, LevelUp = 0, RankUp);

class CreateModuleAction : public PlayerAction {
public:
    CreateModuleAction() = default;
    CreateModuleAction(ModuleTemplateId templateId, int level, int analyticsItemType = 0)
        : _templateId(std::move(templateId)), _level(level), _analyticsItemType(analyticsItemType) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<CreateModuleAction>& record);

private:
    ModuleTemplateId _templateId;
    int _level = 0;
    int _analyticsItemType = 0;
};

// Robots that use a deleted module keep its id.
class DeleteModulesAction : public PlayerAction {
public:
    DeleteModulesAction() = default;
    explicit DeleteModulesAction(List<ModuleTemplateId> moduleIds) : _moduleIds(std::move(moduleIds)) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<DeleteModulesAction>& record);

private:
    List<ModuleTemplateId> _moduleIds;
};

class LevelUpModuleAction : public PlayerAction {
public:
    LevelUpModuleAction() = default;
    explicit LevelUpModuleAction(ModuleTemplateId moduleId) : _moduleId(std::move(moduleId)) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<LevelUpModuleAction>& record);

private:
    ModuleTemplateId _moduleId;
};

// Consumes the given blueprints. The caller must choose them by the rank's recipe, which is not checked here.
class RankUpModuleAction : public PlayerAction {
public:
    RankUpModuleAction() = default;
    RankUpModuleAction(ModuleTemplateId moduleId, List<Owned<BlueprintSaveData>> blueprints)
        : _moduleId(std::move(moduleId)), _blueprints(std::move(blueprints)) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<RankUpModuleAction>& record);

private:
    ModuleTemplateId _moduleId;
    List<Owned<BlueprintSaveData>> _blueprints;
};

class DeleteModulesCheatAction : public CheatAction {
public:
    DeleteModulesCheatAction() = default;
    explicit DeleteModulesCheatAction(List<ModuleTemplateId> moduleIds) : _moduleIds(std::move(moduleIds)) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<DeleteModulesCheatAction>& record);

private:
    List<ModuleTemplateId> _moduleIds;
};

// Sets each module to the target level, or to the nearest level that it can have. This is free.
class SetAllModuleLevelsCheatAction : public CheatAction {
public:
    SetAllModuleLevelsCheatAction() = default;
    explicit SetAllModuleLevelsCheatAction(int targetLevel) : _targetLevel(targetLevel) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<SetAllModuleLevelsCheatAction>& record);

private:
    int _targetLevel = 0;
};

} // namespace vettle
