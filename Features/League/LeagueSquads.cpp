#include "Features/League/LeagueSquads.h"

#include "Services/GameServices.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotAssembly.h"
#include "Services/Session/BackendClient.h"
#include "Services/StaticData/LookData.h"
#include "SharedCode/League/FullSquadData.h"
#include "SharedCode/League/TournamentDivisionModel.h"
#include "SharedCode/League/TournamentDivisionScore.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/PlayerReward.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardLists.h"

namespace vettle {

RobotContainers CreateSquad(const PlayerFullSquadData* squad) {
    RobotContainers robots;
    if (!squad) return robots;
    for (const Owned<PlayerFullSquadRobotData>& robot : squad->robots)
        if (auto created = robot
                               ? CreateRobotContainer(*robot, Services().modules, Services().backend.Player().Config())
                               : nullptr)
            robots.push_back(std::move(created));
    ApplySquadBonus(robots);
    return robots;
}

RobotContainers CreateSquad(const TournamentDivisionParticipantAvatar* avatar) {
    return CreateSquad(avatar && avatar->squadData ? &*avatar->squadData : nullptr);
}

const TournamentDivisionParticipantAvatar* AvatarOf(const TournamentDivisionParticipantState& participant) {
    return participant.playerAvatar ? &*participant.playerAvatar : nullptr;
}

int CupsOf(const TournamentDivisionParticipantState& participant) {
    return participant.playerContribution ? participant.playerContribution->score : 0;
}

std::string NameOf(const TournamentDivisionParticipantAvatar* avatar) {
    return avatar ? avatar->displayName.String() : std::string();
}

const char* MedalFor(int place) {
    constexpr std::array kMedals{"legendary", "common", "bronze"};
    return place <= std::ssize(kMedals) ? kMedals.at(place - 1) : nullptr;
}

std::string_view ColorOfPower(int power, int playerPower) {
    constexpr double kSimilarRange = 0.1;
    if (power < playerPower * (1 - kSimilarRange)) return "good";
    return power > playerPower * (1 + kSimilarRange) ? "bad" : "ink";
}

std::vector<RewardItemViewBase*> ShowRewards(const List<Poly<PlayerReward>>& rewards, Node& place,
                                             TooltipAnchorPosition tooltips) {
    return CreateRewardCells(GetResolvedRewardsToView(rewards, Services().backend.Player()), place,
                             {.tooltipAnchorPosition = tooltips});
}

const CurrencyStaticData& LookOfCups() {
    static const CurrencyStaticData look{.rarity = Rarity::Legendary,
                                         .sprite = SpriteId("league_cup"),
                                         .nameLocalizationKey = LocalizationKey("league_cups"),
                                         .descriptionLocalizationKey = LocalizationKey("league_cups_hint"),
                                         .classLocalizationKey = LocalizationKey("common_text_new_game_mode")};
    return look;
}

const CurrencyStaticData& LookOfStreakPoints() {
    static const CurrencyStaticData look{.rarity = Rarity::Rare,
                                         .sprite = SpriteId("league_streak_point"),
                                         .nameLocalizationKey = LocalizationKey("league_streak_points"),
                                         .descriptionLocalizationKey = LocalizationKey("league_streak_points_hint"),
                                         .classLocalizationKey = LocalizationKey("common_text_new_game_mode")};
    return look;
}

} // namespace vettle
