#pragma once

#include "Platform/Model/ServerFeature.h"
#include "Platform/Values/ByteArray.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/PcgRandom.h"

namespace vettle {

class SharedGameConfig;
struct TournamentDivisionModel;
struct TournamentLeagueBattleResultInfo;
enum class LeagueJoinRefuseReason : std::int32_t;

// The server's part of the league. It puts the player into a division for each season, chooses opponents and keeps the
// score. It also simulates battles of the bots against each other and against the player.
class LeagueServer : public ServerFeature {
public:
    std::string_view Name() const override { return "League"; }
    std::string Save() const override;
    void Load(std::string_view saved) override;
    void OnPlayerLoaded(ServerContext& context) override;
    void OnSessionStarted(ServerContext& context) override;
    void Update(ServerContext& context) override;
    bool Receive(const BackendMessage& request, ServerContext& context) override;

    // Call this for battles in which the player attacked.
    void OnBattleFinished(const TournamentLeagueBattleResultInfo& battle, ServerContext& context);

private:
    struct State {
        PcgRandom random;
        int participantIndex = -1; // the player's index in the division
        EpochTime lastBotBattle;
        ByteArray rewards; // of the player's last season

        static void Describe(Record<State>& record);
    };

    struct BotBattle {
        int attacker = 0, defender = 0;
        bool isAttackerWinner = false;
    };

    // Joins a division for the player's power, or for `power` if it is given. Returns nothing if it succeeds.
    std::optional<LeagueJoinRefuseReason> TryJoin(ServerContext& context, std::optional<int> power = {});
    void Join(ServerContext& context, std::optional<int> power = {}); // joins and answers the client's request
    void JoinWithPower(ServerContext& context, int power);            // only for developers
    void EnterDivision(ServerContext& context, TournamentDivisionModel division);
    void OfferOpponents(ServerContext& context);
    void PrepareBattle(ServerContext& context, int opponent);
    void RecordBattle(const TournamentLeagueBattleResultInfo& battle, ServerContext& context);
    void UpdateAvatar(ServerContext& context);
    void SaveRewards(ServerContext& context);
    void ConcludeDivision(ServerContext& context);
    void RunBotBattles(ServerContext& context);
    void RunBotBattle(ServerContext& context, EpochTime time);
    void SimulateBotBattles(TournamentDivisionModel& division, const SharedGameConfig& config, EpochTime until);
    std::optional<BotBattle> DrawBotBattle(TournamentDivisionModel& division, const SharedGameConfig& config, int self);
    Fix64 PowerOf(TournamentDivisionModel& division, const SharedGameConfig& config, int participantIndex);

    State _state;
    Poly<PlayerActionRoot> _nextBattle; // waits until the previous battle is closed
    std::map<int, Fix64> _powers;       // by participant, calculated when they are needed
};

} // namespace vettle
