#include "SharedCode/Tutorial/TutorialConfigs.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Tutorial/TutorialData.h"

namespace vettle {

bool TutorialStepRewardConfig::IsAvailable(const TutorialData& tutorial) const {
    return static_cast<int>(phase) == static_cast<int>(tutorial.mainTutorialPhase) + 1;
}

int TutorialStepRewardConfig::AmountOf(CurrenciesType currency) const {
    const auto listed = std::ranges::find(currencies, currency, [](const auto& each) { return each->currency; });
    return listed == currencies.end() ? 0 : (*listed)->amount;
}

void TutorialStepModule::Describe(Record<TutorialStepModule>& record) {
    record.Member(1, "Id", &TutorialStepModule::id);
    record.Member(2, "Level", &TutorialStepModule::level);
}

void TutorialStepRewardConfig::Describe(Record<TutorialStepRewardConfig>& record) {
    record.Member(1, "Phase", &TutorialStepRewardConfig::phase);
    record.Member(2, "Currencies", &TutorialStepRewardConfig::currencies);
    record.Member(3, "PlayerExperience", &TutorialStepRewardConfig::playerExperience);
    record.Member(4, "Modules", &TutorialStepRewardConfig::modules);
    record.Member(5, "RobotSkeleton", &TutorialStepRewardConfig::robotSkeleton);
    record.Member(6, "RobotModules", &TutorialStepRewardConfig::robotModules);
    record.Member(7, "TrophyRoadClaimedLevel", &TutorialStepRewardConfig::trophyRoadClaimedLevel);
    record.Member(8, "GachaDropNumber", &TutorialStepRewardConfig::gachaDropNumber);
    record.Member(9, "CompletedPveLevels", &TutorialStepRewardConfig::completedPveLevels);
    record.Key(&TutorialStepRewardConfig::phase);
}

} // namespace vettle
