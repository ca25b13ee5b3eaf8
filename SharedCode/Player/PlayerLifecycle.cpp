// Changes of the player at certain moments: the creation, a login, a purchase, each tick.
#include "Platform/Values/PcgRandom.h"
#include "SharedCode/Battles/BattleData.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/DayByDay/DayByDayEventModel.h"
#include "SharedCode/League/DailyStreak.h"
#include "SharedCode/League/Matchmaking.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/LiveOps/EventsOf.h"
#include "SharedCode/Offers/ShopOfferGroupsModel.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerProgress.h"
#include "SharedCode/Player/PlayerStatistics.h"
#include "SharedCode/Player/SessionDeviceData.h"
#include "SharedCode/Rewards/RewardConversions.h"
#include "SharedCode/Rewards/RewardSource.h"
#include "SharedCode/SeasonPass/SeasonPassEventModel.h"
#include "SharedCode/Shop/ShopActions.h"
#include "SharedCode/Tasks/TaskFacts.h"

namespace vettle {

void PlayerModel::GameInitializeNewPlayerModel(EpochTime now, EntityId id, Text name) {
    playerId = id;
    playerName = std::move(name);
    playerNameSource = PlayerNameSource::Lore;
    battleData->InitializeRandom(now);
    SeedRandoms(now);
}

void PlayerModel::SeedRandoms(EpochTime now) {
    IdleIncome().Initialize(now);
    Artifacts().random = PcgRandom(now);
    Random().Initialize(now);
    OfferGroups().rotationSalt = static_cast<std::uint64_t>(now.milliseconds);
}

void PlayerModel::GameOnInitialLogin() {
    PlayerModelBase::GameOnInitialLogin();
    AddInitialCurrencies();
}

void PlayerModel::AddInitialCurrencies() {
    for (const Owned<InitialCurrency>& initial : Config().globalOptions->initialCurrencies)
        Currencies().AddCurrency(initial->currency, initial->amount, *this, {.source = "player_init"},
                                 AnalyticsDispatch::Deferred);
}

void PlayerModel::GameOnSessionStarted() {
    PlayerModelBase::GameOnSessionStarted();
    const bool isNewDay = Stats().CalculateTotalActiveDays(*this);
    Stats().lastLoginDate = Now();
    TrophyRoad().RecalculatePlayerLevelByExperience(Config());
    Notifications().RemoveUnusedNotifications(Config());
    FirstIAPBonus().RefreshActiveConfig(Config());
    GrowthFunds().RemoveDeletedConfigs(*this);
    if (isNewDay) PublishTaskUpdateData(NewDailyLogin{});
}

void PlayerModel::GameOnDeviceLogin(const Text& deviceId, bool isFirstLogin) {
    sessionDeviceData->OnSessionStarted(deviceId, isFirstLogin);
}

void PlayerModel::GameGrantPurchase(const List<Poly<PlayerRewardRoot>>& rewards, const Text& transactionId) {
    GrantRecorder grants;
    ConsumeAll(AsPlayerRewards(rewards), *this, {.source = "iap", .extraInfo = transactionId}, grants);
    Publish(PurchaseGrantedMessage{transactionId, std::move(grants.rewards)});
}

void PlayerModel::GameOnClaimedInAppProduct() { FirstIAPBonus().OnClaimedInAppProduct(*this); }

static void TickTournamentRechargeables(PlayerModel& player) {
    TournamentDivisionClientState* state = player.TournamentState();
    if (!state || !state->matchmakingRefreshes || !state->battleAccess || !state->dailyStreak) return;
    const EpochTime now = player.Now();
    if (now >= state->matchmakingRefreshes->CalculateNextFreeRefreshesRechargeTime()) {
        state->matchmakingRefreshes->RechargeFreeRefreshes(player, now);
        player.Publish(TournamentMatchmakingFreeRefreshesRechargedEventMessage{});
    }
    if (now >= state->battleAccess->CalculateNextFreeBattlesRechargeTime()) {
        state->battleAccess->RechargeFreeBattles(now);
        player.Publish(TournamentFreeBattlesRechargedEventMessage{});
    }
    if (now >= state->dailyStreak->CalculateNextResetTime()) {
        state->dailyStreak->ResetStreak(now);
        player.Publish(TournamentDailyStreakUpdatedMessage{});
    }
}

static void TickSeasonPassMissions(PlayerModel& player) {
    for (SeasonPassEventModel* season : EventsOf<SeasonPassEventModel>(player)) {
        if (!season->IsMissionResetNeeded(player.Now())) continue;
        season->ResetMissions(player);
        player.Publish(SeasonPassMissionsUpdatedMessage{});
    }
}

static void TickIdleIncome(PlayerModel& player) {
    const int multiplier = player.MonthlySubscription().ConsumeIdleIncomeTickMultiplier(player.Now());
    if (player.IdleIncome().TryDropRewards(player, multiplier)) player.Publish(IdleIncomeUpdateRewardMessage{});
}

void PlayerModel::GameTick() {
    TickTournamentRechargeables(*this);
    TickSeasonPassMissions(*this);
    for (DayByDayEventModel* event : EventsOf<DayByDayEventModel>(*this)) event->Tick(*this);
    Rechargeables().TickRechargeables(*this);
    TickIdleIncome(*this);
}

void PlayerModel::GameImportAfterReset(const PlayerModelBase& source) {
    PlayerModelBase::GameImportAfterReset(source);
    playerNameSource = static_cast<const PlayerModel&>(source).playerNameSource;
}

OfferGroupList PlayerModel::GetOfferGroupsToActivate() const { return OfferGroups().SelectGroupsToActivate(*this); }

void PlayerModel::TryActivateOfferGroups(const OfferGroupsRefreshInfo* requested) {
    const OfferGroupList groups = requested ? OfferGroups().ReplaceBalancedGroups(*this, requested->groupsToActivate)
                                            : OfferGroups().SelectGroupsToActivate(*this);
    OfferGroups().Activate(groups, *this);
}

} // namespace vettle
