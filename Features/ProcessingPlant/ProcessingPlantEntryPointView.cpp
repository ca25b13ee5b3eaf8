#include "Features/ProcessingPlant/ProcessingPlantEntryPointView.h"

#include "Features/ProcessingPlant/ProcessingPlantWindow.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/ProcessingPlant/ProcessingPlantData.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/KeepUpToDate.h"
#include "UI/Items/UnlockLevelText.h"
#include "UI/Tooltips/UITooltipManager.h"
#include "UI/Windows/UIService.h"

namespace vettle {

void ProcessingPlantEntryPointView::OnCreated() {
    _button->OnClick([this] { OnPressed(); });
    KeepUpToDate<&ProcessingPlantEntryPointView::Refresh, ProcessingPlantUnlockMessage>(*this);
    Listen(Services().ui.onWindowClosed, [this](UIId) { Refresh(); }); // the player may have visited the plant
    Refresh();
}

static bool IsPlantUnlocked() {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    return player && player->ProcessingPlant().isUnlocked;
}

void ProcessingPlantEntryPointView::Refresh() {
    const bool isUnlocked = IsPlantUnlocked();
    _lockedState->SetActive(!isUnlocked);
    _unlockedState->SetActive(isUnlocked);
    _redBubble->SetActive(isUnlocked && !Services().backend.Player().ProcessingPlant().isHowToPlayVisited);
}

void ProcessingPlantEntryPointView::OnPressed() {
    GivePressFeedback(GameSound::ClickTab);
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    if (!player) return;
    if (IsPlantUnlocked()) {
        OpenProcessingPlantAsync();
        return;
    }
    Services().tooltips.ShowTooltipForRect<PreloadedUITooltip>(
        *_button,
        {.name = Translate("common_text_workshop"),
         .description = GetUnlockText<ProcessingPlantFeatureUnlockReward>("feature_workshop_unlock_req_desc")});
}

} // namespace vettle
