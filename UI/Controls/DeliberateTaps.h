#pragma once

namespace vettle {

class Button;
class Node;

// For buttons that spend or change something of the player's. After the button has appeared, moved or changed its
// caption or its `meaning`, it ignores a finger that keeps tapping at the same place: those taps were meant for what
// was there before. After an ignored tap, the button looks disabled until the next tap counts. It accepts taps again
// after the finger has paused, or after 3 seconds at the latest.
void IgnoreAccidentalTaps(Button& button, std::function<std::string()> meaning = {});
// The same for expensive purchases: rapid taps are ignored without a time limit.
void IgnoreRapidTaps(Button& button);
// Like `IgnoreAccidentalTaps`, for a node that is not a button.
void OnDeliberateTap(Node& node, std::function<void()> listener);
// For a button that only opens something, or that players press as soon as it appears, such as "Fight": it ignores the
// second tap of a double tap, which was meant for what was there before. A player who taps the button again means it.
void IgnoreDoubleTaps(Button& button);
// For a button whose second press undoes the first: it ignores the second tap of a double tap on it.
void IgnoreSecondTap(Button& button);

} // namespace vettle
