#pragma once

#include "Platform/Model/Ids.h"
#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

struct AssetKeyId;
struct GrowthFundMilestonesConfig;
struct PlayerModel;
struct PlayerReward;

// The game mode whose progress a fund counts.
struct GrowthFundModeLink : Polymorphic {
    virtual int GetProgress(const PlayerModel& player) const = 0;
    virtual std::string Name() const = 0; // as in the configuration; equal for all links to one mode

    static void Describe(Record<GrowthFundModeLink>& record);
};

std::string ToText(const GrowthFundModeLink& mode);

// The id of the row that replaces a deleted one, if a player still refers to it.
inline constexpr const char* kDeletedGrowthFundRow = "_deleted";

struct GrowthFundConfig {
    GrowthFundId growthFundId;
    Poly<GrowthFundModeLink> mode;
    int tabPriority = 0;
    Owned<AssetKeyId> staticDataAssetKey;
    ConfigRef<GrowthFundMilestonesConfig> milestonesConfig;
    StoreProductId productId;
    ConfigRef<GrowthFundConfig> precursor; // must be completed first

    bool IsDeleted() const { return growthFundId == kDeletedGrowthFundRow; }

    static void Describe(Record<GrowthFundConfig>& record);
};

struct GrowthFundMilestone {
    int requirement = 0; // the progress in the fund's mode
    List<Poly<PlayerReward>> rewards;

    static void Describe(Record<GrowthFundMilestone>& record);
};

struct GrowthFundMilestonesConfig {
    GrowthFundMilestonesId growthFundMilestonesId;
    List<Owned<GrowthFundMilestone>> milestones;
    List<Poly<PlayerReward>> featuredRewards;

    bool IsDeleted() const { return growthFundMilestonesId == kDeletedGrowthFundRow; }

    static void Describe(Record<GrowthFundMilestonesConfig>& record);
};

// Returns the replacement for a deleted row. Null for rows of other tables.
const void* FindDeletedGrowthFundRow(std::type_index row);

struct SagaGrowthFundModeLink final : GrowthFundModeLink {
    int GetProgress(const PlayerModel& player) const override; // stars
    std::string Name() const override { return "Saga"; }
    static void Describe(Record<SagaGrowthFundModeLink>& record);
};

struct TowerGrowthFundModeLink final : GrowthFundModeLink {
    TowerId towerId;

    int GetProgress(const PlayerModel& player) const override; // completed rooms
    std::string Name() const override { return "Tower/" + towerId.String(); }
    static void Describe(Record<TowerGrowthFundModeLink>& record);
};

} // namespace vettle
