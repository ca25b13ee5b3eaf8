#include "Tests/Platform/Model/SmallGame.h"

#include "Platform/Model/ConfigBuild/PlayerSegmentSource.h"
#include "Platform/Model/ConfigValidationResult.h"
#include "Platform/Model/PlatformClasses.h"
#include "Platform/Records/Record.h"

namespace vettle {

void SmallReward::Grant(PlayerModelBase& player, const RewardSource&) const {
    dynamic_cast<SmallPlayer&>(player).gold += amount;
}
void SmallReward::Describe(Record<SmallReward>& record) {
    record.Code(1);
    record.Member(1, "Amount", &SmallReward::amount);
}

void RobotPart::Describe(Record<RobotPart>& record) {
    record.Member(1, "Metal", &RobotPart::metal);
    record.Member(2, "Weight", &RobotPart::weight);
    record.Member(3, "Holes", &RobotPart::holes);
}
void RobotRow::Describe(Record<RobotRow>& record) {
    record.Member(1, "Id", &RobotRow::id);
    record.Member(2, "Title", &RobotRow::title);
    record.Member(3, "Successor", &RobotRow::successor);
    record.Member(4, "Parts", &RobotRow::parts);
    record.Member(5, "Schedule", &RobotRow::schedule);
    record.Member(6, "Reward", &RobotRow::reward);
    record.Key(&RobotRow::id);
}
void SmallOptions::Describe(Record<SmallOptions>& record) {
    record.Member(1, "StartGold", &SmallOptions::startGold);
    record.Member(2, "Regions", &SmallOptions::regions);
}

OfferGroupInfoBase GroupSourceRow::ToConfigData() const {
    OfferGroupInfoBase group;
    group.groupId = groupId;
    group.placement = placement;
    group.priority = priority;
    group.offers = offers;
    group.activableParams = New;
    if (hours) group.activableParams->lifetime = ModelDuration(std::chrono::hours(*hours));
    return group;
}
void GroupSourceRow::Describe(Record<GroupSourceRow>& record) {
    record.Member(1, "GroupId", &GroupSourceRow::groupId);
    record.Member(2, "Placement", &GroupSourceRow::placement);
    record.Member(3, "Priority", &GroupSourceRow::priority);
    record.Member(4, "Hours", &GroupSourceRow::hours);
    record.Member(5, "Offers", &GroupSourceRow::offers);
    record.Key(&GroupSourceRow::groupId);
}

std::span<const ConfigEntry> SmallConfig::Entries() const {
    static constexpr ConfigEntry entries[]{
        Entry<&SmallConfig::options>("Options", "DefaultSource"),
        Entry<&SmallConfig::segments, PlayerSegmentSourceRow>("Segments", "DefaultSource"),
        Entry<&SmallConfig::robots>("Robots", "DefaultSource"),
        Entry<&SmallConfig::offers>("Offers", "OffersSource"),
        Entry<&SmallConfig::offerGroups, GroupSourceRow>("OfferGroups", "OffersSource"),
    };
    return entries;
}

std::shared_ptr<const SmallConfig> SmallConfig::Linked() const {
    auto linked = std::make_shared<SmallConfig>(*this);
    ConfigValidationResult problems;
    linked->Link(problems);
    for (const ValidationMessage& problem : problems.messages) throw std::logic_error(problem.message);
    return linked;
}

void SmallPlayer::Pass(std::chrono::milliseconds time) { timeAtFirstTick += time; }

OfferGroupList SmallPlayer::GetOfferGroupsToActivate() const {
    OfferGroupList chosen = Empty;
    for (const auto& [placement, candidates] : ActiveConfig()->OfferGroupsByPlacement()) {
        if (!groups->PlacementIsAvailable(*this, placement)) continue;
        const auto next = std::ranges::find_if(
            candidates, [this](const auto& group) { return groups->CanStartActivation(*group, *this); });
        if (next != candidates.end()) chosen.Add(*next);
    }
    return chosen;
}

int GoldProperty::GetTypedValueForPlayer(const PlayerModelBase& player) const {
    return dynamic_cast<const SmallPlayer&>(player).gold;
}
void GoldProperty::Describe(Record<GoldProperty>& record) { record.Code(1); }

std::span<const ClassesOfFeature> AllCodedClasses() {
    static constexpr CodedClass classes[]{Coded<SmallReward>(), Coded<GoldProperty>()};
    static const ClassesOfFeature all[]{PlatformClasses(), classes};
    return all;
}

} // namespace vettle
