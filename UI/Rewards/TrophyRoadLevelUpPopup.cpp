#include "UI/Rewards/TrophyRoadLevelUpPopup.h"

#include "Platform/Engine/UI/Timelines.h"
#include "Services/GameServices.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Player/PlayerProgressService.h"
#include "Services/Player/TrophyRoadLevels.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Session/BackendClient.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"
#include "UI/Controls/DeliberateTaps.h"
#include "UI/Controls/Lists.h"
#include "UI/Controls/Translate.h"
#include "UI/Windows/HubRedirectWorkaround.h"
#include "UI/Windows/UIService.h"
#include "UI/Windows/WindowParameters.h"

namespace vettle {

bool IsTrophyRoadUnlocked() { return Services().tutorial.IsTutorialCompleted(TutorialType::Tutorial_Phase_6); }

void TrophyRoadLevelUpPopup::Initialize(int levelFrom, int levelTo) {
    _levelFromText->text = std::to_string(levelFrom);
    _levelToText->text = std::to_string(levelTo);
    for (const TrophyRoadLevelConfig* level : GetReadyToClaimLevels(Services().backend.Player(), levelFrom))
        _item.Add(*level, _items->Content()).DisableTooltips();
    ShrinkToContent(*_items);
    _goClaimButton->text = Translate(IsTrophyRoadUnlocked() ? "level_up_btn_road" : "common_btn_continue");
    IgnoreAccidentalTaps(*_goClaimButton); // the button appears where the player has just tapped
    _goClaimButton->OnClick([this] {
        Services().audio.PlaySound(GameSound::ClickDefault);
        goToClaimClicked.Raise();
        Destroy();
    });
    Services().audio.PlaySound(GameSound::TrophyRoadLvlUpAppear);
    Play(MotionOf(*this, "LevelUpArrives"));
}

Task<> ShowLevelUpAsync(Node& window, int levelFrom, int levelTo) {
    auto& popup = Build<TrophyRoadLevelUpPopup>(window, "TrophyRoadLevelUpPopup");
    popup.Stretch();
    try {
        popup.Initialize(levelFrom, levelTo);
    } catch (...) {
        popup.Destroy(); // an incomplete pop-up would take all touches and never close
        throw;
    }
    Completion<> claimed;
    popup.goToClaimClicked.Add([&claimed] { claimed.Complete(); });
    co_await claimed.Result();
}

void GoToTrophyRoad(std::string analyticsScreenName, const std::function<void()>& onClosed) {
    UIService& ui = Services().ui;
    ui.CloseAllWindowsWithExceptions();
    Services().hubRedirect.SetActive(false); // the hub does not open again when the player returns
    if (onClosed) onClosed();
    if (!IsTrophyRoadUnlocked()) return;
    if (!ui.IsOpenedWindow(UIId::WorkshopHUD) && !ui.IsOpenedWindow(UIId::MainMapHUD)) {
        Services().playerProgress.RequestTrophyRoadOpen(); // only the workshop and the map can open the trophy road
        return Services().states.Enter<LoadLevelState>(SceneName::Workshop);
    }
    ui.OpenWindow(UIId::TrophyRoadWindow, {.parameter = TrophyRoadWindowParameters{std::move(analyticsScreenName)}});
}

} // namespace vettle
