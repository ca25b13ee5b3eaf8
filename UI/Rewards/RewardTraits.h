// What screens know of each class of reward: one row for each in RewardTraits.cpp.
#pragma once

#include "Platform/Values/Enum.h"
#include "Services/Texts/LocalizationKey.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

struct CurrencyStaticData;
struct PlayerReward;

// In the order in which lists show them.
VETTLE_ENUM(RewardGroup, Module, Blueprint, RandomBlueprint, Artifact, ArtifactBox, SparePartBox, PrintTokenCase,
            Currency, Unlock);

struct RewardLook {
    std::string sprite;
    Rarity rarity{};
    std::optional<int> amount = {}; // none: there is only one of it
    std::string elementSprite = {};
    std::string setSprite = {};   // of the set that an artifact belongs to
    std::string worth = {};       // of a box, in the spare parts that it holds
    int level = 0;                // 0: it has none
    ModuleTemplateId module = {}; // has a drawing of its own
    LocalizationKey name = {}, description = {};
    LocalizationKey setName = {}; // of an artifact; of a box the set or the slot that all in it have
    int value = 0;                // {0} in both
    bool isCounted = false;       // "250", not "×250"
    bool isMissing = false;       // nobody has drawn it, or its event is over
};

RewardLook LookOf(const PlayerReward& reward);
std::string GetName(const RewardLook& look); // an artifact's with its set
std::string GetDescription(const RewardLook& look);
RewardLook LookOf(const CurrencyStaticData& currency, int amount);
RewardGroup GroupOf(const PlayerReward& reward);
std::string FormatSparePartsValue(int value);    // "9,999", then "10K"
int GetRewardAmount(const PlayerReward& reward); // 1 for what is not counted

} // namespace vettle
