#include "Gameplay/Battles/BattleTracker.h"

#include "Gameplay/Battles/Battle.h"
#include "Platform/Device/Analytics.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/WallClock.h"
#include "Platform/Values/Format.h"
#include "Services/Analytics/EventValues.h"
#include "Services/Robots/ModuleContainer.h"

namespace vettle {
namespace {

struct ModuleSlot {
    ModuleType type;
    const char* name;
};
constexpr std::array kSlots{ModuleSlot{ModuleType::Head, "module_head"}, ModuleSlot{ModuleType::Torso, "module_torso"},
                            ModuleSlot{ModuleType::LeftHand, "module_left_hand"},
                            ModuleSlot{ModuleType::RightHand, "module_right_hand"},
                            ModuleSlot{ModuleType::Legs, "module_legs"}};

std::int64_t Rounded(float value) { return std::llrint(value); } // rounds halves to the even number

struct BattleValues : EventValues {
    void Module(const std::string& name, const ModuleContainer* module) { // an empty slot sends a level, but no name
        if (module) emplace_back(name, module->TemplateId().String());
        emplace_back(name + "_lvl", std::int64_t{module ? module->GetUILevelIndex() : 0});
        emplace_back(name + "_rank", std::int64_t{module ? module->GetUiModuleRankIndex() : 0});
    }
};

} // namespace

void BattleTracker::HandleBattleStart() {
    _currentBattleId = std::chrono::floor<std::chrono::milliseconds>(_clock.UtcNow()).time_since_epoch().count();
}

std::int64_t BattleTracker::GetBattleId() {
    if (!_currentBattleId) {
        LogError("Battle tracker wasn't notified about battle start");
        HandleBattleStart();
    }
    return *_currentBattleId;
}

void BattleTracker::TrackRobotSetup(const RobotContainer& robot, int robotIndex) {
    BattleValues values;
    values.Integer("battle_id", GetBattleId());
    values.Integer("robot_index", robotIndex);
    values.Module("module_skeleton", robot.skeletonModule.get());
    for (const ModuleSlot& slot : kSlots) values.Module(slot.name, robot.GetModuleOrSkeleton(slot.type).get());
    _provider.SendEvent("Battle_user_setup", std::move(values));
}

void BattleTracker::TrackBattleSkillUsed(const SkillUsedFacts& skill) {
    BattleValues values;
    values.Integer("battle_id", GetBattleId());
    values.Integer("wave_number", skill.waveNumber + 1);
    values.Text("skill_owner", skill.ownerName);
    values.Integer("move_id", skill.moveIndex);
    values.Text("skill_type", ToName(skill.skillType));
    values.Text("skill_name", skill.skillName.String());
    values.Text("target_name", skill.targetName);
    values.Number("AI_skill_final_weight", skill.finalAiWeight);
    values.Integer("AI_skill_priority", skill.aiSkillPriority);
    if (skill.aiRecalculatedPower) values.Integer("AI_recalculated_power", Rounded(*skill.aiRecalculatedPower));
    values.Integer("actual_effect_value", Rounded(skill.effectValue));
    values.Flag("is_critical", skill.isCritical);
    values.Flag("is_affected", skill.isTargetAffected);
    values.Text("elements", Format("{0}_vs_{1}", skill.ownerElement, skill.targetElement));
    _provider.SendEvent("Battle_skill_used", std::move(values));
}

void BattleTracker::TrackBattleFinished(const BattleFinishedFacts& battle) {
    const BattleOccasion& occasion = battle.occasion;
    const bool isCountedAsDefeat = occasion.isEndless && battle.battleEndResult == BattleEndResult::Victory;
    BattleValues values;
    values.Integer("battle_id", GetBattleId());
    values.Text("battle_result", ToName(isCountedAsDefeat ? BattleEndResult::Defeat : battle.battleEndResult));
    values.Integer("battle_time", battle.duration);
    values.Number("battle_speed", battle.speed);
    values.Flag("is_auto_play", battle.autoplayIsUsedAtLeastOnce);
    values.Text("mode", occasion.mode);
    values.Text("mode_extra_info", occasion.extraInfo);
    values.Text("mode_diff", occasion.difficulty);
    values.Integer("mode_level", occasion.level);
    values.Integer("waves_completed", battle.waveIndex);
    values.Integer("remained_alive", battle.aliveRobotCount);
    values.Integer("remained_hp", Rounded(battle.remainedHp));
    values.Integer("power", battle.power);
    values.Text("enemy", occasion.enemy);
    values.Integer("enemy_power", battle.enemyPower);
    values.Integer("division_user_id", occasion.divisionUserId);
    values.Integer("division_number", occasion.divisionNumber);
    values.Integer("season_number", occasion.seasonNumber);
    values.Flag("is_skipped", battle.isSkipped);
    _provider.SendEvent("Battle_finished", std::move(values));
    _currentBattleId.reset();
}

} // namespace vettle
