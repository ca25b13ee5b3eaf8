#include "Gameplay/Battles/TutorialBattle.h"

#include "Gameplay/Battles/BattleTracker.h"
#include "Gameplay/Battles/RobotMaking.h"
#include "Platform/Values/Format.h"
#include "Services/Events/EventService.h"
#include "Services/Player/ITutorialService.h"
#include "Services/StaticData/ModuleData.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/Tutorial/TutorialActions.h"
#include "SharedCode/Tutorial/TutorialConfigs.h"

namespace vettle {

constexpr auto kBattleRewardPhase = MainTutorialPhase::Tutorial_Phase_1;

static std::shared_ptr<RobotContainer> MakeRobot(const TutorialRobotData& data, const SharedGameConfig& config,
                                                 const AbilityService* abilities) {
    std::vector<ModuleDescription> modules;
    for (const TutorialRobotModuleData* const slot :
         {&data.headTutorialModuleData, &data.torsoTutorialModuleData, &data.leftHandTutorialModuleData,
          &data.rightHandTutorialModuleData, &data.legTutorialModuleData})
        if (const ModuleStaticData* const module = slot->moduleData.Get())
            modules.push_back({module->templateId, module, std::max(slot->tutorialLevel - 1, 0)});
    // last, because the abilities have the order of the modules
    modules.push_back({data.skeleton->templateId, data.skeleton.Get()});
    return CreateRobot(modules, config, abilities);
}

bool TutorialBattle::SpawnRobots(const TutorialLevelStaticData& tutorial) {
    _turnsWaves = tutorial.turnsRounds;
    selectedRobots.clear();
    for (const TutorialRobotData& data : tutorial.robotsData) {
        selectedRobots.push_back(MakeRobot(data, Config(), outside.abilities));
        events.Raise(EventType::OnSelectUnit{.state = true,
                                             .id = selectedRobots.back()->Id(),
                                             .index = static_cast<int>(selectedRobots.size()) - 1,
                                             .tutorial = true});
    }
    return std::ssize(player.units) >= BattleTeam::MaxUnits;
}

void TutorialBattle::StartBattle() {
    events.Raise(EventType::OnStartBattle{});
    if (outside.tutorial) outside.tutorial->StartTutorial(TutorialType::Tutorial_Phase_1);
}

// Turns

void TutorialBattle::UpdateTurnSequence() {
    PVEBattle::UpdateTurnSequence();
    roundSequence = GetDeterminedSequence();
}

// Leaves out fallen robots. A robot that the level's data does not name never acts.
Units TutorialBattle::GetDeterminedSequence() const {
    if (_turnsWaves.IsEmpty()) return roundSequence;
    Units sequence;
    const int wave = std::min(enemy->WaveIndex(), _turnsWaves.Size() - 1);
    for (const TutorialTurnsSequence& turn : _turnsWaves[wave].turnsSequences) {
        const auto robot = std::ranges::find_if(roundSequence, [&](const UnitPtr& unit) {
            return unit->team == turn.team && unit->positionIndex + 1 == turn.position;
        });
        if (robot != roundSequence.end()) sequence.push_back(*robot);
    }
    return sequence;
}

// The reward is the same after a victory and a defeat.
BattleRewards TutorialBattle::FinishStartedActiveBattle(BattleEndResult result) {
    if (result == BattleEndResult::LeftGame) return {};
    if (!outside.TryExecute(SyncTutorialStepStateAction(kBattleRewardPhase, {}, {}),
                            Format("SyncTutorialStepStateAction {0}", kBattleRewardPhase)))
        return {};
    const TutorialStepRewardConfig* const step = Config().tutorialStepRewards.Find(kBattleRewardPhase);
    if (!step || step->playerExperience < 1) return {.rewards = Empty, .tournament = nullptr};
    return {.rewards = {PlayerExperienceReward(step->playerExperience)}, .tournament = nullptr};
}

BattleOccasion TutorialBattle::GetOccasion() const { return {.mode = "Tutorial"}; }

} // namespace vettle
