#include "UI/Rewards/RewardTraits.h"

#include "Platform/Records/Families.h"
#include "Services/GameServices.h"
#include "Services/Player/MetaRewardService.h"
#include "Services/Player/UnlocksResourceProvider.h"
#include "Services/Robots/ArtifactsResourceProvider.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/ModulesResourceProvider.h"
#include "Services/Session/BackendClient.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactRewards.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RandomRewards.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "UI/Controls/Translate.h"

namespace vettle {
namespace {

const SharedGameConfig& Config() { return Services().backend.Player().Config(); }
template <class Provider> const Provider& Resources() {
    if (const auto* const provider = Services().resourceContainer.GetResourceProvider<Provider>()) return *provider;
    throw std::logic_error("the looks of rewards have not been loaded");
}

std::string SpriteOf(const SpriteId& sprite) { return sprite.String(); }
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

std::string GroundOfBlueprint(Rarity rarity) {
    return SpriteOf(Resources<ModulesResourceProvider>().ranks->GetBlueprintRarityBG(rarity));
}

RewardLook Show(const BlueprintReward& reward) {
    RewardLook look = LookOfModule(reward.templateId, reward.amount);
    look.ground = GroundOfBlueprint(look.rarity);
    look.setSprite = "blueprint_mark";
    return look;
}

RewardLook Show(const RandomBlueprintReward& reward) {
    const ModuleTypeIcon* const icon =
        Resources<ModulesResourceProvider>().moduleTypeIcons->GetSpriteByType(reward.moduleType);
    return {.sprite = icon ? SpriteOf(icon->sprite) : "blueprint_any",
            .rarity = reward.rarity,
            .amount = reward.count,
            .elementSprite = SpriteOfElement(reward.element),
            .setSprite = "blueprint_mark",
            .ground = GroundOfBlueprint(reward.rarity),
            .name = "feature_item_info_popup_encrypted_module_blueprint_title"};
}

const ArtifactSetStaticData* FindSet(const ArtifactSetId& id) {
    const ArtifactSetConfig* const set = Config().artifactSetsConfig.Find(id);
    return set ? Resources<ArtifactsResourceProvider>().GetSet(set->staticDataAddressableKey) : nullptr;
}
std::string SpriteOfSet(const ArtifactSetStaticData& set) {
    return set.slotArts.IsEmpty() ? "" : SpriteOf(set.slotArts[0].artSprite);
}
const ArtifactSlotStaticData* FindSlot(const ArtifactSlotId& id) {
    const ArtifactSlotConfig* const slot = Config().artifactSlotsConfig.Find(id);
    return slot ? Resources<ArtifactsResourceProvider>().GetSlot(slot->staticDataAddressableKey) : nullptr;
}

// The picture shows the slot and the badge shows the set, because sets may share a passive ability.
RewardLook Show(const ArtifactReward& reward) {
    const ArtifactSetStaticData* const set = FindSet(reward.setId);
    const ArtifactSlotStaticData* const slot = FindSlot(reward.slotId);
    if (!set || !slot) return {.sprite = "", .rarity = reward.rarityId, .amount = reward.count, .isMissing = true};
    return {.sprite = SpriteOf(slot->typeSprite),
            .rarity = reward.rarityId,
            .amount = reward.count,
            .elementSprite = SpriteOfElement(reward.element),
            .setSprite = SpriteOfSet(*set),
            .level = 1,
            .name = slot->nameLocalizationKey,
            .description = slot->descriptionLocalizationKey,
            .setName = set->nameLocalizationKey,
            .value = reward.count};
}

RewardLook Show(const ArtifactBoxReward& reward) {
    const bool hasSet = !reward.SetId().IsNull();
    const ArtifactSetStaticData* const set = hasSet ? FindSet(reward.SetId()) : nullptr;
    const ArtifactSlotStaticData* const slot = hasSet ? nullptr : FindSlot(reward.SlotId());
    const ArtifactBoxStaticData& box = *Resources<ArtifactsResourceProvider>().box;
    return {.sprite = "artifact_box",
            .rarity = reward.rarityId,
            .amount = reward.count,
            .elementSprite = SpriteOfElement(reward.element),
            .setSprite = set    ? SpriteOfSet(*set)
                         : slot ? SpriteOf(slot->typeSprite)
                                : "",
            .name = box.nameLocalizationKey,
            .description = box.descriptionLocalizationKey,
            .setName = set    ? set->nameLocalizationKey
                       : slot ? slot->nameLocalizationKey
                              : LocalizationKey(),
            .value = reward.count,
            .isMissing = hasSet && !set};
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
            .worth = FormatSparePartsValue(box->sparePartsValue),
            .name = look->nameLocalizationKey,
            .description = look->descriptionLocalizationKey};
}

RewardLook Show(const PrintTokenCaseReward& reward) {
    return {.sprite = "print_token_case",
            .rarity = PrintTokenCaseReward::ShownRarity,
            .amount = reward.count,
            .name = "common_txt_print_token_case",
            .description = "common_txt_print_token_case_desc"};
}

RewardLook Show(const ICurrencyStaticDataLinkedReward& reward) {
    const CurrencyStaticData* const look = Services().metaRewards.GetStaticDataByMetaReward(reward);
    if (look) return LookOf(*look, reward.amount);
    return {.sprite = "", .amount = reward.amount, .isMissing = true};
}

// Unlocks, passes and frames, which the player gets only once.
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
    bool (*matches)(const PlayerReward& reward);
    RewardGroup group;
    RewardLook (*show)(const PlayerReward& reward);
};

template <class Reward> constexpr RewardTraits Row(RewardGroup group) {
    return {[](const PlayerReward& reward) { return dynamic_cast<const Reward*>(&reward) != nullptr; }, group,
            [](const PlayerReward& reward) { return Show(dynamic_cast<const Reward&>(reward)); }};
}

constexpr std::array kTraits{
    // the first matching row counts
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
    return *std::ranges::find_if(kTraits, [&](const RewardTraits& traits) { return traits.matches(reward); });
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

std::string FormatSparePartsValue(int value) {
    constexpr int kShortened = 10'000;
    constexpr int kMillion = 1'000'000; // from here on, `FormattedAmount` is short enough
    if (value < kShortened || value >= kMillion) return FormattedAmount(value);
    std::string thousands = Translate("common_numbers_text_thousands", value / 1000);
    std::erase(thousands, ' '); // saves room
    return thousands;
}

std::string GetName(const RewardLook& look) {
    const std::string name = Translate(look.name, look.value);
    return look.level > 0 ? Translate("common_artifact_name", Translate(look.setName), name) : name;
}
std::string GetDescription(const RewardLook& look) {
    return look.description.IsEmpty() ? "" : Translate(look.description, look.value);
}

int GetRewardAmount(const PlayerReward& reward) { return LookOf(reward).amount.value_or(1); }

} // namespace vettle
