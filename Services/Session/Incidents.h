#pragma once

namespace vettle {

class ProgressionEventHub;
struct PlayerIncidentReport;

struct PlayerIncidentMessage { // for analytics
    std::string type;
    std::string subType;
    std::string reason;
};

// Call this if part of the player's data can't be displayed. Writes the reason to the log and sends it to analytics.
void ReportIncident(ProgressionEventHub& hub, const PlayerIncidentReport& incident);

} // namespace vettle
