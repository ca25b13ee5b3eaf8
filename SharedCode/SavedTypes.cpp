#include "SharedCode/SavedTypes.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Artifacts/ArtifactsConstants.h"
#include "SharedCode/Battles/BattleData.h"
#include "SharedCode/BossFight/BossFightRewards.h"
#include "SharedCode/Chests/GachaChestsConfig.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/IdleIncome/IdleIncomeConfigs.h"
#include "SharedCode/League/FullSquadData.h"
#include "SharedCode/League/LeagueBattles.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Player/PlayerAction.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Tasks/TaskFacts.h"

namespace vettle {

extern const std::string_view kListOfSavedTypes; // the content of SavedTypes.tsv

const std::vector<ListedType>& ListOfSavedTypes() {
    static const std::vector<ListedType> list = ParseTypeList(kListOfSavedTypes);
    return list;
}

const TypeTable& SavedTypes() {
    static const TypeTable types = [] {
        const ValueType* const roots[]{
            kTypeOf<Owned<PlayerModel>>,
            kTypeOf<Owned<DiscoveredModuleData>>, // the player's data no longer contains it
            kTypeOf<Poly<PlayerAction>>,
            kTypeOf<Poly<PlayerSynchronizedServerAction>>,
            kTypeOf<Poly<PlayerUnsynchronizedServerAction>>,
            kTypeOf<Owned<TournamentLeagueBattleResultInfo>>, // only the league's server uses it
            kTypeOf<PlayerGetFullSquadDataResult>,
            kTypeOf<Owned<ModuleMilestoneConfig>>, // only older configurations use this type and the enums below
            kTypeOf<TrophyRoadRewardType>,
            kTypeOf<MissionType>,
            kTypeOf<RewardProgressionTypes>,
            kTypeOf<ActiveBattleResolveMethod>,
            kTypeOf<BossFightPremiumPurchaseLocation>,
            // Facts that tasks count. Only the facts of a battle are sent in an action.
            kTypeOf<BattleResetInOneBattleProgress>,
            kTypeOf<ChestOpened>,
            kTypeOf<CurrencySpent>,
            kTypeOf<DailyStreakCompleted>,
            kTypeOf<FreeShopBundlePurchased>,
            kTypeOf<IdleIncomeClaimRewards>,
            kTypeOf<IdleIncomeIncreaseLevel>,
            kTypeOf<LevelCompletedInFeature>,
            kTypeOf<ModuleEquipped>,
            kTypeOf<ModuleLevelUpgraded>,
            kTypeOf<ModuleRankUpgraded>,
            kTypeOf<NewDailyLogin>,
            kTypeOf<NewModuleUnlocked>,
            kTypeOf<NewRobotCreated>,
            kTypeOf<TaskCompleted>,
            kTypeOf<Owned<ConfigStructurePatch<GlobalOptions>>>,
            kTypeOf<Owned<ConfigStructurePatch<IdleIncomeConfig>>>,
            kTypeOf<Owned<ConfigStructurePatch<GachaChestsConfig>>>,
            kTypeOf<Owned<ConfigStructurePatch<PowerConstants>>>,
            kTypeOf<Owned<ConfigStructurePatch<ArtifactsConstants>>>,
        };
        std::vector<const RecordTable*> rows;
        for (const ConfigEntry& entry : SharedGameConfig::AllEntries()) rows.push_back(&entry.record());
        for (const ConfigEntry& entry : ServerGameConfig::AllEntries()) rows.push_back(&entry.record());
        return TypeTable(AllCodedClasses(), roots, rows, ListOfSavedTypes());
    }();
    return types;
}

} // namespace vettle
