#pragma once

namespace vettle {

class ConfigCellParser;

// A reward is an amount, a keyword and what the keyword asks for: "100 Currency/Vuvo", "1 Feature/Tower". Between two
// slashes of an artifact box or a blueprint a part may be left to chance: "3 ArtifactBox//Chip/Epic/Fire".
void RegisterRewards(ConfigCellParser& parser);

} // namespace vettle
