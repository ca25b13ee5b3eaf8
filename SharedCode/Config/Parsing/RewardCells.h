#pragma once

namespace vettle {

class ConfigCellParser;
struct ArtifactBoxReward;
struct ArtifactReward;
struct PrintTokenCaseReward;
struct RandomBlueprintReward;
struct SparePartBoxReward;

// A reward is an amount, a keyword, and the parts that the keyword requires: "100 Currency/Vuvo", "1 Feature/Tower". An
// empty part of an artifact box or a blueprint is chosen at random: "3 ArtifactBox//Chip/Epic/Fire".
void RegisterRewards(ConfigCellParser& parser);

// Returns the cell that describes this reward.
std::string FormatCell(const ArtifactReward& reward);
std::string FormatCell(const ArtifactBoxReward& reward);
std::string FormatCell(const RandomBlueprintReward& reward);
std::string FormatCell(const SparePartBoxReward& reward);
std::string FormatCell(const PrintTokenCaseReward& reward);

} // namespace vettle
