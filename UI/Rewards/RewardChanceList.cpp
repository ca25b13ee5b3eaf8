#include "UI/Rewards/RewardChanceList.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Services/GameServices.h"
#include "Services/Session/BackendClient.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardLists.h"

namespace vettle {
namespace {

std::vector<WeightedReward> ResolveToView(const std::vector<WeightedReward>& rewards) {
    std::vector<WeightedReward> resolved;
    for (const WeightedReward& weighted : rewards) {
        const auto shown =
            GetResolvedRewardsToView(List<Poly<PlayerReward>>{weighted.reward}, Services().backend.Player());
        if (shown.IsEmpty())
            LogWarning("The reward does not contain any converted rewards.");
        else
            resolved.push_back({shown[0], weighted.weight});
        if (shown.Size() > 1) LogWarning("Multiple converted rewards were found.");
    }
    return resolved;
}

// Only blueprints and currencies are also sorted by rarity and amount, because a chest contains nothing else.
struct ChanceRank {
    int weight;
    Rarity rarity{};
    int amount = 1;

    explicit ChanceRank(const WeightedReward& weighted) : weight(weighted.weight) {
        const RewardGroup group = GroupOf(*weighted.reward);
        if (group != RewardGroup::Blueprint && group != RewardGroup::Currency) return;
        rarity = GetRarity(*weighted.reward);
        amount = GetRewardAmount(*weighted.reward);
    }
    auto operator<=>(const ChanceRank&) const = default;
};

} // namespace

void RewardChanceList::Show(const std::vector<WeightedReward>& rewards) {
    std::vector<WeightedReward> sorted = ResolveToView(rewards);
    std::ranges::stable_sort(sorted, std::greater(), [](const WeightedReward& each) { return ChanceRank(each); });
    std::int64_t total = 0;
    for (const WeightedReward& each : sorted) total += each.weight;
    if (total < 1) return;
    for (const auto& [reward, weight] : sorted) {
        auto& item = Build<RewardChanceItem>(Content(), "item");
        item.SetPercentage(static_cast<float>(weight) / static_cast<float>(total) * 100);
        _rows.push_back({&item, reward});
    }
    FillRowsAsync();
}

bool RewardChanceList::HasAny(const Filter& filter) const {
    return std::ranges::any_of(_rows, [&](const Row& row) { return filter(*row.reward); });
}

void RewardChanceList::ShowOnly(const Filter& filter) {
    for (const Row& row : _rows) row.item->SetActive(filter(*row.reward));
    RefreshItemInfoGroup();
}

void RewardChanceList::RefreshItemInfoGroup() const {
    std::vector<RewardItemViewBase*> cells;
    for (const Row& row : _rows)
        if (row.cell && row.item->IsActiveSelf()) cells.push_back(row.cell);
    CreateItemInfoGroup(cells);
}

// The percentages appear at once, the cells a few in each frame.
Task<> RewardChanceList::FillRowsAsync() {
    constexpr std::size_t kMaxPerFrame = 10;
    for (std::size_t i = 0; i < _rows.size(); ++i) {
        if (i > 0 && i % kMaxPerFrame == 0) co_await NextFrame();
        const auto cells = CreateRewardCells({_rows[i].reward}, _rows[i].item->Place(),
                                             {.tooltipAnchorPosition = TooltipAnchorPosition::MiddleBottom});
        _rows[i].cell = cells.front();
    }
    RefreshItemInfoGroup();
}

} // namespace vettle
