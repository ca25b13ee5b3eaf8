#include "SharedCode/PaidFeatures/FirstIAPBonusConfig.h"

#include "Platform/Model/PlayerProperties.h"
#include "Platform/Records/Record.h"
#include "SharedCode/Offers/PromoSettings.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

int FirstIAPBonusPromoInfo::GetPriority(const PlayerModelBase& player) const {
    for (const Owned<FirstIAPBonusPriorityPerSegment>& entry : priorityPerSegment)
        if (!entry->segment || entry->segment->Includes(player)) return entry->priority;
    return -1;
}

void FirstIAPBonusPriorityPerSegment::Describe(Record<FirstIAPBonusPriorityPerSegment>& record) {
    record.Member(1, "Segment", &FirstIAPBonusPriorityPerSegment::segment);
    record.Member(2, "Priority", &FirstIAPBonusPriorityPerSegment::priority);
}

void FirstIAPBonusPromoInfo::Describe(Record<FirstIAPBonusPromoInfo>& record) {
    record.Member(1, "EnabledPromoLocations", &FirstIAPBonusPromoInfo::enabledPromoLocations);
    record.Member(2, "PriorityPerSegment", &FirstIAPBonusPromoInfo::priorityPerSegment);
    record.Member(3, "AutoShow", &FirstIAPBonusPromoInfo::autoShow);
}

void FirstIAPBonusStep::Describe(Record<FirstIAPBonusStep>& record) {
    record.Member(1, "Rewards", &FirstIAPBonusStep::rewards);
}

void FirstIAPBonusConfig::Describe(Record<FirstIAPBonusConfig>& record) {
    record.Member(1, "FirstIAPBonusId", &FirstIAPBonusConfig::firstIAPBonusId);
    record.Member(2, "IsActive", &FirstIAPBonusConfig::isActive);
    record.Member(3, "Steps", &FirstIAPBonusConfig::steps);
    record.Member(4, "StepClaimInterval", &FirstIAPBonusConfig::stepClaimInterval);
    record.Member(5, "ShopSectionRedirection", &FirstIAPBonusConfig::shopSectionRedirection);
    record.Member(6, "RobotVisual", &FirstIAPBonusConfig::robotVisual);
    record.Member(7, "Animation", &FirstIAPBonusConfig::animation);
    record.Member(8, "RarityVisual", &FirstIAPBonusConfig::rarityVisual);
    record.Member(9, "PromoInfo", &FirstIAPBonusConfig::promoInfo);
    record.Key(&FirstIAPBonusConfig::firstIAPBonusId);
}

} // namespace vettle
