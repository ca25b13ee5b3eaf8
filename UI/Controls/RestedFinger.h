#pragma once

namespace vettle {

class Node;

// It takes no touch until the finger has rested for a moment. For what costs something dear and stands where the player
// has just tapped another button away: who taps on buys nothing by it.
void AwaitRestedFinger(Node& button);

} // namespace vettle
