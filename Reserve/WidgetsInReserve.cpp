#include "Reserve/WidgetsInReserve.h"

#include "Reserve/Features/EndlessDefeatWindow.h"
#include "Reserve/Features/ExpRewardHolder.h"
#include "Reserve/Features/RobotStatsDetailsPopup.h"
#include "Reserve/UI/ButtonGroup.h"
#include "Reserve/UI/CurrencyWidgets.h"
#include "Reserve/UI/LevelInfoComponent.h"
#include "Reserve/UI/ParameterUI.h"
#include "Reserve/UI/ProgressBars.h"
#include "Reserve/UI/ScenePopups.h"
#include "Reserve/UI/StatsChangeAnimation.h"
#include "Reserve/UI/UIInputRange.h"
#include "Reserve/UI/UIPopup.h"
#include "Reserve/UI/UIRewardItem.h"
#include "Reserve/UI/UIToggleObject.h"

namespace vettle {

template <class... Widgets> static std::vector<NodeKind> KindsOf() { return {NodeKind::Of<Widgets>()...}; }

std::vector<NodeKind> WidgetsInReserve() {
    return KindsOf<ArrowsUpgradeAnimation, AttributeChangeElement, BoostPopUp, CurrencyCompactInfoUI,
                   EndlessDefeatWindow, ExpRewardHolder, IndicatorButtonUI, LevelInfoComponent, MarketErrorPopup,
                   ModuleEquipSignAnimation, ModuleStatUpgradeAnimation, ParameterUI, ParameterUpgradeAnimation,
                   RewardModuleInfoPopUp, RobotStatsDetailsPopup, StatsChangeAnimation, UIConfirmationPopup,
                   UICurrencyIndicator, UIInputRange, UIPopup, UIProgressbar, UIProgressbarSegment, UIRewardItem,
                   UISimpleProgressBar, UIToggleObject>();
}

} // namespace vettle
