#pragma once

namespace vettle {

// How far the player has come on his way to what the trophy road has opened. The device remembers it: who is cut off is
// led on, and who has gone on without it is left in peace.
struct WayToFeature {
    int level = 0;         // of the trophy road. 0: there is nothing left to see
    bool isWanted = false; // he has answered its announcement
};

WayToFeature GetWayToFeature();
void SetWayToFeature(WayToFeature way);

} // namespace vettle
