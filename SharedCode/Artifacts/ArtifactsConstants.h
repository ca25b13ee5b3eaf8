#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Fix64.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"

namespace vettle {

struct PlayerReward;

struct ArtifactsConstants {
    int secondaryCharacteristicMaxLevel = 0;
    Fix64 vettleCostPerSparePart;
    int milestoneLevelInterval = 0; // below 1: no milestones
    List<Poly<PlayerReward>> initialArtifacts = Empty;

    int GetVettleCost(int spareParts) const;
    bool IsMilestoneLevel(int level) const; // a milestone adds or upgrades a secondary characteristic
    int GetSecondaryCharacteristicUnlockLevel(int index) const;
    static bool IsRewardTypeWhitelisted(const PlayerReward* reward); // true if the reward can be an initial artifact

    static void Describe(Record<ArtifactsConstants>& record);
};

} // namespace vettle
