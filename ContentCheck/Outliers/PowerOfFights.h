#pragma once

namespace vettle {

class Mistakes;
class SharedGameConfig;
class StaticDataFiles;

// Notes each fight whose enemies, by their levels and values, are far from the power that players read before it. None
// is fought: how the numbers are measured stands in Content/Config/README.md.
void ComparePowersOfFights(const SharedGameConfig& config, StaticDataFiles& data, Mistakes& mistakes);

} // namespace vettle
