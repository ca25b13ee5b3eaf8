// Numbers that follow from others, and have to change with them.
#pragma once

namespace vettle {

class Mistakes;
class SharedGameConfig;
class StaticDataFiles;

// Notes each label of an offer, "-40%" or "x1.5", that the shop's own prices don't bear out. What has no price in the
// shop, as a blueprint, may have any label.
void CompareLabelsWithPrices(const SharedGameConfig& config, Mistakes& mistakes);

// What a phase of the tutorial begins with is what the one before has left: else a number jumps before the player's
// eyes.
void CompareLessonsWithPayments(const SharedGameConfig& config, StaticDataFiles& data, Mistakes& mistakes);

// Who has a Battergy left climbs a tower rather than repeating what he has won, and goes on in the campaign before
// that: notes each tower whose first room pays too little or too much for it.
void ComparePaysOfTowers(const SharedGameConfig& config, StaticDataFiles& data, Mistakes& mistakes);

} // namespace vettle
