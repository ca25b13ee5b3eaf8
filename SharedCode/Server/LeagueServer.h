#pragma once

#include "Platform/Model/ServerFeature.h"
#include "Platform/Values/ByteArray.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/PcgRandom.h"

namespace vettle {

class SharedGameConfig;
struct PlayerModel;
struct TournamentDivisionClientState;
struct TournamentDivisionModel;
struct TournamentDivisionScore;
struct TournamentLeagueBattleResultInfo;
enum class LeagueJoinRefuseReason : std::int32_t;

// The other side of the league: puts the player into a division for each season, names opponents, keeps the score, and
// lets the bots fight among themselves and against the player.
class LeagueServer : public ServerFeature {
public:
    std::string_view Name() const override { return "League"; }
    std::string Save() const override;
    void Load(std::string_view saved) override;
    void OnPlayerLoaded(ServerContext& context) override;
    void OnSessionStarted(ServerContext& context) override;
    void Update(ServerContext& context) override;
    bool Receive(const BackendMessage& request, ServerContext& context) override;

    void OnBattleFinished(const TournamentLeagueBattleResultInfo& battle, ServerContext& context); // the player's own

private:
    struct State {
        PcgRandom random;
        int participantIndex = -1; // the player's, in the division
        EpochTime lastBotBattle;
        ByteArray rewards; // of his last season

        static void Describe(Record<State>& record);
    };

    struct BotBattle {
        int attacker = 0, defender = 0;
        bool isAttackerWinner = false;
    };

    // By the player's power, unless another one is given. Nothing if it has worked.
    std::optional<LeagueJoinRefuseReason> TryJoin(ServerContext& context, std::optional<int> power = {});
    void Join(ServerContext& context, std::optional<int> power = {}); // and answer the request
    void JoinWithPower(ServerContext& context, int power);            // like a cheat, for developers alone
    void EnterDivision(ServerContext& context, TournamentDivisionModel division);
    void OfferOpponents(ServerContext& context);
    void PrepareBattle(ServerContext& context, int opponent);
    void BookBattle(const TournamentLeagueBattleResultInfo& battle, ServerContext& context);
    void UpdateAvatar(ServerContext& context);
    void NoteRewards(ServerContext& context);
    void ConcludeDivision(ServerContext& context);
    void RunBotBattles(ServerContext& context);
    void RunBotBattle(ServerContext& context, EpochTime time);
    void LetBotsFight(TournamentDivisionModel& division, const SharedGameConfig& config, EpochTime until);
    std::optional<BotBattle> DrawBotBattle(TournamentDivisionModel& division, const SharedGameConfig& config, int self);
    Fix64 PowerOf(TournamentDivisionModel& division, const SharedGameConfig& config, int participantIndex);

    State _state;
    Poly<PlayerActionRoot> _nextBattle; // prepared, until the one before is closed
    std::map<int, Fix64> _powers;       // of the participants, once they are needed
};

} // namespace vettle
