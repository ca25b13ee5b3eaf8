#pragma once

namespace vettle {

class ConfigCellParser;
struct ArtifactBoxReward;
struct ArtifactReward;
struct PrintTokenCaseReward;
struct RandomBlueprintReward;
struct SparePartBoxReward;

// A reward is an amount, a keyword and what the keyword asks for: "100 Currency/Vuvo", "1 Feature/Tower". Between two
// slashes of an artifact box or a blueprint a part may be left to chance: "3 ArtifactBox//Chip/Epic/Fire".
void RegisterRewards(ConfigCellParser& parser);

// The cell from which that reward is read.
std::string FormatCell(const ArtifactReward& reward);
std::string FormatCell(const ArtifactBoxReward& reward);
std::string FormatCell(const RandomBlueprintReward& reward);
std::string FormatCell(const SparePartBoxReward& reward);
std::string FormatCell(const PrintTokenCaseReward& reward);

} // namespace vettle
