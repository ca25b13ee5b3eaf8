#pragma once

namespace vettle {

class Button;
class Node;

// For each button whose press spends or changes something of the player's. One
// that has just come, moved, or changed its caption or its `meaning` takes no tap of a finger that goes on tapping
// there: what it asked for stood there before. Such a tap is lost, and the button looks off as long as that would
// happen. A finger that has rested for a moment is believed, and after a while any.
void TakeOnlyMeantTaps(Button& button, std::function<std::string()> meaning = {});
// The same for what costs dear: however long he goes on tapping fast, it is not meant.
void TakeOnlyCalmTaps(Button& button);
// The same for a button that lies where windows are closed. It looks ready all the time: the player did not aim at it.
void IgnoreTapsAfterClosing(Button& button);
// The same for what is no button.
void OnMeantTap(Node& node, std::function<void()> listener);

} // namespace vettle
