// Everything that a simulated player collects outside the campaign and the towers.
#include "Platform/Model/PlatformActions.h"
#include "Platform/Model/PlayerProperties.h"
#include "Services/Offers/OfferInGroup.h"
#include "Services/StaticData/BattleData.h"
#include "SharedCode/Battles/BattleData.h"
#include "SharedCode/BossFight/BossFightActions.h"
#include "SharedCode/BossFight/BossFightBattleActions.h"
#include "SharedCode/Chests/ChestActions.h"
#include "SharedCode/Chests/GachaChestsConfig.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/CurrencyActions.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/DayByDay/DayByDayActions.h"
#include "SharedCode/IdleIncome/IdleIncomeActions.h"
#include "SharedCode/IdleIncome/IdleIncomeConfigs.h"
#include "SharedCode/IdleIncome/IdleIncomeData.h"
#include "SharedCode/League/DailyStreak.h"
#include "SharedCode/League/DailyStreakActions.h"
#include "SharedCode/League/FullSquadData.h"
#include "SharedCode/League/LeagueBattleActions.h"
#include "SharedCode/League/LeagueMessages.h"
#include "SharedCode/League/LeagueStateActions.h"
#include "SharedCode/League/Matchmaking.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/League/TournamentDivisionModel.h"
#include "SharedCode/League/TournamentDivisionScore.h"
#include "SharedCode/LiveOps/EventsOf.h"
#include "SharedCode/LiveOps/LiveOpsActions.h"
#include "SharedCode/LiveOps/LiveOpsEventsProgressionData.h"
#include "SharedCode/LiveOps/LiveOpsPrices.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Offers/ShopOfferGroupsModel.h"
#include "SharedCode/Player/PlayerStatistics.h"
#include "SharedCode/ProcessingPlant/ProcessingPlantActions.h"
#include "SharedCode/ProcessingPlant/ProcessingPlantData.h"
#include "SharedCode/Rewards/RewardChecks.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/Robots/RobotsData.h"
#include "SharedCode/RollingOffers/RollingOffersActions.h"
#include "SharedCode/SeasonPass/SeasonPassActions.h"
#include "SharedCode/Shop/ShopActions.h"
#include "SharedCode/Towers/TowerActions.h"
#include "SharedCode/Towers/TowerData.h"
#include "SharedCode/TrophyRoad/TrophyRoadActions.h"
#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"
#include "Simulation/SimulatedPlayer.h"

namespace vettle {

void SimulatedPlayer::OpenMails() {
    Stats().totalActiveDays = static_cast<int>(Days()) + 1;
    for (const PlannedMail& mail : GameContent::Get().operations->mails) {
        if (receivedBroadcastIds.Contains(mail.mailId) || !IsInAny(mail.segments, *this)) continue;
        if (mail.day && Stats().totalActiveDays != *mail.day + 1) continue;
        receivedBroadcastIds.Add(mail.mailId);
        for (const Poly<PlayerReward>& reward : mail.attachments)
            reward->Consume(*this, RewardSource{.source = "mail"});
    }
}

void SimulatedPlayer::CollectTrophyRoad() {
    for (int level = 1; level <= TrophyRoad().playerLevel; ++level) {
        const TrophyRoadLevelConfig* const row = Config().trophyRoadLevels.Find(level);
        if (!row || TrophyRoad().GetIsClaimedReward(*row, *this)) continue;
        Do(ConsumeTrophyRoadItemRewardsAction(level, RewardSource{.source = "trophy_road"}));
        ++playerTotals.claims;
    }
}

void SimulatedPlayer::CollectIdleIncome() {
    if (!IdleIncome().isUnlocked) return;
    if (!IdleIncome().featureUnlockRewardGranted) Do(ClaimIdleIncomeUnlockRewardAction());
    if (!IdleIncome().unclaimedRewards.IsEmpty()) Do(IdleIncomeClaimRewardAction());
    if (GetIdleIncomeLevel(*this) > 0 &&
        IdleIncome().IsAvailableFreeMaximumPassiveIdleIncome(*Config().idleIncomeConfig, Now()))
        Do(IdleIncomeDropMaximumPassiveIncomeFreeAction());
    if (!habits.playsWell || IsIgnored(OptionalFeature::Vuvo)) return;
    const IdleIncomeConfig& config = *Config().idleIncomeConfig;
    while (GetIdleIncomeLevel(*this) > 0 && config.maxPassivePurchasePrice->IsEnough(*this) &&
           IdleIncome().IsAvailableBuyMaximumPassiveIdleIncome(config, Now()))
        Do(IdleIncomeDropMaximumPassiveIncomePurchasesAction());
}

// Opens the free chest of the day. Then opens ten chests at a time as long as the player has enough keys. A player who
// does not play well also buys missing keys with Vuvo.
void SimulatedPlayer::OpenChests() {
    const GachaChestsConfig& config = *Config().gachaChestsConfig;
    if (GachaChests().IsAvailableFreeDrop(Now(), config.gachaChestFreePeriodHours)) {
        Do(GachaChestBluePrintRewardsFreeAction());
        ++playerTotals.chests;
    }
    const int needed = config.gachaChestX2Price->amount;
    const CurrencyMetaResource keys(CurrenciesType::PrintKey);
    while (habits.playsWell ? keys.GetOwned(*this) >= needed : TryProvide(keys, needed)) {
        Do(GachaChestsBlueprintRewardAction(GachaChestDropType::DropX2));
        ++playerTotals.chests;
    }
}

// Also buys offers that cost blueprint dust or Vettle, because the modules need none of it now.
void SimulatedPlayer::TakeFreeOffers() {
    RefreshOfferGroupsAction refresh;
    refresh.info = OfferGroups().RefreshInfo(*this);
    if (refresh.info.HasAny()) Do(refresh);
    std::set<std::string> futurePlacements; // placements of days that have not come yet
    for (const DayByDayEventModel* event : EventsOf<DayByDayEventModel>(*this))
        for (int i = 0; i < event->EventContent()->chapters.Size(); ++i)
            if (!event->IsInActivePhase() || !event->IsChapterUnlocked(i))
                futurePlacements.insert(event->EventContent()->chapters[i]->bundleOffersPlacementId.String());
    for (const ShopOfferGroupInfo* group : ActiveOfferGroups(*this))
        for (const OfferInGroup& shown : AvailableOffers(*group, *this)) {
            const Owned<MetaResourcePrice>& price = shown.offer->metaResourcePrice;
            const bool isFree = IsFreeOffer(*shown.offer);
            const auto isPricedIn = [&](CurrenciesType type) {
                return price && *price->resource == CurrencyMetaResource(type);
            };
            const bool isSpare = isPricedIn(CurrenciesType::ScrapDust) || isPricedIn(CurrenciesType::Vettle);
            if ((!isFree && !isSpare) || futurePlacements.contains(group->placement.String())) continue;
            const PurchaseSoftOfferAction buy(group->groupId, shown.offer->offerId, RewardSource{.source = "offer"});
            for (; OfferGroups().StatusOf(*group, *shown.offer, *this).isPurchasable && price->IsEnough(*this) &&
                   CanBeGranted(shown.offer->rewards, *this);
                 ++playerTotals.claims)
                Do(buy);
        }
    for (RollingOffersEventModel* event : EventsOf<RollingOffersEventModel>(*this))
        while (event->IsInActivePhase() && !event->IsSequenceCompleted() && event->IsCurrentOfferFree()) {
            Do(RollingOfferBuyForResourceAction(event->id, event->currentOfferIndex));
            ++playerTotals.claims;
        }
}

// Keeps some blueprints of each kind for recipes.
void SimulatedPlayer::RecycleBlueprints() {
    if (!ProcessingPlant().isUnlocked) return;
    constexpr int kKept = 12;
    OrderedMap<ModuleTemplateId, int> amounts = Empty;
    for (const Owned<BlueprintSaveData>& stack : Inventory().blueprints) {
        const ModuleTemplateId id(stack->templateId);
        if (stack->count > kKept && Config().modulesConfig[id].rarity <= Rarity::Uncommon)
            amounts.Add(id, stack->count - kKept);
    }
    if (!amounts.IsEmpty()) Do(ConvertBlueprintsToScrapDustAction(amounts, false));
}

void SimulatedPlayer::ParticipateIn(DayByDayEventModel& event) {
    if (!event.startTimeForUser) Do(SetDayByDayEventStartedForUser(event.id));
    for (int i = 0; i < event.Milestones().Size(); ++i)
        if (event.IsRewardConsumePossible() && event.IsMilestoneReadyToClaim(i)) {
            Do(DayByDayClaimMilestoneRewardsAction(event.id, i));
            ++playerTotals.claims;
        }
}

void SimulatedPlayer::ParticipateIn(SeasonPassEventModel& season) {
    if (!LiveOpsProgress().seasonPassFeatureUnlocked) return;
    if (!LiveOpsProgress().seasonPassFeatureUnlockRewardGranted) Do(ClaimSeasonPassUnlockTutorialRewardAction());
    if (!season.welcomeScreenShown) Do(ActivateSeasonPassAction(season.id));
    for (int chapter = 0; chapter < season.EventContent()->chapters.Size(); ++chapter)
        for (int stage = 0; stage < season.EventContent()->chapters[chapter]->stages.Size(); ++stage)
            for (const Track track : {Track::Free, Track::Premium})
                if (season.CanClaim({chapter, stage}, track)) {
                    Do(ClaimSeasonPassStageRewardsAction(season.id, {chapter, stage}, track));
                    ++playerTotals.claims;
                }
    if (season.endlessChestEarnedCount > 0) Do(ClaimEndlessChestAction(season.id));
}

// Uses all tickets.
void SimulatedPlayer::ParticipateIn(BossFightEventModel& boss) {
    if (IsIgnored(OptionalFeature::Boss) || !LiveOpsProgress().bossFightFeatureUnlocked) return;
    if (!boss.isUserVisitedEvent) Do(BossFightSetEventVisitedAction(boss.id));
    const auto* const premium = boss.EventContent()->premiumPrice.As<LiveOpsResourcePriceConfig>();
    if (habits.playsWell && !IsIgnored(OptionalFeature::Vuvo) && premium && !boss.isPremiumUnlocked &&
        premium->price->IsEnough(*this))
        Do(PlayerBuyBossFightPremiumForResourceAction(boss.id));
    if (boss.IsFreeTicketReadyToClaim(Now())) Do(ClaimFreeBossTicketAction(boss.id));
    while (boss.IsInActivePhase() && boss.ticketState->currentAmount >= boss.EventContent()->entryTicketCost)
        FightBossOnce(boss);
    if (boss.HasCompletedRewardsToClaim(*boss.FindRewardsConfig(*this))) {
        Do(ClaimBossFightCompletedRewardsAction(boss.id));
        ++playerTotals.claims;
    }
    if (boss.endlessChestEarnedCount > 0) Do(ClaimEndlessChestAction(boss.id));
}

// Players who play well spend Vuvo on Vettle instead of print keys, because Vettle helps them more.
void SimulatedPlayer::BuyVettle() {
    const OfferId pack("vettle_6000");
    while (habits.playsWell && !IsIgnored(OptionalFeature::Vuvo) &&
           Config().offers[pack].metaResourcePrice->IsEnough(*this))
        Do(PurchaseSoftOfferAction(OfferGroupId("vettle"), pack, RewardSource{.source = "offer"}));
}

void SimulatedPlayer::FightBossOnce(BossFightEventModel& boss) {
    Do(StartBossFightBattleAction(boss.id, Skeletons()));
    const auto seen = std::make_shared<CountingPresentation>();
    const BossFightOutcome outcome = FightBoss(CreateSides(), boss, Config(), NextSeeds(), seen);
    Do(FinishBossFightBattleAction(outcome.wave, outcome.waveDamage, true));
    ReportFight(*seen, GameMode::BossFight);
}

void SimulatedPlayer::ParticipateIn(TLEChestEventModel& chest) {
    while (chest.IsEnoughKeysToBuy(GachaChestDropType::DropX1)) {
        Do(DropTLEGachaChestsRewardAction(GachaChestDropType::DropX1, chest.id));
        ++playerTotals.chests;
    }
}

void SimulatedPlayer::ParticipateInEvents() {
    for (LiveOpsEventModelRoot* event : EventsOf<LiveOpsEventModelRoot>(*this))
        if (event->IsInActivePhase() && !event->IsAcceptedOnClient() && !event->IsFinalized())
            Do(SetEventModelAcceptedOnClientAction(event->id));
    const auto participate = [&]<class Event>(Event*) {
        for (Event* event : EventsOf<Event>(*this))
            if (event->IsInActivePhase()) ParticipateIn(*event);
    };
    participate(static_cast<DayByDayEventModel*>(nullptr));
    participate(static_cast<SeasonPassEventModel*>(nullptr));
    participate(static_cast<BossFightEventModel*>(nullptr));
    participate(static_cast<TLEChestEventModel*>(nullptr));
}

// Fights the strongest opponent that the player can probably beat.
void SimulatedPlayer::FightInLeague() {
    TournamentDivisionClientState& league = *TournamentState();
    if (!league.tournamentFeatureUnlocked || !_server->Division()) return;
    if (!league.isTournamentFeatureUnlockRewardGranted) Do(ClaimTournamentUnlockRewardAction());
    for (const Owned<TournamentPlayerDivisionHistoryEntry>& season : league.historicalDivisions)
        if (season->rewards && !season->rewards->isClaimed) {
            ClaimPastDivisionAction claim;
            claim.divisionId = season->divisionId;
            Do(claim);
            ++playerTotals.claims;
        }
    const auto mayFight = [&] {
        if (!league.battleAccess) return false;
        return league.battleAccess->HasFreeBattles() ||
               (habits.playsWell && league.battleAccess->IsEnoughForBattle(*this)); // with a ticket
    };
    while (mayFight()) {
        if (league.matchmaking->enemies.IsNull()) _server->Ask(PlayerRefreshTournamentLeagueEnemiesRequest());
        auto& division = dynamic_cast<TournamentDivisionModel&>(*_server->Division());
        if (division.isConcluded || league.matchmaking->enemies.IsEmpty()) return;
        const int playerPower = TotalPower();
        int chosen = -1, best = 0;
        for (const auto& enemy : league.matchmaking->enemies) {
            const auto& avatar = division.TryGetParticipant(enemy.participantId)->playerAvatar;
            const int enemyPower = GetSquadPower(CreateOpponents(*avatar->squadData, Config()));
            const bool isBetter =
                enemyPower <= playerPower ? enemyPower > best || best > playerPower : best == 0 || enemyPower < best;
            if (isBetter) chosen = enemy.participantId, best = enemyPower;
        }
        FightOpponent(chosen);
        if (league.dailyStreak && league.dailyStreak->IsClaimAvailable()) Do(ClaimTournamentDailyStreakRewardsAction());
    }
}

std::vector<RobotContainers> SimulatedPlayer::LeagueOpponents() {
    std::vector<RobotContainers> opponents;
    const auto* const division = dynamic_cast<TournamentDivisionModel*>(_server->Division());
    if (!division) return opponents;
    for (const auto& [index, participant] : division->participants)
        if (index != TournamentState()->currentDivisionParticipantIdx && participant->playerAvatar->squadData)
            opponents.push_back(CreateOpponents(*participant->playerAvatar->squadData, Config()));
    return opponents;
}

void SimulatedPlayer::FightOpponent(int participant) {
    PlayerTournamentLeaguePrepareBattleRequest prepare;
    prepare.enemyParticipantId = participant;
    _server->Ask(prepare);
    Do(TournamentLeagueStartBattleAction());
    FightSides sides = CreateSides();
    sides.opponents = CreateOpponents(*TournamentState()->activeBattle->enemyFullSquadData, Config());
    Do(TournamentLeagueBattleFinishedAction(RunFight(std::move(sides), GameMode::Tournament).IsWon()));
}

void SimulatedPlayer::Buy(const OfferId& offer) {
    RewardsPurchaseContent content;
    content.rewards = Config().offers[offer].rewards;
    ApplyPurchaseAction purchase;
    purchase.content = content;
    purchase.transactionId = Format("{0} {1}", offer, Now().milliseconds);
    Do(purchase);
}

void SimulatedPlayer::Collect() {
    _server->Update();
    CollectTrophyRoad();
    CollectIdleIncome();
    for (const Owned<TowerSaveData>& tower : Towers().towers)
        if (tower->isUnlocked && !tower->featureUnlockRewardGranted) Do(ClaimTowerUnlockRewardAction(tower->towerId));
    if (!IsIgnored(OptionalFeature::Events)) ParticipateInEvents();
    if (!IsIgnored(OptionalFeature::League)) FightInLeague();
    BuyVettle();
    Improve(); // may spend Vuvo
    TakeFreeOffers();
    OpenChests();
    RecycleBlueprints();
    Improve();
}

} // namespace vettle
