#include "ContentCheck/InGame/WidgetsInReserve.h"

#include "Features/Battle/EndlessDefeatWindow.h"
#include "Features/Battle/ExpRewardHolder.h"
#include "Features/Battle/RobotStatsDetailsPopup.h"
#include "UI/Controls/CountingText.h"
#include "UI/Controls/ProgressBars.h"
#include "UI/Controls/StatsChangeAnimation.h"
#include "UI/Controls/TwoStatesButton.h"
#include "UI/Controls/UIInputRange.h"
#include "UI/Controls/UIToggleObject.h"
#include "UI/Items/LevelWidgets.h"
#include "UI/Items/UICurrencyComponent.h"
#include "UI/PopUps/ScenePopups.h"
#include "UI/PopUps/UIPopup.h"
#include "UI/Rewards/UIRewardItem.h"
#include "UI/Windows/WindowButtons.h"

namespace vettle {

template <class... Widgets> static std::vector<NodeKind> KindsOf() { return {NodeKind::Of<Widgets>()...}; }

std::vector<NodeKind> WidgetsInReserve() {
    return KindsOf<ArrowsUpgradeAnimation, AttributeChangeElement, BoostPopUp, CurrencyCompactInfoUI,
                   EndlessDefeatWindow, ExpRewardHolder, IndicatorButtonUI, LevelInfoComponent, MarketErrorPopup,
                   ModuleEquipSignAnimation, ModuleStatUpgradeAnimation, PanelBase, ParameterUI,
                   ParameterUpgradeAnimation, RewardModuleInfoPopUp, RobotStatsDetailsPopup, StatsChangeAnimation,
                   UIConfirmationPopup, UICurrencyIndicator, UIInputRange, UIPopup, UIProgressbar, UIProgressbarSegment,
                   UIRewardItem, UISimpleProgressBar, UIToggleObject>();
}

} // namespace vettle
