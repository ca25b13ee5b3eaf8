// How screens show each class of rewards. RewardTraits.cpp has one row for each class.
#pragma once

#include "Platform/Values/Enum.h"
#include "Services/Texts/LocalizationKey.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

struct CurrencyStaticData;
struct PlayerReward;

// Lists show the groups in this order.
VETTLE_ENUM(RewardGroup, Module, Blueprint, RandomBlueprint, Artifact, ArtifactBox, SparePartBox, PrintTokenCase,
            Currency, Unlock);

struct RewardLook {
    std::string sprite;
    Rarity rarity{};
    std::optional<int> amount = {}; // null: there is only one
    std::string elementSprite = {};
    std::string setSprite = {};   // a badge, such as the set of an artifact
    std::string worth = {};       // the value of a box in spare parts
    std::string ground = {};      // of a blueprint; see `ItemTile`
    int level = 0;                // 0: no level
    ModuleTemplateId module = {}; // if set, the module is drawn in place of the sprite
    LocalizationKey name = {}, description = {};
    LocalizationKey setName = {}; // the set of an artifact; for a box, the set or the slot of all its artifacts
    int value = 0;                // the value of {0} in the name and the description
    bool isCounted = false;       // "250", not "×250"
    bool isMissing = false;       // there is no picture, or the event is over
};

RewardLook LookOf(const PlayerReward& reward);
std::string GetName(const RewardLook& look); // contains the set of an artifact
std::string GetDescription(const RewardLook& look);
RewardLook LookOf(const CurrencyStaticData& currency, int amount);
RewardGroup GroupOf(const PlayerReward& reward);
std::string FormatSparePartsValue(int value);    // "9,999", then "10K"
int GetRewardAmount(const PlayerReward& reward); // 1 if the reward has no amount

} // namespace vettle
