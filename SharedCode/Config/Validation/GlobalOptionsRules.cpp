#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Config/Validation/ConfigChecks.h"
#include "SharedCode/Config/Validation/Rules.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Modules/ModuleConfigs.h"

namespace vettle {

static void CheckInitialCurrencies(const List<Owned<InitialCurrency>>& currencies) {
    std::set<CurrenciesType> named;
    for (const Owned<InitialCurrency>& item : currencies) {
        if (item->amount < 1)
            Fail("Initial value for currency: {0}, less or equal 0, change to positive or remove it", item->currency);
        if (!named.insert(item->currency).second)
            Fail("InitialCurrencies have several currencies: {0}, merge to 1 setup or remove it", item->currency);
    }
}

static void CheckSagaChallengePrice(const Owned<MetaResourcePrice>& price) {
    if (!price) Fail("GlobalOptions.SagaChallengePrice must be set, for example '10 Currency/Battergy'");
    const auto* currency = price->resource.As<CurrencyMetaResource>();
    if (!currency || currency->type != CurrenciesType::Battergy)
        Fail("GlobalOptions.SagaChallengePrice must be priced in Battergy, for example '10 Currency/Battergy'");
    if (price->amount <= 0) Fail("GlobalOptions.SagaChallengePrice value less or equal 0, change to positive");
}

void ValidateGlobalOptions(const SharedGameConfig& config) {
    const GlobalOptions& options = *config.globalOptions;
    if (options.tournamentBattleMoveCount < 1)
        Fail("GlobalOptions TournamentBattleMoveCount must be greater than zero");
    if (!options.abstractPowerSkeleton.IsResolved()) Fail("GlobalOptions AbstractPowerSkeleton must have valid value");
    if (options.abstractPowerSkeleton->type != ModuleType::Skeleton)
        Fail("GlobalOptions AbstractPowerSkeleton must be set to module with Skeleton type");
    CheckInitialCurrencies(options.initialCurrencies);
    if (!options.featureUnlockTutorialReward || options.featureUnlockTutorialReward->amount < 1)
        Fail("Feature Unlock Reward value less or equal 0, change to positive");
    if (options.skipBattlePlayerPowerFactor <= 0)
        Fail("GlobalOptions.SkipBattlePlayerPowerFactor value less or equal 0, change to positive");
    CheckSagaChallengePrice(options.sagaChallengePrice);
}

void ValidatePromoResumeMinBackgroundTime(const SharedGameConfig& config, ConfigValidationResult& problems) {
    const ModelDuration time = config.globalOptions->promoResumeMinBackgroundTime;
    constexpr const char* kMember = "PromoResumeMinBackgroundTime";
    if (time <= ModelDuration())
        SheetReport(problems, "GlobalOptions")
            .Error(kMember, kMember, "{0} is {1}, expected greater than 0", kMember, time);
}

} // namespace vettle
