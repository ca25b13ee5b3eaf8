// Simulates months of a player with irregular visits, while clocks jump, connections are lost and payments are approved
// days later. Everything earned or bought must be in the player's balance or still waiting to be claimed.
//     VETTLE_STEPS=1000 build/game/AppTests --gtest_filter='ComingAndGoing*'
#include "Platform/Model/PlatformActions.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/League/TournamentService.h"
#include "Services/Scene/UpdateService.h"
#include "Services/Session/TournamentLeagueClient.h"
#include "Services/Shop/IAPService.h"
#include "SharedCode/Chests/ChestActions.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/DayByDay/DayByDayActions.h"
#include "SharedCode/DayByDay/DayByDayEventModel.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/LiveOps/EventsOf.h"
#include "SharedCode/LiveOps/LiveOpsActions.h"
#include "SharedCode/Mail/Mails.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RewardConversions.h"
#include "SharedCode/SeasonPass/SeasonPassActions.h"
#include "SharedCode/Tutorial/TutorialActions.h"
#include "Tests/App/GetTestOption.h"
#include "Tests/App/StarterSession.h"
#include "Tests/Services/TestServices.h"

#include <random>

namespace vettle {
namespace {

using namespace std::chrono_literals;

// The currencies that this test counts
struct Purse {
    int vettle = 0, vuvo = 0, didivar = 0, keys = 0;

    void Add(const List<Poly<PlayerReward>>& rewards) {
        for (const Poly<PlayerReward>& reward : rewards) {
            const auto* const currency = reward.As<CurrencyReward>();
            if (!currency) continue;
            if (currency->type == CurrenciesType::Vettle) vettle += currency->amount;
            if (currency->type == CurrenciesType::Vuvo) vuvo += currency->amount;
            if (currency->type == CurrenciesType::Didivar) didivar += currency->amount;
            if (currency->type == CurrenciesType::PrintKey) keys += currency->amount;
        }
    }
    bool operator==(const Purse&) const = default;
    friend std::ostream& operator<<(std::ostream& out, const Purse& purse) {
        return out << purse.vettle << " Vettle, " << purse.vuvo << " Vuvo, " << purse.didivar << " Didivar, "
                   << purse.keys << " print keys";
    }
};

struct ComingAndGoing : StarterSession {
    bool Happens(int percent) { return static_cast<int>(dice() % 100) < percent; }
    int Any(int from, int to) { return from + static_cast<int>(dice() % static_cast<unsigned>(to - from + 1)); }

    void StartGame() {
        iap.reset();
        Open();
        news.emplace(device.store, device.files, device.clock, *backend);
        iap = std::make_shared<IAPService>(device.store, appState, hub, liveEvents, *backend, *news);
        leagueClient.emplace(backend->Connection());
        league.emplace(*leagueClient, appState, update, hub, *backend);
        EnterSession();
    }
    void EnterSession() {
        Player().Messages().ConnectTo(&hub);
        appState.onSessionStarted.Raise();
        Pass(500ms);
    }
    void LoseConnection() {
        backend->Connection().faults.Set("loss:+ConnectionLost*1");
        Pass(200ms);
        appState.onSessionLost.Raise({});
        losses.clear();
        backend->Connection().Connect();
        Pass(200ms);
        EnterSession();
    }

    // Everything that the player owns: the balance, rewards of events that have not ended for this player, unfinished
    // payments and mails.
    Purse Total() {
        const CurrenciesData& own = Player().Currencies();
        Purse purse{own.GetAmount(CurrenciesType::Vettle), own.GetAmount(CurrenciesType::Vuvo),
                    own.GetAmount(CurrenciesType::Didivar), own.GetAmount(CurrenciesType::PrintKey)};
        for (const DayByDayEventModel* event : EventsOf<DayByDayEventModel>(Player()))
            for (int i = 0; i < event->Milestones().Size(); ++i)
                if (event->IsMilestoneReadyToClaim(i)) purse.Add(event->Milestones()[i]->rewards);
        for (const SeasonPassEventModel* season : EventsOf<SeasonPassEventModel>(Player()))
            purse.Add(season->GetUnclaimedRewards());
        for (const TLEChestEventModel* chest : EventsOf<TLEChestEventModel>(Player()))
            purse.keys += chest->keysAmount * chest->EventContent()->conversionRateToStandaloneKey;
        purse.vuvo += 80 * device.store.Unfinished().Size();
        for (const Poly<PlayerMailItem>& mail : Player().mailInbox)
            if (known.contains(mail->Id())) purse.Add(AsPlayerRewards(mail->contents->ConsumableRewards()));
        return purse;
    }

    void Earn() {
        const DayByDayEventModel* const cleanup = FindDayByDayEvent(Player(), "big_cleanup");
        if (cleanup && cleanup->IsRewardConsumePossible())
            (void)Do(AddTLEDayByDayXPCheatAction(Any(10, 80), "big_cleanup"));
        const TLEChestEventModel* const volcano = FindChestEvent(Player(), "volcano_key");
        if (volcano && volcano->IsKeyConsumePossible()) (void)Do(AddTLEChestKeysAction(Any(1, 5), "volcano_key"));
        for (const SeasonPassEventModel* season : EventsOf<SeasonPassEventModel>(Player())) {
            if (!season->IsInActivePhase()) continue;
            if (!season->IsAcceptedOnClient()) (void)Do(SetEventModelAcceptedOnClientAction(season->id));
            if (!season->welcomeScreenShown) (void)Do(ActivateSeasonPassAction(season->id));
            if (!season->IsSeasonCompleted()) (void)Do(AddSeasonPassPointsCheatAction(Any(10, 150)));
        }
    }
    void Pay() {
        const int before = device.store.Unfinished().Size(), vuvo = Total().vuvo;
        const StoreAnswer answer = Happens(40)   ? StoreAnswer::WaitsForApproval
                                   : Happens(70) ? StoreAnswer::Paid
                                                 : StoreAnswer::Declined;
        device.store.nextAnswer = answer;
        OfferPurchaseContent content;
        content.groupId = "vuvo";
        content.offerId = "vuvo_80";
        content.rewards = {CurrencyReward(CurrenciesType::Vuvo, 80)};
        iap->PayAsync("com.vettle.vuvo_80", Poly<BackendPurchaseContent>(content));
        if (Happens(20)) LoseConnection();
        Pass(500ms);
        const bool isSold = before == 0 && answer != StoreAnswer::Declined; // the store handles one payment at a time
        EXPECT_EQ(Total().vuvo, vuvo + 80 * isSold) << ToName(answer);
        payments += isSold;
    }
    // Claims all that is waiting, which must not change the total.
    void ClaimAll() {
        const Purse before = Total();
        for (const auto& mail : List<Poly<PlayerMailItem>>(Player().mailInbox)) {
            ConsumeMailAction consume;
            DeleteMailAction remove;
            consume.mailId = remove.mailId = mail->Id();
            if (known.contains(mail->Id()) && Do(consume) == PlatformResult::Success) (void)Do(remove);
        }
        for (const TLEChestEventModel* chest : EventsOf<TLEChestEventModel>(Player()))
            if (chest->phase == LiveOpsEventPhase::Review && !chest->IsFinalized())
                EXPECT_EQ(Do(ConvertExpiredTLEChestKeysAction(chest->id)), ActionResult::Success);
        for (const DayByDayEventModel* event : EventsOf<DayByDayEventModel>(Player()))
            if (event->phase == LiveOpsEventPhase::Review && !event->IsFinalized())
                EXPECT_EQ(Do(DayByDayEndEventWithClaimRewardsAction(event->id)), ActionResult::Success);
        for (const SeasonPassEventModel* season : EventsOf<SeasonPassEventModel>(Player()))
            if (season->IsSeasonOverScreenRequired())
                EXPECT_EQ(Do(ClaimSeasonPassSeasonFinishAction(season->id)), ActionResult::Success);
        EXPECT_EQ(Total(), before);
    }
    // Every league season of the player pays its reward, however late the player claims it.
    void ClaimSeasons() {
        while (const TournamentPlayerDivisionHistoryEntry* const season = league->FindUnclaimedReward()) {
            ClaimPastDivisionAction claim;
            claim.divisionId = season->divisionId;
            ASSERT_EQ(Do(claim), PlatformResult::Success);
            EXPECT_EQ(seasons.erase(claim.divisionId), 1u);
            ++claimedSeasons;
        }
        const EntityId current = Player().TournamentState()->currentDivision;
        EXPECT_THAT(seasons, testing::IsSubsetOf({current}));
    }
    void Visit() {
        if (device.store.Unfinished().Size() > 0 && Happens(50)) {
            device.store.Approve();
            Pass(500ms);
        }
        for (const Poly<PlayerMailItem>& mail : Player().mailInbox) known.insert(mail->Id());
        if (Happens(70)) Earn();
        if (Happens(40)) Pay();
        if (Happens(25)) {
            const Purse before = Total();
            LoseConnection();
            EXPECT_EQ(Total(), before) << "after a lost connection";
        }
        if (Happens(50)) ClaimAll();
        TournamentDivisionClientState& state = *Player().TournamentState();
        if (!state.currentDivision.IsNone() && !state.FindHistoryEntry(state.currentDivision))
            seasons.insert(state.currentDivision);
        if (Happens(30)) ClaimSeasons();
    }
    void EndGame() {
        iap.reset();
        league.reset();
        leagueClient.reset();
        backend.reset();
        realTime += Happens(60) ? std::chrono::hours(Any(1, 40)) : std::chrono::hours(24 * Any(0, 40));
        if (clockError > 0h && Happens(60))
            clockError = Happens(30) ? clockError * 2 / 3 : 0h; // the clock is corrected in several steps or in one
        else if (Happens(20))
            clockError = std::array{1h, std::chrono::hours(24), std::chrono::hours(24 * 300)}[dice() % 3];
        device.setClock.Set(realTime - clockError);
    }

    std::mt19937 dice{11};
    QuietAppState appState;
    ProgressionEventHub hub;
    TestLiveEvents liveEvents;
    std::optional<NewsService> news;
    std::shared_ptr<IAPService> iap;
    UpdateService update;
    std::optional<TournamentLeagueClient> leagueClient;
    std::optional<TournamentService> league;
    UtcTime realTime = device.clock.UtcNow();
    std::chrono::hours clockError{0};
    std::set<ModelGuid> known;  // mails
    std::set<EntityId> seasons; // league seasons with a reward that is not claimed yet
    int payments = 0, claimedSeasons = 0;
};

TEST_F(ComingAndGoing, PlayerLosesNothingAndGetsNothingTwice) {
    const int visits = GetTestOption("VETTLE_STEPS", 40);
    StartGame();
    for (const MainTutorialPhase phase : ValuesOf<MainTutorialPhase>()) // each phase needs the previous one
        ASSERT_EQ(Do(AddCompletedTutorialAction(ToName(phase))), ActionResult::Success);
    UnlockLeague();
    for (int visit = 0; visit < visits; ++visit) {
        SCOPED_TRACE(Format("visit {0}", visit));
        Visit();
        const Purse before = Total();
        EndGame();
        StartGame();
        ASSERT_EQ(Total(), before) << "while the player was away";
        const ModelDuration ahead = Player().Now() - EpochTime(std::chrono::floor<std::chrono::milliseconds>(realTime));
        EXPECT_LT(ahead, ModelDuration(24h * 60)) << "a wrong clock must not move the player months ahead";
    }
    EXPECT_GT(payments, visits / 10);
    ClaimSeasons();
    EXPECT_GT(claimedSeasons, visits / 4);
    device.store.Approve();
    Pass(500ms);
    EXPECT_TRUE(device.store.Unfinished().IsEmpty());
    EXPECT_THAT(losses, testing::IsEmpty());
}

} // namespace
} // namespace vettle
