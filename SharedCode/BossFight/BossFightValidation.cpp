#include "Platform/Values/Format.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Abilities/SkillEffects.h"
#include "SharedCode/BossFight/BossFightContent.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/LiveOps/EndlessChest.h"
#include "SharedCode/LiveOps/EventValidation.h"

namespace vettle {

bool BossFightEventContent::ShouldWarnAboutOverlapWith(const LiveOpsEventContent& other) const {
    const auto* boss = dynamic_cast<const BossFightEventContent*>(&other);
    return boss ? boss->eventMatchingKey == eventMatchingKey : LiveOpsEventContent::ShouldWarnAboutOverlapWith(other);
}

static std::optional<std::string> FindArenaEffectProblem(const SharedGameConfig& config, const EffectId& id) {
    if (id.IsNull()) return std::nullopt;
    const EffectConfig* effect = config.effects.Find(id);
    if (!effect) return Format("ArenaPassiveEffectId references missing effect {0}.", id);
    if (IsDotEffect(effect->effectName)) return std::nullopt;
    return Format("ArenaPassiveEffectId {0} must reference a DOT effect only.", id);
}

void BossFightEventContent::Validate(ConfigValidationResult& problems, const SharedConfigBase& base) const {
    const auto& config = static_cast<const SharedGameConfig&>(base);
    const auto report = [&](std::string message) { problems.Error("BossFight", "", std::move(message)); };
    const auto check = [&](bool isGood, const char* message) {
        if (!isGood) report(message);
        return isGood;
    };
    if (!check(!bundleAssetKey.IsEmpty(), "BundleAssetKey is required")) return;
    ReportOuterWhitespace(problems, "BossFight", "RewardAssetKey", rewardAssetKey);
    if (!check(!rewardAssetKey.IsEmpty(), "RewardAssetKey is required") ||
        !check(!eventMatchingKey.IsNull() && !eventMatchingKey.String().empty(), "EventMatchingKey is required") ||
        !check(!bossNpcTemplateId.IsNull(), "BossNpcTemplateId is required") ||
        !check(!freeTicketRules.IsNull(), "FreeTicketRules is required"))
        return;
    check(freeTicketRules->initialTicketAmount >= 0, "FreeTicketRules.InitialTicketAmount must be non-negative.");
    check(freeTicketRules->regenedFreeTicketAmount >= 1,
          "FreeTicketRules.RegenedFreeTicketAmount must be greater than 0.");
    check(freeTicketRules->regenInterval > ModelDuration(), "FreeTicketRules.RegenInterval must be greater than 0.");
    check(!environmentId.IsNull(), "EnvironmentId is required.");
    check(baseBossLevel >= 1, "BaseBossLevel must be greater than 0.");
    check(entryTicketCost >= 1, "EntryTicketCost must be greater than 0.");
    if (auto problem = FindPriceProblem(premiumPrice, "PremiumPrice", /*isFreeAllowed*/ false, config))
        report(std::move(*problem));
    check(premiumPassBonusTicketAmount >= 0, "PremiumPassBonusTicketAmount must be non-negative.");
    check(completedBattlesToEnableSkip >= 0, "CompletedBattlesToEnableSkip must be non-negative.");
    check(skipBonusDamageMaxPercent >= 0, "SkipBonusDamageMaxPercent must be non-negative.");
    for (std::string& problem : FindEndlessChestProblems(config, endlessChestId)) report(std::move(problem));
    if (auto problem = FindArenaEffectProblem(config, arenaPassiveEffectId)) report(std::move(*problem));
}

} // namespace vettle
