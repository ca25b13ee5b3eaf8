#pragma once

namespace vettle {

class Mistakes;
class ServerGameConfig;
class SharedGameConfig;

// Of whatever is sold or given away: what nobody would see, what nobody could pay, what everybody could take for ever.
void FindOfferMistakes(const SharedGameConfig& config, const ServerGameConfig& events, Mistakes& mistakes);

} // namespace vettle
