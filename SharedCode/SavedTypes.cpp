#include "SharedCode/SavedTypes.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Battles/BattleData.h"
#include "SharedCode/BossFight/BossFightRewards.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Inventory/InventoryData.h"
#include "SharedCode/League/FullSquadData.h"
#include "SharedCode/League/LeagueBattles.h"
#include "SharedCode/Player/PlayerAction.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Tasks/TaskFacts.h"

namespace vettle {

extern const std::string_view kListOfSavedTypes; // SavedTypes.tsv

const std::vector<ListedType>& ListOfSavedTypes() {
    static const std::vector<ListedType> list = ParseTypeList(kListOfSavedTypes);
    return list;
}

const TypeTable& SavedTypes() {
    static const TypeTable types = [] {
        const ValueType* const roots[]{
            kTypeOf<Owned<PlayerModel>>,
            kTypeOf<Owned<DiscoveredModuleData>>, // no player has one any more
            kTypeOf<Poly<PlayerAction>>,
            kTypeOf<Poly<PlayerSynchronizedServerAction>>,
            kTypeOf<Poly<PlayerUnsynchronizedServerAction>>,
            kTypeOf<Owned<TournamentLeagueBattleResultInfo>>, // for the league's server alone
            kTypeOf<PlayerGetFullSquadDataResult>,
            kTypeOf<Owned<ModuleMilestoneConfig>>, // like the enums below, of older configurations
            kTypeOf<TrophyRoadRewardType>,
            kTypeOf<MissionType>,
            kTypeOf<RewardProgressionTypes>,
            kTypeOf<ActiveBattleResolveMethod>,
            kTypeOf<BossFightPremiumPurchaseLocation>,
            // What tasks count. Only the battle's facts travel in an action.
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
