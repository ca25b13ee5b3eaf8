#include "Reserve/Features/EndlessDefeatWindow.h"

#include "Features/Battle/BackKey.h"
#include "Services/Battles/StatisticService.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Scene/TimeScaleService.h"
#include "Services/Scene/UpdateService.h"
#include "Services/Texts/Amounts.h"
#include "UI/Controls/Translate.h"

namespace vettle {

void EndlessDefeatWindow::OnStateOpening() {
    Services().timeScale.SetTimeScale(1);
    Services().update.PauseGame();
    _earnedPointsText->text =
        Translate("battle_endless_points", FormattedAmount(Services().statistics.GetEndlessBattlePoints()));
    const auto goOn = [] {
        Services().update.Resume();
        Services().states.Enter<LoadLevelState>(SceneName::Map);
    };
    _continueButton->OnClick(goOn);
    OnBackKey(*this, goOn);
}

} // namespace vettle
