#include "UI/Rewards/RewardLists.h"

#include "Services/GameServices.h"
#include "Services/Session/BackendClient.h"
#include "Services/Sound/AudioService.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Modules/InventoryData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "UI/Rewards/RewardTraits.h"

namespace vettle {

template <class Reward>
static List<Poly<PlayerReward>> Resolve(const List<Poly<Reward>>& rewards, const PlayerModel& player) {
    List<Poly<PlayerReward>> resolved = Empty;
    for (const Poly<Reward>& reward : rewards)
        if (const auto* const standsForOthers = reward.template As<IResolvableMetaReward>())
            resolved.AddRange(standsForOthers->ResolveRewardsToView(player));
        else if (reward)
            resolved.Add(Poly<PlayerReward>(reward));
    return resolved;
}

List<Poly<PlayerReward>> GetResolvedRewardsToView(const List<Poly<PlayerRewardRoot>>& rewards,
                                                  const PlayerModel& player) {
    return Resolve(rewards, player);
}
List<Poly<PlayerReward>> GetResolvedRewardsToView(const List<Poly<PlayerReward>>& rewards, const PlayerModel& player) {
    return Resolve(rewards, player);
}

List<Poly<PlayerReward>> ReplaceNewBlueprints(const List<Poly<PlayerReward>>& rewards) {
    List<Poly<PlayerReward>> shown = Empty;
    std::set<ModuleTemplateId> found;
    for (const Poly<PlayerReward>& reward : rewards) {
        const auto* const blueprint = reward.As<BlueprintReward>();
        const bool isNew =
            blueprint && IsNewModule(blueprint->templateId) && found.insert(blueprint->templateId).second;
        if (!isNew) {
            shown.Add(reward);
            continue;
        }
        shown.Add(ModuleReward(blueprint->templateId));
        if (blueprint->amount > 1) shown.Add(BlueprintReward(blueprint->templateId, blueprint->amount - 1));
    }
    return shown;
}

List<Poly<PlayerReward>> GetRarestFirst(const List<Poly<PlayerReward>>& rewards) {
    struct Entry {
        const Poly<PlayerReward>* reward;
        RewardGroup group;
        Rarity rarity;
        int amount; // 0 for groups that are not sorted by amount
    };
    std::vector<Entry> entries;
    for (const Poly<PlayerReward>& reward : rewards) {
        if (reward.IsNull()) continue;
        const RewardGroup group = GroupOf(*reward);
        const bool isSortedByAmount =
            group == RewardGroup::Blueprint || group == RewardGroup::SparePartBox || group == RewardGroup::Currency;
        const RewardLook look = LookOf(*reward);
        entries.push_back({&reward, group, look.rarity, isSortedByAmount ? look.amount.value_or(1) : 0});
    }
    std::ranges::stable_sort(entries, [](const Entry& a, const Entry& b) {
        return std::tuple(a.group, b.rarity, b.amount) < std::tuple(b.group, a.rarity, a.amount);
    });
    List<Poly<PlayerReward>> sorted = Empty;
    for (const Entry& entry : entries) sorted.Add(*entry.reward);
    return sorted;
}

List<Poly<PlayerReward>> GetSortedByRarity(const List<Poly<PlayerReward>>& rewards) {
    List<Poly<PlayerReward>> sorted = GetRarestFirst(rewards);
    sorted.RemoveIf([](const Poly<PlayerReward>& reward) {
        const RewardGroup group = GroupOf(*reward);
        return group == RewardGroup::Module || group == RewardGroup::Unlock;
    });
    return sorted;
}

List<Poly<PlayerReward>> WithoutExpiredRewards(List<Poly<PlayerReward>> rewards) {
    rewards.RemoveIf(
        [](const Poly<PlayerReward>& reward) { return reward && !reward->CanBeGranted(Services().backend.Player()); });
    return rewards;
}

bool HasRewardScreen(const List<Poly<PlayerReward>>& rewards) {
    return std::ranges::any_of(
        rewards, [](const Poly<PlayerReward>& reward) { return reward && GroupOf(*reward) != RewardGroup::Unlock; });
}

std::string JoinNames(const List<Poly<PlayerReward>>& rewards) {
    std::string names;
    for (const Poly<PlayerReward>& reward : rewards) {
        const RewardLook look = LookOf(*reward);
        if (!names.empty()) names += ", ";
        if (look.amount.value_or(1) > 1) names += FormattedAmount(*look.amount) + (look.isCounted ? " " : " × ");
        names += GetName(look);
    }
    return names;
}

Rarity GetRarity(const PlayerReward& reward) {
    return GroupOf(reward) == RewardGroup::Unlock ? Rarity::Common : LookOf(reward).rarity;
}

int GetExperienceRewardsAmount(const List<Poly<PlayerReward>>& rewards) {
    int amount = 0;
    for (const Poly<PlayerReward>& reward : rewards) {
        const auto* const currency = reward.As<CurrencyReward>();
        if (const auto* const experience = reward.As<PlayerExperienceReward>())
            amount += experience->amount;
        else if (currency && currency->type == CurrenciesType::XP)
            amount += currency->amount;
    }
    return amount;
}

bool IsNewModule(const ModuleTemplateId& templateId) {
    return !Services().backend.Player().Inventory().IsModuleUnlocked(templateId);
}

void PlayTargetRaritySound(Rarity rarity) {
    constexpr std::array kSounds{GameSound::GachaOpeningRarityCommon, GameSound::GachaOpeningRarityUncommon,
                                 GameSound::GachaOpeningRarityRare, GameSound::GachaOpeningRarityEpic,
                                 GameSound::GachaOpeningRarityLegendary};
    const auto index = static_cast<std::size_t>(rarity);
    if (index < kSounds.size()) Services().audio.PlaySound(kSounds[index]);
}

} // namespace vettle
