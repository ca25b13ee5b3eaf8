#include "UI/Rewards/ItemInfo.h"

#include "Platform/Engine/Core/Letters.h"
#include "Services/Player/MetaRewardService.h"
#include "Services/Session/BackendClient.h"
#include "Services/StaticData/CommonStaticData.h"
#include "Services/Texts/Amounts.h"
#include "Services/Texts/NameKeys.h"
#include "SharedCode/Artifacts/ArtifactRewards.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RandomRewards.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "UI/Controls/Translate.h"
#include "UI/Rewards/RewardLists.h"
#include "UI/Rewards/RewardTraits.h"

namespace vettle {
namespace {

// The keys of these texts end with "_description", or with "_received_description" for items that the player already
// has.
std::string Describe(const std::string& kind, bool isReceived, const auto&... values) {
    return Translate("feature_item_info_popup_" + kind + (isReceived ? "_received" : "") + "_description", values...);
}

std::string NameOf(ElementType element) {
    const ElementStaticData* const data = StaticData().elements->Find(element);
    return data ? Translate(data->elementShort) : "";
}

std::shared_ptr<ItemViewModel> MakeItem(Poly<PlayerReward> reward, bool isNew = false) {
    return std::make_shared<ItemViewModel>(ItemViewModel{.item = std::move(reward), .isNew = isNew});
}

struct NamedCandidate {
    std::string name;
    ItemInfoCandidate candidate;
    bool isMissing = false;
};

std::vector<ItemInfoCandidate> Sorted(std::vector<NamedCandidate> named) {
    std::ranges::stable_sort(named, [](const NamedCandidate& a, const NamedCandidate& b) {
        return a.isMissing != b.isMissing ? b.isMissing : CompareIgnoringCase(a.name, b.name) < 0;
    });
    std::vector<ItemInfoCandidate> sorted;
    for (NamedCandidate& entry : named) sorted.push_back(std::move(entry.candidate));
    return sorted;
}

NamedCandidate MakeCandidate(Poly<PlayerReward> reward, float chance, bool isNew = false) {
    const RewardLook look = LookOf(*reward);
    return {GetName(look), {MakeItem(std::move(reward), isNew), chance}, look.isMissing};
}

class Describer {
public:
    explicit Describer(const ItemViewModel& item)
        : _item(item), _isReceived(item.claimState == RewardClaimState::Claimed) {}

    ItemInfo operator()(const Poly<PlayerReward>& reward) const {
        if (const auto* const blueprint = reward.As<BlueprintReward>()) return Show(*blueprint);
        if (const auto* const module = reward.As<ModuleReward>()) return ShowModule(module->moduleTemplateId);
        if (const auto* const artifact = reward.As<ArtifactReward>()) return Show(*artifact);
        if (const auto* const box = reward.As<ArtifactBoxReward>()) return Show(*box);
        if (const auto* const box = reward.As<SparePartBoxReward>()) return Show(*box);
        if (const auto* const blueprint = reward.As<RandomBlueprintReward>()) return Show(*blueprint);
        if (const auto* const tokens = reward.As<PrintTokenCaseReward>()) return Show(*tokens);
        const auto* const linked = reward.As<ICurrencyStaticDataLinkedReward>();
        if (const auto* const look = linked ? Services().metaRewards.GetStaticDataByMetaReward(*linked) : nullptr)
            return ShowCurrency(*look, linked->amount);
        throw std::invalid_argument("the item info does not explain such a reward");
    }
    ItemInfo operator()(const ModuleItem& module) const { return ShowModule(module.templateId); }
    ItemInfo operator()(const CountedItem& counted) const { return ShowCurrency(*counted.look, counted.amount); }
    ItemInfo operator()(const ModuleSetItem& set) const { // without a name, because the player names the robot
        return {.title = Translate("feature_item_info_popup_robot_build_title"),
                .description = Describe("robot_build", false),
                .rarity = set.rarity};
    }

private:
    ItemInfo About(const PlayerReward& reward, std::string title, std::string description) const {
        const RewardLook look = LookOf(reward);
        return {std::move(title), std::move(description), GetName(look), GetDescription(look), look.rarity};
    }

    // The title is the kind of the currency, the name is the currency itself.
    ItemInfo ShowCurrency(const CurrencyStaticData& look, int amount) const {
        const char* const key = amount < 0    ? "feature_item_info_popup_description_lost"
                                : _isReceived ? "feature_item_info_popup_print_tokens_case_description"
                                              : "feature_item_info_popup_progress_token_description";
        const std::string name = Translate(look.nameLocalizationKey);
        const std::int64_t size = std::abs(std::int64_t{amount});
        return {Translate(look.classLocalizationKey), Translate(key, FormattedAmount(size), name), name,
                Translate(look.descriptionLocalizationKey), look.rarity};
    }

    ItemInfo ShowModule(const ModuleTemplateId& id) const {
        return About(ModuleReward(id), Translate("feature_item_info_popup_module_title"), Describe("module", false));
    }
    ItemInfo Show(const BlueprintReward& reward) const {
        return About(reward, Translate("feature_item_info_popup_blueprint_title"),
                     _item.isNew ? Describe("module_blp", false)
                                 : Describe("blueprint", _isReceived, FormattedAmount(reward.amount)));
    }
    ItemInfo Show(const ArtifactReward& reward) const {
        return About(reward, Translate("txt_common_artifact"),
                     Describe("artifact", _isReceived, FormattedAmount(reward.count)));
    }
    ItemInfo Show(const SparePartBoxReward& reward) const {
        return About(reward, Translate("feature_item_info_popup_spare_part_box_title"),
                     Describe("spare_part_box", _isReceived, FormattedAmount(reward.amount), GetName(LookOf(reward))));
    }

    ItemInfo Show(const PrintTokenCaseReward& reward) const {
        const std::string count = FormattedAmount(reward.count);
        ItemInfo info = About(reward, Translate("feature_item_info_popup_print_tokens_case_title"),
                              _isReceived ? Translate("feature_item_info_popup_print_tokens_case_description", count,
                                                      Translate("common_currency_print_token"))
                                          : Translate("feature_item_info_popup_print_tokens_case_description2", count));
        const List<Poly<PlayerReward>> pool = PrintTokenCaseReward::GetPrintTokenPool(Services().backend.Player());
        std::vector<NamedCandidate> candidates;
        for (const Poly<PlayerReward>& token : pool)
            candidates.push_back(MakeCandidate(token, 1 / static_cast<float>(pool.Size())));
        info.candidates = Sorted(std::move(candidates));
        return info;
    }

    ItemInfo Show(const RandomBlueprintReward& reward) const {
        std::string kind = "encrypted_module_blueprint";
        if (reward.moduleType != ModuleType::None) kind += "_type";
        if (reward.element != ElementType::None) kind += "_element";
        const std::string type =
            reward.moduleType == ModuleType::None ? "" : Translate(GetModuleTypeLocalizedKey(reward.moduleType));
        ItemInfo info = About(reward, Translate("feature_item_info_popup_encrypted_module_blueprint_title"),
                              Describe(kind, _isReceived, FormattedAmount(reward.count),
                                       Translate(GetRarityNameKey(reward.rarity)), NameOf(reward.element), type));
        const std::vector<ModuleTemplateId> pool = reward.GetBlueprintPool(Services().backend.Player().Config());
        std::vector<NamedCandidate> candidates;
        for (const ModuleTemplateId& module : pool)
            candidates.push_back(
                MakeCandidate(BlueprintReward(module, 1), 1 / static_cast<float>(pool.size()), IsNewModule(module)));
        info.candidates = Sorted(std::move(candidates));
        return info;
    }

    ItemInfo Show(const ArtifactBoxReward& reward) const {
        std::string kind = "encrypted_artifact";
        if (!reward.SetId().IsNull())
            kind += "_set";
        else if (!reward.SlotId().IsNull())
            kind += "_type";
        if (reward.element != ElementType::None) kind += "_element";
        const LocalizationKey narrowedTo = LookOf(reward).setName; // empty: the box may contain any artifact
        ItemInfo info = About(reward, Translate("feature_item_info_popup_encrypted_artifact_title"),
                              Describe(kind, _isReceived, FormattedAmount(reward.count),
                                       Translate(GetRarityNameKey(reward.rarityId)), NameOf(reward.element),
                                       narrowedTo.IsEmpty() ? "" : Translate(narrowedTo)));
        std::vector<NamedCandidate> candidates;
        for (const auto& [artifact, chance] : reward.GetPossibleArtifacts(Services().backend.Player().Config()))
            candidates.push_back(MakeCandidate(artifact, chance.ToFloat()));
        info.candidates = Sorted(std::move(candidates));
        return info;
    }

    const ItemViewModel& _item;
    const bool _isReceived;
};

} // namespace

ItemInfo DescribeItem(const ItemViewModel& item) { return std::visit(Describer(item), item.item); }
bool HasItemInfo(const ItemViewModel& item) { return !item.Reward() || GroupOf(*item.Reward()) != RewardGroup::Unlock; }

} // namespace vettle
