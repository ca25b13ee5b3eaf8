#include "SharedCode/Artifacts/ArtifactRewards.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Config/WeightedPick.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/MergeRewards.h"

namespace vettle {
namespace {

template <class Row> struct Choice {
    const Row& row;
    Fix64 chance;
};

// The rows that an artifact of the box can have, with their chances: the given row, or all that can be rolled.
template <class Row, class Key>
std::vector<Choice<Row>> FindChoices(const ConfigLibrary<Key, Row>& rows, const Key& given) {
    std::vector<Choice<Row>> choices;
    if (!given.IsNull()) {
        if (const Row* row = rows.Find(given)) choices.push_back({*row, 1});
        return choices;
    }
    const std::int64_t total = WeightedPick::GetTotalWeight(rows.Values());
    const int scale = static_cast<int>(total >> 31) + 1; // scales the weights down, because their sum may exceed an int
    for (const Row& row : rows)
        if (row.dropWeight > 0)
            choices.push_back({row, Fix64::Ratio(row.dropWeight / scale, static_cast<int>(total / scale))});
    return choices;
}

} // namespace

ArtifactReward::ArtifactReward(ArtifactSetId setId, ArtifactSlotId slotId, Rarity rarityId, ElementType element,
                               int count)
    : setId(std::move(setId)), slotId(std::move(slotId)), rarityId(rarityId), element(element), count(count) {}

void ArtifactReward::ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const {
    const SharedGameConfig& config = player.Config();
    const ArtifactItem artifact{.slotConfig = &config.artifactSlotsConfig[slotId],
                                .setConfig = &config.artifactSetsConfig[setId],
                                .rarityConfig = &config.artifactRaritiesConfig[rarityId],
                                .element = element};
    player.Artifacts().AddArtifact(player, artifact, count, source);
    grants.Record(*this);
}

Poly<PlayerReward> ArtifactReward::MergedWith(const PlayerReward& other) const {
    return Merge(*this, other, &ArtifactReward::count, &ArtifactReward::setId, &ArtifactReward::slotId,
                 &ArtifactReward::rarityId, &ArtifactReward::element);
}

ArtifactBoxReward::ArtifactBoxReward(ArtifactSetId setId, ArtifactSlotId slotId, Rarity rarityId, ElementType element,
                                     int count)
    : rarityId(rarityId), element(element), count(count) {
    if (!setId.IsNull()) {
        SpecifiedArtifactSet given;
        given.setId = std::move(setId);
        setSelector = given;
    }
    if (!slotId.IsNull()) {
        SpecifiedArtifactSlot given;
        given.slotId = std::move(slotId);
        slotSelector = given;
    }
}

ArtifactSetId ArtifactBoxReward::SetId() const {
    const auto* given = setSelector.As<SpecifiedArtifactSet>();
    return given ? given->setId : ArtifactSetId();
}
ArtifactSlotId ArtifactBoxReward::SlotId() const {
    const auto* given = slotSelector.As<SpecifiedArtifactSlot>();
    return given ? given->slotId : ArtifactSlotId();
}

std::vector<ArtifactReward> ArtifactBoxReward::Roll(PlayerModel& player) const {
    const SharedGameConfig& config = player.Config();
    PcgRandom& random = *player.Artifacts().random;
    std::vector<ArtifactReward> rolled;
    for (int i = 0; i < std::min(count, kMaxDraws); ++i) {
        ArtifactSetId set = SetId();
        if (set.IsNull()) set = WeightedPick::From(config.artifactSetsConfig.Values(), random).setId;
        ArtifactSlotId slot = SlotId();
        if (slot.IsNull()) slot = WeightedPick::From(config.artifactSlotsConfig.Values(), random).slotId;
        rolled.emplace_back(std::move(set), std::move(slot), rarityId, element, 1);
    }
    return rolled;
}

void ArtifactBoxReward::ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const {
    for (const ArtifactReward& artifact : Roll(player)) artifact.Consume(player, source, grants);
}

List<Poly<PlayerReward>> ArtifactBoxReward::ResolveRewardsToView(const PlayerModel&) const { return {*this}; }

List<Poly<PlayerReward>> ArtifactBoxReward::ResolveRewardsForPurchase(PlayerModel& player) const {
    List<Poly<PlayerReward>> rewards = Empty;
    for (ArtifactReward& artifact : Roll(player)) rewards.Add(std::move(artifact));
    return rewards;
}

Poly<PlayerReward> ArtifactBoxReward::MergedWith(const PlayerReward& other) const {
    const auto* box = dynamic_cast<const ArtifactBoxReward*>(&other);
    if (!box || box->SetId() != SetId() || box->SlotId() != SlotId()) return {};
    return Merge(*this, other, &ArtifactBoxReward::count, &ArtifactBoxReward::rarityId, &ArtifactBoxReward::element);
}

std::vector<std::pair<ArtifactReward, Fix64>>
ArtifactBoxReward::GetPossibleArtifacts(const SharedGameConfig& config) const {
    const auto slots = FindChoices(config.artifactSlotsConfig, SlotId());
    std::vector<std::pair<ArtifactReward, Fix64>> possible;
    for (const auto& set : FindChoices(config.artifactSetsConfig, SetId()))
        for (const auto& slot : slots)
            possible.emplace_back(ArtifactReward(set.row.setId, slot.row.slotId, rarityId, element, 1),
                                  set.chance * slot.chance);
    return possible;
}

void ArtifactReward::Describe(Record<ArtifactReward>& record) {
    record.Code(26);
    record.Member(1, "SetId", &ArtifactReward::setId);
    record.Member(2, "SlotId", &ArtifactReward::slotId);
    record.Member(3, "RarityId", &ArtifactReward::rarityId);
    record.Member(4, "Element", &ArtifactReward::element);
    record.Member(5, "Count", &ArtifactReward::count);
}

void ArtifactSetSelector::Describe(Record<ArtifactSetSelector>&) {}
void RolledArtifactSet::Describe(Record<RolledArtifactSet>& record) { record.Code(1); }
void SpecifiedArtifactSet::Describe(Record<SpecifiedArtifactSet>& record) {
    record.Code(2);
    record.Member(1, "_setId", &SpecifiedArtifactSet::setId);
}

void ArtifactSlotSelector::Describe(Record<ArtifactSlotSelector>&) {}
void RolledArtifactSlot::Describe(Record<RolledArtifactSlot>& record) { record.Code(1); }
void SpecifiedArtifactSlot::Describe(Record<SpecifiedArtifactSlot>& record) {
    record.Code(2);
    record.Member(1, "_slotId", &SpecifiedArtifactSlot::slotId);
}

void ArtifactBoxReward::Describe(Record<ArtifactBoxReward>& record) {
    record.Code(27);
    record.Member(1, "SetSelector", &ArtifactBoxReward::setSelector);
    record.Member(2, "SlotSelector", &ArtifactBoxReward::slotSelector);
    record.Member(3, "RarityId", &ArtifactBoxReward::rarityId);
    record.Member(4, "Element", &ArtifactBoxReward::element);
    record.Member(5, "Count", &ArtifactBoxReward::count);
    record.AfterRead([](ArtifactBoxReward& box) { // a missing selector means a random choice
        if (!box.setSelector) box.setSelector = RolledArtifactSet();
        if (!box.slotSelector) box.slotSelector = RolledArtifactSlot();
    });
}

} // namespace vettle
