#include "Platform/Records/Record.h"
#include "SharedCode/CodedClasses.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/LiveEventRewards.h"

namespace vettle {

ClassesOfFeature RewardClasses() {
    static constexpr CodedClass classes[]{
        Coded<CurrencyReward>(),
        Coded<TLEChestKeyReward>(),
        Coded<TLEDayByDayXPReward>(),
        Coded<TLEChestKeyRewardContainer>(),
        Coded<TLEDayByDayXPRewardContainer>(),
        Coded<CurrencyMetaResource>(),
        Coded<TLEChestKeyMetaResource>(),
        Coded<BossFightTicketMetaResource>(),
    };
    return classes;
}

} // namespace vettle
