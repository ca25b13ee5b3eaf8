#pragma once

#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Offers/LocationId.h"
#include "SharedCode/Offers/PromoSettings.h"

namespace vettle {

struct PlayerReward;
struct PlayerSegmentInfoBase;
class PlayerModelBase;

struct FirstIAPBonusPriorityPerSegment {
    ConfigRef<PlayerSegmentInfoBase> segment; // null: all players
    int priority = 0;

    static void Describe(Record<FirstIAPBonusPriorityPerSegment>& record);
};

struct FirstIAPBonusPromoInfo {
    List<LocationId> enabledPromoLocations;
    List<Owned<FirstIAPBonusPriorityPerSegment>> priorityPerSegment;
    Owned<PromoAutoShowSettings> autoShow;

    int GetPriority(const PlayerModelBase& player) const; // of the first segment that includes the player, or -1

    static void Describe(Record<FirstIAPBonusPromoInfo>& record);
};

struct FirstIAPBonusStep {
    List<Poly<PlayerReward>> rewards;

    static void Describe(Record<FirstIAPBonusStep>& record);
};

struct FirstIAPBonusConfig {
    FirstIAPBonusId firstIAPBonusId;
    bool isActive = false;
    List<Owned<FirstIAPBonusStep>> steps;
    ModelDuration stepClaimInterval;
    SectionId shopSectionRedirection;
    List<ModuleTemplateId> robotVisual;
    Text animation;
    Rarity rarityVisual{};
    Owned<FirstIAPBonusPromoInfo> promoInfo;

    static void Describe(Record<FirstIAPBonusConfig>& record);
};

} // namespace vettle
