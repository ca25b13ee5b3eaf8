#include "UI/Rewards/RewardsProbabilityPopupView.h"

#include "Services/Session/BackendClient.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "UI/Controls/Lists.h"
#include "UI/Controls/Translate.h"
#include "UI/Rewards/RewardTraits.h"

namespace vettle {
namespace {

// The tabs from left to right. The first shows all rewards, the last all except blueprints.
constexpr std::array kTabs{ModuleType::None,     ModuleType::Skeleton,  ModuleType::Head, ModuleType::Torso,
                           ModuleType::LeftHand, ModuleType::RightHand, ModuleType::Legs, ModuleType::None};
constexpr int kAll = 0;

ModuleType ModuleTypeOf(const PlayerReward& reward) { // `None` if the reward is not a blueprint
    const auto* const blueprint = dynamic_cast<const BlueprintReward*>(&reward);
    const ModuleSharedData* const module =
        blueprint ? Services().backend.Player().Config().modulesConfig.Find(blueprint->templateId) : nullptr;
    return module ? module->type : ModuleType::None;
}

RewardChanceList::Filter IsOnTab(int tab) {
    const ModuleType type = kTabs.at(static_cast<std::size_t>(tab));
    return [tab, type](const PlayerReward& reward) { return tab == kAll || ModuleTypeOf(reward) == type; };
}

} // namespace

void RewardsProbabilityPopupView::DoInitialize() {
    const int minutes = static_cast<int>(payload.randomDuration.ToSeconds() / 60);
    _descriptionText->SetActive(payload.randomAmount >= 1 && payload.randomDuration > ModelDuration());
    _descriptionText->text = Translate("feature_reward_probability_popup_description", payload.randomAmount, minutes);
    if (payload.autoCloseOnSessionRenew) Listen(Services().appState.onSessionStarted, [this] { CloseAsync(); });
    CloseOn(*_closeButton);
    _items->Show(payload.rewards);
    ShowTabs();
}

// Hides all tabs if the player would have only one to choose.
void RewardsProbabilityPopupView::ShowTabs() {
    int shown = 0;
    for (int tab = kAll + 1; tab < _tabs.Count(); ++tab) {
        const ModuleType type = kTabs.at(static_cast<std::size_t>(tab));
        const bool exists = _items->HasAny([type](const PlayerReward& reward) {
            return ModuleTypeOf(reward) == type &&
                   (type != ModuleType::None || GroupOf(reward) == RewardGroup::Currency);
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
    _items->ShowOnly(IsOnTab(tab));
    ScrollToTop(*_items);
    for (int i = 0; i < _tabs.Count(); ++i) _tabs[i].SetSubViewsState(i == tab);
}

PopupHandle<RewardsProbabilityPopupView> ShowChanceTable(RewardsProbabilityPopupPayload payload) {
    return Services().popups.EnqueueFirst<RewardsProbabilityPopupView>(std::move(payload));
}

} // namespace vettle
