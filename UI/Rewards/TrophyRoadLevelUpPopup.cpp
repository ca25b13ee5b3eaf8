#include "UI/Rewards/TrophyRoadLevelUpPopup.h"

#include "Platform/Engine/Scene/Sorting.h"
#include "Services/GameServices.h"
#include "Services/Player/TrophyRoadLevels.h"
#include "Services/Session/BackendClient.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"
#include "UI/Controls/Translate.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardLists.h"
#include "UI/Windows/HubRedirectWorkaround.h"
#include "UI/Windows/UIService.h"
#include "UI/Windows/WindowParameters.h"

namespace vettle {

void TrophyStageItem::Show(const TrophyRoadLevelConfig& level) {
    _numberText->text = std::to_string(level.level);
    const auto rewards = GetResolvedRewardsToView(level.rewards, Services().backend.Player());
    const auto cells = CreateRewardCells(rewards, *_rewards, {.isShowTooltip = false});
    const bool isUnlock = !cells.empty() && GroupOf(*rewards[0]) == RewardGroup::Unlock;
    _titleText->SetActive(isUnlock);
    if (isUnlock) _titleText->text = cells.front()->GetLocalizedName();
}

void TrophyRoadLevelUpPopup::Initialize(int levelFrom, int levelTo) {
    _levelFromText->text = std::to_string(levelFrom);
    _levelToText->text = std::to_string(levelTo);
    for (const TrophyRoadLevelConfig* level : GetReadyToClaimLevels(Services().backend.Player(), levelFrom))
        Build<TrophyStageItem>(_items->Content(), "item").Show(*level);
    const Vector2 room = _items->Size(); // fewer stand in its middle
    _items->SetSize({std::min(room.x, _items->Content().PreferredSize(1e6f).x), room.y});
    const bool hasRoad = Services().ui.HasWindow(UIId::TrophyRoadWindow);
    _goClaimButton->text = Translate(hasRoad ? "common_btn_claim" : "common_btn_continue");
    _goClaimButton->OnClick([this] {
        Services().audio.PlaySound(GameSound::ClickDefault);
        goToClaimClicked.Raise();
        Destroy();
    });
    Services().audio.PlaySound(GameSound::TrophyRoadLvlUpAppear);
}

Task<> ShowLevelUpAsync(Node& window, int levelFrom, int levelTo) {
    auto& popup = Build<TrophyRoadLevelUpPopup>(window, "TrophyRoadLevelUpPopup");
    popup.Stretch();
    try {
        popup.Initialize(levelFrom, levelTo);
    } catch (...) {
        popup.Destroy(); // half of one would lock the player in
        throw;
    }
    Completion<> claimed;
    popup.goToClaimClicked.Add([&claimed] { claimed.Complete(); });
    co_await claimed.Result();
}

void GoToTrophyRoad(std::string analyticsScreenName, const std::function<void()>& onClosed) {
    UIService& ui = Services().ui;
    ui.CloseAllWindowsWithExceptions();
    Services().hubRedirect.SetActive(false);
    if (onClosed) onClosed();
    if (ui.HasWindow(UIId::TrophyRoadWindow))
        ui.OpenWindow(UIId::TrophyRoadWindow,
                      {.parameter = TrophyRoadWindowParameters{std::move(analyticsScreenName)}});
}

} // namespace vettle
