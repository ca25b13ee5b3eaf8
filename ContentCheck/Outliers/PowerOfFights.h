#pragma once

namespace vettle {

class Mistakes;
class SharedGameConfig;
class StaticDataFiles;

// Notes each fight whose displayed power is far from the power of its enemies. Runs no fights: Content/Config/README.md
// explains how to measure the power.
void CompareFightPowers(const SharedGameConfig& config, StaticDataFiles& data, Mistakes& mistakes);

} // namespace vettle
