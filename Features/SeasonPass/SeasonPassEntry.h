#pragma once

namespace vettle {

class HubCompositionService;
class WorkshopSteps;

// Its card in the hub of events and beside the workshop, and what the workshop tells of its start and end.
void EnterSeasonPass(HubCompositionService& hubs, WorkshopSteps& steps);

} // namespace vettle
