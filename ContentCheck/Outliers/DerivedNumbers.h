// Numbers that follow from others, and have to change with them.
#pragma once

namespace vettle {

class Mistakes;
class SharedGameConfig;
class StaticDataFiles;

// Notes each label of an offer, such as "-40%" or "x1.5", that the shop's own prices contradict. Offers with contents
// that the shop has no price for, such as blueprints, are not checked.
void CompareLabelsWithPrices(const SharedGameConfig& config, Mistakes& mistakes);

// Notes each phase of the tutorial whose currencies or experience differ from what the phase before leaves: players
// would see a number jump.
void CompareCurrenciesOfLessons(const SharedGameConfig& config, StaticDataFiles& data, Mistakes& mistakes);

// Notes each tower whose first room pays too little or too much for its Battergy. It should pay more than a repeated
// level, and less than a new one.
void CompareTowerRewards(const SharedGameConfig& config, StaticDataFiles& data, Mistakes& mistakes);

} // namespace vettle
