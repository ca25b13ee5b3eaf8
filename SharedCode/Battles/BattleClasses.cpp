#include "Platform/Records/Boxed.h"
#include "Platform/Records/Record.h"
#include "SharedCode/Battles/CampaignBattleActions.h"
#include "SharedCode/Battles/TowerBattleActions.h"
#include "SharedCode/CodedClasses.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Towers/TowerConfigs.h"

namespace vettle {

struct SetBattleRandomCheatAction final : CheatAction {
    std::uint64_t seed = 0;

    ActionOutcome Execute(PlayerModel& player, bool commit) const override {
        if (commit) player.battleData->random = PcgRandom(seed);
        return ActionResult::Success;
    }
    static void Describe(Record<SetBattleRandomCheatAction>& record) {
        record.Code(176);
        record.Member(1, "_seed", &SetBattleRandomCheatAction::seed);
    }
};

ClassesOfFeature BattleClasses() {
    static constexpr CodedClass kClasses[]{
        CodedInBox<RobotsTeam>(),       Coded<GeneralTowerRoomConfig>(),     Coded<RockTowerRoomConfig>(),
        Coded<PaperTowerRoomConfig>(),  Coded<ScissorTowerRoomConfig>(),     Coded<SagaActiveBattle>(),
        Coded<TowerActiveBattle>(),     Coded<StartPveBattleAction>(),       Coded<FinishPveBattleAction>(),
        Coded<SkipPveBattleAction>(),   Coded<StartTowerBattleAction>(),     Coded<FinishTowerBattleAction>(),
        Coded<SkipTowerBattleAction>(), Coded<SetBattleRandomCheatAction>(),
    };
    return kClasses;
}

} // namespace vettle
