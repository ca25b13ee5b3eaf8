// A very small game that uses the platform in the same way as the real one.
#pragma once

#include "Platform/Model/Offers.h"
#include "Platform/Model/PlayerModelBase.h"
#include "Platform/Model/PlayerProperties.h"
#include "Platform/Model/PlayerStatisticsBase.h"
#include "Platform/Model/SharedConfigBase.h"

namespace vettle {

VETTLE_ENUM(Metal, None = -1, Iron = 0, Copper);

struct SmallReward : PlayerRewardRoot {
    int amount = 0;

    SmallReward() = default;
    explicit SmallReward(int amount) : amount(amount) {}
    void Grant(PlayerModelBase& player, const RewardSource& source) const override;
    static void Describe(Record<SmallReward>& record);
};

struct RobotId : StringId<RobotId> {
    using StringId::StringId;
};

struct RobotPart {
    Metal metal = Metal::None;
    int weight = 1;
    List<int> holes;
    static void Describe(Record<RobotPart>& record);
};

struct RobotRow {
    RobotId id;
    Text title;
    ConfigRef<RobotRow> successor;
    List<Owned<RobotPart>> parts;
    Poly<ScheduleBase> schedule;
    Poly<PlayerRewardRoot> reward;
    static void Describe(Record<RobotRow>& record);
};

struct SmallOptions {
    int startGold = 5;
    List<Text> regions;
    static void Describe(Record<SmallOptions>& record);
};

// A source row that is converted into another type of row.
struct GroupSourceRow {
    OfferGroupId groupId;
    OfferPlacementId placement;
    int priority = 0;
    std::optional<int> hours;
    List<ConfigRef<OfferInfoBase>> offers;

    OfferGroupInfoBase ToConfigData() const;
    static void Describe(Record<GroupSourceRow>& record);
};

struct SmallConfig : SharedConfigBase {
    Owned<SmallOptions> options = New;
    ConfigLibrary<PlayerSegmentId, DefaultPlayerSegmentInfo> segments;
    ConfigLibrary<RobotId, RobotRow> robots;
    ConfigLibrary<OfferId, OfferInfoBase> offers;
    ConfigLibrary<OfferGroupId, OfferGroupInfoBase> offerGroups;

    std::span<const ConfigEntry> Entries() const override;
    std::shared_ptr<SharedConfigBase> Copy() const override { return std::make_shared<SmallConfig>(*this); }
    std::shared_ptr<const SmallConfig> Linked() const; // a copy; throws if it has errors
};

struct SmallPlayer : PlayerModelBase {
    int gold = 0;
    Owned<PlayerStatisticsBase> stats = New;
    Owned<OfferGroupsModelBase> groups = New;

    void Pass(std::chrono::milliseconds time); // moves the clock without running ticks
    EntityId PlayerId() const override { return {}; }
    void SetPlayerId(EntityId) override {}
    const Text& PlayerName() const override { return name; }
    void SetPlayerName(Text given) override { name = std::move(given); }
    int PlayerLevel() const override { return 1; }
    PlayerStatisticsBase& BaseStatistics() override { return *stats; }
    OfferGroupsModelBase& BaseOfferGroups() override { return *groups; }
    void GameInitializeNewPlayerModel(EpochTime, EntityId, Text) override {}
    void GameTick() override {}
    OfferGroupList GetOfferGroupsToActivate() const override; // the first group of each placement that can start

    Text name;
};

struct GoldProperty : TypedPlayerPropertyId<int> {
    std::string DisplayName() const override { return "Gold"; }
    int GetTypedValueForPlayer(const PlayerModelBase& player) const override;
    static void Describe(Record<GoldProperty>& record);
};

} // namespace vettle
