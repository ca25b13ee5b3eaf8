#include "Platform/Records/Record.h"
#include "Platform/Values/Format.h"
#include "SharedCode/Chests/TLEChestEvent.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/LiveOps/EventValidation.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RewardKinds.h"

namespace vettle {

bool TLEChestEventContent::ShouldWarnAboutOverlapWith(const LiveOpsEventContent& other) const {
    const auto* chest = dynamic_cast<const TLEChestEventContent*>(&other);
    return chest ? chest->keyId == keyId : LiveOpsEventContent::ShouldWarnAboutOverlapWith(other);
}

static std::vector<const BlueprintReward*> BlueprintsIn(const TLEChestEventContent& chest) {
    std::vector<const BlueprintReward*> blueprints;
    for (const Owned<TLEChestRewardItem>& item : chest.rewardsToDrop)
        if (const auto* blueprint = item ? item->reward.As<BlueprintReward>() : nullptr)
            blueprints.push_back(blueprint);
    return blueprints;
}

// If one of these were 0, chests or keys would cost nothing, or paid keys would be converted to nothing.
static void CheckPrices(const TLEChestEventContent& chest, ConfigValidationResult& problems) {
    const auto require = [&](const char* column, int number) {
        if (number < 1) problems.Error("TLEChest", "", Format("{0} is less than 1", number), column);
    };
    require("BuyX1Price", chest.buyX1Price);
    require("KeyPriceInVuvo", chest.keyPriceInVuvo);
    require("ConversionRateToStandaloneKey", chest.conversionRateToStandaloneKey);
    if (chest.guaranteeDropType == GuaranteeDropType::None) return;
    require("DropsForGuaranteedRewardCount", chest.dropsForGuaranteedRewardCount);
    if (chest.dropsForGuaranteedRewardCount == 1)
        problems.Warning(
            "TLEChest", "",
            Format("each print brings something {0}. Where nothing is guaranteed, GuaranteeDropType is None",
                   chest.guaranteedRewardRarity),
            "DropsForGuaranteedRewardCount");
}

void TLEChestEventContent::Validate(ConfigValidationResult& problems, const SharedConfigBase& base) const {
    const auto& config = static_cast<const SharedGameConfig&>(base);
    const auto report = [&](std::string message) { problems.Error("TLEChest", "", std::move(message)); };
    CheckPrices(*this, problems);
    const auto blueprints = BlueprintsIn(*this);
    const auto isGuaranteed = [&](const BlueprintReward* blueprint) {
        const ModuleSharedData* module = config.modulesConfig.Find(blueprint->templateId);
        return module && module->rarity == guaranteedRewardRarity;
    };
    if (guaranteeDropType != GuaranteeDropType::None && std::ranges::none_of(blueprints, isGuaranteed))
        report(Format("Guarantee Reward Rarity {0} is not found in RewardsToDrop", ToName(guaranteedRewardRarity)));
    if (rewardsToDrop.IsNull()) return;
    if (std::ranges::none_of(rewardsToDrop, [](const auto& item) { return item && item->weight > 0; }))
        report("No reward has a weight above 0, so nothing could be drawn for a key");

    for (int i = 0; i < rewardsToDrop.Size(); ++i) {
        const PlayerReward* reward =
            rewardsToDrop[i] && rewardsToDrop[i]->reward ? &*rewardsToDrop[i]->reward : nullptr;
        const auto* blueprint = dynamic_cast<const BlueprintReward*>(reward);
        if (!blueprint && !dynamic_cast<const CurrencyReward*>(reward))
            report(Format("Reward at index {0} contains forbidden reward: {1}. Only Blueprint or Currency rewards "
                          "allowed",
                          i, reward ? FamilyOf<PlayerReward>().ClassOf(*reward)->table().name : "none"));
        else if (blueprint && blueprint->amount != 1)
            report(Format("Reward at index {0} contains blueprint with amount {1}. Only amount 1 is allowed for "
                          "blueprints",
                          i, blueprint->amount));
    }
    for (int i = 0; i < widgets.Size(); ++i) {
        const auto* set = widgets[i].As<TLEChestWidgetDataModulesSet>();
        if (!set) continue;
        if (!set->modules.Find(ModuleType::Skeleton)) {
            report(Format("Widget at index {0} does not have skeleton for the set", i));
            continue;
        }
        for (const auto& [type, id] : set->modules) {
            const ModuleSharedData* module = config.modulesConfig.Find(id);
            if ((module ? module->type : ModuleType::None) != type)
                report(Format("Widget at index {0} has wrong robot setup for {1}", i, ToName(type)));
            if (std::ranges::none_of(blueprints, [&](auto* blueprint) { return blueprint->templateId == id; }))
                report(Format("Widget at index {0} uses {1} that is not in Rewards list", i, id));
        }
    }
}

} // namespace vettle
