#pragma once

namespace vettle {

class Mistakes;
class ServerGameConfig;
class SharedGameConfig;

// Finds offers that players could not see or buy, or could take without limit.
void FindOfferMistakes(const SharedGameConfig& config, const ServerGameConfig& events, Mistakes& mistakes);

} // namespace vettle
