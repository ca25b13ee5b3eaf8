// Migrates saved players from an older version of the format to the next one.
//
// `schemaVersion` numbers these versions. The older formats below have no number. All of them may still exist, because
// the game saves the index of accounts and the orders only when they change, and a player only when it is opened.
//
// | saved before          | old format                                       | read by                          |
// |-----------------------|--------------------------------------------------|----------------------------------|
// | bc8f5764, 23 Dec 2026 | the index of accounts has no header              | ReadEither                       |
// | 98516dfa, 24 Dec 2026 | orders have no header                            | ReadEither                       |
// | 005f2941, 24 Dec 2026 | headers have no seal                             | Unseal                           |
// | e42a0dd9, 25 Dec 2026 | the event calendar has no state                  | EventCalendar::RecordTemplateIds |
// | ac4512fe, 25 Dec 2026 | the event calendar has templates, but no lengths | EventCalendar::Load              |
// | ac4512fe, 25 Dec 2026 | the league has no rewards of the season          | LeagueServer::ConcludeDivision   |
// | 0e8d6d23, 25 Dec 2026 | a purchase is marked as granted too early        | ServerHalf::RunIssued            |
// | 94df482f, 25 Dec 2026 | news of a mail has no text                       | ShowMailAsync                    |
// | 5ddb948e, 25 Dec 2026 | the calendar has templates and lengths together  | EventCalendar::Load              |
// | 087332c8, 26 Dec 2026 | a gift is the purchase of an offer without an id | ReadFeatureFromOffer             |
#include "SharedCode/Battles/BattleData.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerProgress.h"
#include "SharedCode/Player/RiskyCurrencyAccrual.h"
#include "SharedCode/Robots/RobotSaveData.h"

namespace vettle {

// Older robots have a list with the ids of their modules. Now each slot has its own id.
static void FillModuleSlots(RobotSaveData& robot, const SharedGameConfig& config) {
    const ModuleSharedData* skeleton = robot.skeletonSharedData.Get();
    if (skeleton) robot.skeletonModuleId = skeleton->templateId;
    const auto isDefault = [&](const Text& id) {
        return skeleton && skeleton->defaultModules &&
               HasItem(skeleton->defaultModules->Modules(), id, &ConfigRefBase::Key);
    };
    for (const Text& id : robot.modules) {
        if (isDefault(id)) continue;
        const ModuleSharedData* module = config.modulesConfig.Find(id);
        if (!module)
            throw std::runtime_error(
                Format("Failed to migrate RobotSaveData, Module {0} was not found in shared config", id));
        if (module->type == ModuleType::Skeleton || !robot.AttachModule(*module))
            throw std::runtime_error(
                Format("Failed to migrate RobotSaveData, Unexpected module type in modules list: {0}", module->type));
    }
}

static void FillModuleSlots(PlayerModel& player) {
    for (Owned<RobotSaveData>& robot : player.Robots().robots) FillModuleSlots(*robot, player.Config());
    player.Log().Warning("RobotSaveData migration completed successfully");
}

// Older players have the phases of the main tutorial among the ids of all tutorials. Returns false if the main tutorial
// was not completed.
static bool MigrateTutorialPhase(TutorialData& tutorial) {
    if (!tutorial.ids.Contains("Tutorial_Phase_7")) return false;
    tutorial.mainTutorialPhase = MainTutorialPhase::Tutorial_Phase_7;
    tutorial.ids.RemoveIf([](const Text& id) { return FromName<MainTutorialPhase>(id).has_value(); });
    return true;
}

void PlayerModel::MigrateToNextVersion(int storedVersion) {
    switch (storedVersion) {
    case 4:
        FillModuleSlots(*this);
        battleData->InitializeRandom(Now());
        AddInitialCurrencies();
        break;
    case 6: Common().bestHistoricalSquadPower = 0; break;
    case 7:
        if (!MigrateTutorialPhase(Tutorial())) ResetProgress();
        SeedRandoms(Now());
        battleData->DeleteCurrentBattle();
        mailInbox.Clear();
        break;
    }
}

void PlayerModel::ResetProgress() {
    playerProgress = New;
    riskyCurrencyAccrualStats->entries.Clear();
    AddInitialCurrencies();
}

} // namespace vettle
