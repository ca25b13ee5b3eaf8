#include "UI/Rewards/RewardTraits.h"

#include "Platform/Records/Families.h"
#include "Services/GameServices.h"
#include "Services/Player/MetaRewardService.h"
#include "Services/Player/UnlocksResourceProvider.h"
#include "Services/Robots/ArtifactsResourceProvider.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/ModulesResourceProvider.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactRewards.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RandomRewards.h"
#include "SharedCode/Rewards/RewardKinds.h"

namespace vettle {
namespace {

const SharedGameConfig& Config() { return Services().backend.Player().Config(); }
template <class Provider> const Provider& Resources() {
    if (const auto* const provider = Services().resourceContainer.GetResourceProvider<Provider>()) return *provider;
    throw std::logic_error("the looks of rewards have not been loaded");
}

std::string SpriteOf(const SpriteId& sprite) { return sprite.AsText().String(); }
std::string SpriteOfElement(ElementType element) {
    constexpr std::array kSprites{"", "element_fire", "element_water", "element_earth"};
    return kSprites.at(static_cast<std::size_t>(element));
}

RewardLook LookOfModule(const ModuleTemplateId& id, std::optional<int> amount) {
    const ModuleSharedData* const module = Config().modulesConfig.Find(id);
    const ModuleStaticData* const look = Resources<ModulesResourceProvider>().GetModuleStaticData(id);
    if (!module || !look) return {.sprite = "unknown", .amount = amount, .isMissing = true};
    return {.sprite = SpriteOf(look->baseIcon),
            .rarity = module->rarity,
            .amount = amount,
            .elementSprite = SpriteOfElement(module->element),
            .module = id,
            .name = look->nameLocalizationKey,
            .description = look->descriptionLocalizationKey};
}

RewardLook Show(const ModuleReward& reward) { return LookOfModule(reward.moduleTemplateId, {}); }
RewardLook Show(const BlueprintReward& reward) { return LookOfModule(reward.templateId, reward.amount); }

RewardLook Show(const RandomBlueprintReward& reward) {
    const ModuleTypeIcon* const icon =
        Resources<ModulesResourceProvider>().moduleTypeIcons->GetSpriteByType(reward.moduleType);
    return {.sprite = icon ? SpriteOf(icon->sprite) : "blueprint_any",
            .rarity = reward.rarity,
            .amount = reward.count,
            .elementSprite = SpriteOfElement(reward.element),
            .name = "feature_item_info_popup_encrypted_module_blueprint_title"};
}

std::string SpriteOfSet(const ArtifactSetConfig* set) {
    const PassiveAbilityConfig* const ability = set ? set->passiveAbility.Get() : nullptr;
    const PassiveAbilityStaticData* const look =
        ability ? Resources<ArtifactsResourceProvider>().GetPassiveAbility(ability->staticDataAddressableKey) : nullptr;
    return look ? SpriteOf(look->iconSprite) : "";
}

RewardLook Show(const ArtifactReward& reward) {
    const auto& resources = Resources<ArtifactsResourceProvider>();
    const ArtifactSetConfig* const set = Config().artifactSetsConfig.Find(reward.setId);
    const ArtifactSlotConfig* const slot = Config().artifactSlotsConfig.Find(reward.slotId);
    const auto* const setLook = set ? resources.GetSet(set->staticDataAddressableKey) : nullptr;
    const auto* const slotLook = slot ? resources.GetSlot(slot->staticDataAddressableKey) : nullptr;
    std::string setSprite = SpriteOfSet(set);
    const bool isMissing = !setLook || !slotLook || setSprite.empty();
    return {.sprite = isMissing ? "" : SpriteOf(setLook->GetArtSprite(slot->slotType)),
            .rarity = reward.rarityId,
            .amount = reward.count,
            .elementSprite = SpriteOfElement(reward.element),
            .setSprite = std::move(setSprite),
            .level = 1,
            .name = isMissing ? LocalizationKey() : slotLook->nameLocalizationKey,
            .description = isMissing ? LocalizationKey() : slotLook->descriptionLocalizationKey,
            .value = reward.count,
            .isMissing = isMissing};
}

RewardLook Show(const ArtifactBoxReward& reward) {
    const ArtifactSetId set = reward.SetId();
    std::string setSprite = set.AsText().IsNull() ? "" : SpriteOfSet(Config().artifactSetsConfig.Find(set));
    const bool isMissing = !set.AsText().IsNull() && setSprite.empty();
    const ArtifactBoxStaticData& box = *Resources<ArtifactsResourceProvider>().box;
    return {.sprite = "artifact_box",
            .rarity = reward.rarityId,
            .amount = reward.count,
            .elementSprite = SpriteOfElement(reward.element),
            .setSprite = std::move(setSprite),
            .name = box.nameLocalizationKey,
            .description = box.descriptionLocalizationKey,
            .value = reward.count,
            .isMissing = isMissing};
}

RewardLook Show(const SparePartBoxReward& reward) {
    const SparePartBoxConfig* const box = Config().sparePartBoxesConfig.Find(reward.boxId);
    const SparePartBoxStaticData* const look =
        box ? Resources<ArtifactsResourceProvider>().GetSparePartBox(box->staticDataAddressableKey) : nullptr;
    const Rarity rarity = box ? box->rarity : Rarity::Common;
    if (!look) return {.sprite = "", .rarity = rarity, .amount = reward.amount, .isMissing = true};
    return {.sprite = SpriteOf(look->iconSprite),
            .rarity = rarity,
            .amount = reward.amount,
            .name = look->nameLocalizationKey,
            .description = look->descriptionLocalizationKey};
}

RewardLook Show(const PrintTokenCaseReward& reward) {
    return {.sprite = "print_token_case",
            .rarity = PrintTokenCaseReward::ShownRarity,
            .amount = reward.count,
            .name = "common_txt_print_token_case"};
}

RewardLook Show(const ICurrencyStaticDataLinkedReward& reward) {
    const CurrencyStaticData* const look = Services().metaRewards.GetStaticDataByMetaReward(reward);
    if (look) return LookOf(*look, reward.amount);
    return {.sprite = "", .amount = reward.amount, .isMissing = true};
}

// Unlocks, passes, frames: what the player has once and for good.
RewardLook Show(const PlayerReward& reward) {
    const CodedClass* const kind = FamilyOf<PlayerReward>().ClassOf(reward);
    std::string name = kind ? std::string(kind->table().name) : "";
    if (const auto* const frame = dynamic_cast<const ProfileFrameReward*>(&reward))
        name += "/" + std::string(ToName(frame->frameType));
    const auto* const moduleClass = dynamic_cast<const ModuleClassUnlockReward*>(&reward);
    const UnlockStaticData* const look = Resources<UnlocksResourceProvider>().Find(name);
    if (!look) return {.sprite = "gift", .isMissing = true};
    return {.sprite = SpriteOf(look->sprite),
            .rarity = look->rarity,
            .name = look->nameLocalizationKey,
            .description = look->descriptionLocalizationKey,
            .value = moduleClass ? moduleClass->classLevel : 0};
}

struct RewardTraits {
    bool (*isOne)(const PlayerReward& reward);
    RewardGroup group;
    RewardLook (*show)(const PlayerReward& reward);
};

template <class Reward> constexpr RewardTraits Row(RewardGroup group) {
    return {[](const PlayerReward& reward) { return dynamic_cast<const Reward*>(&reward) != nullptr; }, group,
            [](const PlayerReward& reward) { return Show(dynamic_cast<const Reward&>(reward)); }};
}

constexpr std::array kTraits{
    // the first one that fits
    Row<ModuleReward>(RewardGroup::Module),
    Row<BlueprintReward>(RewardGroup::Blueprint),
    Row<RandomBlueprintReward>(RewardGroup::RandomBlueprint),
    Row<ArtifactReward>(RewardGroup::Artifact),
    Row<ArtifactBoxReward>(RewardGroup::ArtifactBox),
    Row<SparePartBoxReward>(RewardGroup::SparePartBox),
    Row<PrintTokenCaseReward>(RewardGroup::PrintTokenCase),
    Row<ICurrencyStaticDataLinkedReward>(RewardGroup::Currency),
    Row<PlayerReward>(RewardGroup::Unlock),
};

const RewardTraits& TraitsOf(const PlayerReward& reward) {
    return *std::ranges::find_if(kTraits, [&](const RewardTraits& traits) { return traits.isOne(reward); });
}

} // namespace

RewardLook LookOf(const PlayerReward& reward) { return TraitsOf(reward).show(reward); }
RewardGroup GroupOf(const PlayerReward& reward) { return TraitsOf(reward).group; }

RewardLook LookOf(const CurrencyStaticData& currency, int amount) {
    return {.sprite = SpriteOf(currency.sprite),
            .rarity = currency.rarity,
            .amount = amount,
            .name = currency.nameLocalizationKey,
            .description = currency.descriptionLocalizationKey,
            .isCounted = true};
}

int GetRewardAmount(const PlayerReward& reward) { return LookOf(reward).amount.value_or(1); }

} // namespace vettle
