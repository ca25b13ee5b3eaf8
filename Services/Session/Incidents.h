#pragma once

namespace vettle {

struct PlayerIncidentReport;
struct PlayerModel;

struct PlayerIncidentMessage { // for analytics
    std::string type;
    std::string subType;
    std::string reason;
};

// Something of the player's can't be shown to him: the log and the developers hear of it.
void ReportIncident(PlayerModel& player, const PlayerIncidentReport& incident);

} // namespace vettle
