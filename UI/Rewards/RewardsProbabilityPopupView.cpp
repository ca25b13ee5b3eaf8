#include "UI/Rewards/RewardsProbabilityPopupView.h"

#include "Platform/Engine/Core/Log.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "UI/Controls/Translate.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardLists.h"

namespace vettle {
namespace {

// From left to right. The first shows all, the last whatever is no blueprint.
constexpr std::array kTabs{ModuleType::None,     ModuleType::Skeleton,  ModuleType::Head, ModuleType::Torso,
                           ModuleType::LeftHand, ModuleType::RightHand, ModuleType::Legs, ModuleType::None};
constexpr int kAll = 0;

std::vector<WeightedReward> Resolve(const std::vector<WeightedReward>& rewards) {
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

// Only blueprints and currencies have ranks here: a chest holds nothing else.
struct Rank {
    int weight;
    Rarity rarity{};
    int amount = 1;

    explicit Rank(const WeightedReward& weighted) : weight(weighted.weight) {
        const RewardGroup group = GroupOf(*weighted.reward);
        if (group != RewardGroup::Blueprint && group != RewardGroup::Currency) return;
        rarity = GetRarity(*weighted.reward);
        amount = GetRewardAmount(*weighted.reward);
    }
    auto operator<=>(const Rank&) const = default;
};

ModuleType ModuleTypeOf(const Poly<PlayerReward>& reward) {
    const auto* const blueprint = reward.As<BlueprintReward>();
    const ModuleSharedData* const module =
        blueprint ? Services().backend.Player().Config().modulesConfig.Find(blueprint->templateId) : nullptr;
    return module ? module->type : ModuleType::None;
}

} // namespace

void RewardsProbabilityPopupView::DoInitialize() {
    const int minutes = static_cast<int>(payload.randomDuration.ToSeconds() / 60);
    _descriptionText->SetActive(payload.randomAmount >= 1 && payload.randomDuration > ModelDuration());
    _descriptionText->text = Translate("feature_reward_probability_popup_description", payload.randomAmount, minutes);
    if (payload.autoCloseOnSessionRenew) Listen(Services().appState.onSessionStarted, [this] { CloseAsync(); });
    CloseOn(*_closeButton);
    std::vector<WeightedReward> rewards = Resolve(payload.rewards);
    std::ranges::stable_sort(rewards, std::greater(), [](const WeightedReward& weighted) { return Rank(weighted); });
    CreateRows(rewards);
    ShowTabs();
    FillRowsAsync();
}

void RewardsProbabilityPopupView::CreateRows(const std::vector<WeightedReward>& rewards) {
    std::int64_t total = 0;
    for (const WeightedReward& weighted : rewards) total += weighted.weight;
    if (total < 1) return;
    for (const auto& [reward, weight] : rewards) {
        auto& item = Build<RewardChanceItem>(_items->Content(), "item");
        item.SetPercentage(static_cast<float>(weight) / static_cast<float>(total) * 100);
        _rows.push_back({&item, reward, ModuleTypeOf(reward)});
    }
}

// A choice of one is none.
void RewardsProbabilityPopupView::ShowTabs() {
    int shown = 0;
    for (int tab = kAll + 1; tab < _tabs.Count(); ++tab) {
        const ModuleType type = kTabs.at(static_cast<std::size_t>(tab));
        const bool exists = std::ranges::any_of(_rows, [&](const Row& row) {
            return row.type == type && (type != ModuleType::None || GroupOf(*row.reward) == RewardGroup::Currency);
        });
        _tabs[tab].SetActive(exists);
        shown += exists;
    }
    for (int tab = 0; tab < _tabs.Count(); ++tab) {
        if (shown < 2) _tabs[tab].SetActive(false);
        _tabs[tab].SetSubViewsState(false);
        _tabs[tab].OnClick([this, tab] { SelectTab(tab); });
    }
}

void RewardsProbabilityPopupView::SelectTab(int tab) {
    Services().audio.PlaySound(GameSound::ClickTab);
    for (const Row& row : _rows)
        row.item->SetActive(tab == kAll || row.type == kTabs.at(static_cast<std::size_t>(tab)));
    for (int i = 0; i < _tabs.Count(); ++i) _tabs[i].SetSubViewsState(i == tab);
    RefreshItemInfoGroup();
}

void RewardsProbabilityPopupView::RefreshItemInfoGroup() const {
    std::vector<RewardItemViewBase*> cells;
    for (const Row& row : _rows)
        if (row.cell && row.item->IsActiveSelf()) cells.push_back(row.cell);
    CreateItemInfoGroup(cells);
}

// Percentages are there at once, the cells follow some in a frame.
Task<> RewardsProbabilityPopupView::FillRowsAsync() {
    constexpr std::size_t mostInAFrame = 10;
    for (std::size_t i = 0; i < _rows.size(); ++i) {
        if (i > 0 && i % mostInAFrame == 0) co_await NextFrame();
        const auto cells = CreateRewardCells({_rows[i].reward}, _rows[i].item->Place(),
                                             {.tooltipAnchorPosition = TooltipAnchorPosition::MiddleBottom});
        _rows[i].cell = cells.front();
    }
    RefreshItemInfoGroup();
}

PopupHandle<RewardsProbabilityPopupView> ShowChanceTable(RewardsProbabilityPopupPayload payload) {
    return Services().popups.EnqueueFirst<RewardsProbabilityPopupView>(std::move(payload));
}

} // namespace vettle
