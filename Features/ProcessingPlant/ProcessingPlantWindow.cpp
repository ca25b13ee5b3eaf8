#include "Features/ProcessingPlant/ProcessingPlantWindow.h"

#include "Features/Hub/FeatureUnlockProgress.h"
#include "Features/ProcessingPlant/PlantPopups.h"
#include "Services/Analytics/AnalyticsSenderService.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/ProcessingPlant/ProcessingPlantActions.h"
#include "SharedCode/ProcessingPlant/ProcessingPlantData.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/PopUps/ErrorPopUp.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Rewards/RewardScreens.h"
#include "UI/Windows/UIService.h"

namespace vettle {

void ProcessingPlantWindow::OnStateOpening() {
    _isTutorialRequested = IsFeatureVisitPending<ProcessingPlantFeatureUnlockReward>();
    for (PlantSectionView* const section : {&*_blueprintSection, &*_moduleSection}) {
        section->Construct();
        Listen(section->tabPressed, [this, section] {
            if (section == _active) return;
            GivePressFeedback(GameSound::ClickTab);
            Select(*section);
        });
    }
    _infoButton->OnClick([] {
        GivePressFeedback(GameSound::ClickTab);
        Services().popups.EnqueueLast<ProcessingPlantInfoPopup>();
    });
    if (_isTutorialRequested) _blueprintSection->SortByLowestRarity(); // the lesson selects the first blueprint
    Select(*_blueprintSection);
}

void ProcessingPlantWindow::Select(PlantSectionView& section) {
    const char* const before = _active ? _active->GetTrade().screen : "workshop";
    if (_active) _active->Hide();
    _active = &section;
    Services().analytics.HandleScreenShow(section.GetTrade().screen, before);
    section.Show();
}

void ProcessingPlantWindow::OnStateOpened() { WelcomeAsync(); }

Task<> ProcessingPlantWindow::WelcomeAsync() {
    if (_isTutorialRequested) co_await ClaimUnlockRewardAsync({}, ClaimProcessingPlantUnlockRewardAction());
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    if (player && !player->ProcessingPlant().isHowToPlayVisited)
        Services().popups.EnqueueLast<ProcessingPlantInfoPopup>();
}

Task<> OpenProcessingPlantAsync() {
    if (!co_await Services().ui.OpenWindowWithLoadingScreenAsync<ProcessingPlantWindow>())
        ShowSynchronizationErrorPopup();
}

} // namespace vettle
