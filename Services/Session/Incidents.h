#pragma once

namespace vettle {

struct PlayerIncidentReport;
struct PlayerModel;

struct PlayerIncidentMessage { // for analytics
    std::string type;
    std::string subType;
    std::string reason;
};

// Call this if part of the player's data can't be displayed. Writes the reason to the log and sends it to analytics.
void ReportIncident(PlayerModel& player, const PlayerIncidentReport& incident);

} // namespace vettle
