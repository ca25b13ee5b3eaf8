#pragma once

#include "Features/Hub/HubMainMenuViews.h"
#include "Features/Hub/ShopBadge.h"
#include "Features/IdleIncome/IdleIncomeEntryPointComponent.h"
#include "Features/ProcessingPlant/ProcessingPlantEntryPointView.h"
#include "Features/Promotions/PromoCornerItemsView.h"
#include "Features/Workshop/WorkshopEnvironmentView.h"
#include "Services/GameServices.h"
#include "UI/Controls/DynamicLabelHandler.h"
#include "UI/Controls/SafeZoneComponent.h"
#include "UI/Items/PlayerPanel.h"
#include "UI/Items/UICurrencyComponent.h"
#include "UI/Robots/RedDot.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

class MainMenuHUDNavigationController;

// The main menu, laid over the workshop.
class WorkshopHUD : public WindowBase {
public:
    WorkshopHUD() : WindowBase(Absent) {}

    void SetEnvironment(WorkshopEnvironmentView& environment); // the stage behind it
    Task<> OpenOverlays(); // the window that the player left open; call it before the curtain rises
    void OnRobotOverlayButtonClick();

private:
    void OnStateOpening() override;
    void OnStateClosing() override;
    void ShowAnimation() override;
    void DoShowWindow() override;
    void OnLateUpdate() override;

    void WireButtons();
    void OpenHub(HubPresentableType place) const;
    void OnSquadButtonClick() const;
    void RefreshShopBadge() { _shopBadge->Show(Services().shop.Badge()); }
    void UpdateEntries(); // shows only buttons that lead somewhere
    void ShowCurrentRobot();
    void SyncCurrentRobotWithSquad() const;

    Part<FullScreenView> _overStage{this, "overStage"};
    Part<Label> _robotNameText{this, "robotNameText"};
    Part<View> _robotPower{this, "robotPower"};
    Part<Label> _robotPowerText{this, "robotPowerText", Required, "robotPower"};
    Part<Label> _emptySquadText{this, "emptySquadText"};
    Part<Button> _robotOverlayButton{this, "robotOverlayButton"};
    Part<UIPlayerProgressionComponent> _playerProgressionComponent{this, "playerProgressionComponent"};
    Part<DynamicLabelHandler> _newFrame{this, "Avatar_pip", Required, "playerProgressionComponent"};
    Part<View> _shelf{this, "shelf"}; // with the machines that work while the player is away
    Part<IdleIncomeEntryPointComponent> _idleIncomeEntry{this, "idleIncomeEntry", Required, "shelf"};
    Part<ProcessingPlantEntryPointView> _plantEntry{this, "plantEntry", Required, "shelf"};
    Part<UICurrencyComponent> _currencyComponent{this, "currencyComponent"};
    Part<Button> _settingsButton{this, "settingsButton"};
    Part<View> _besideRobot{this, "besideRobot"}; // above the menu, but in the middle of the whole screen
    Part<Button> _leftRobotButton{this, "leftRobotButton", Required, "besideRobot"};
    Part<Button> _rightRobotButton{this, "rightRobotButton", Required, "besideRobot"};
    Part<View> _menu{this, "menu"};
    Part<Button> _robotButton{this, "robotButton", Required, "menu"};
    Part<Button> _squadButton{this, "squadButton", Required, "menu"};
    Part<RedDot> _squadBadge{this, "squadBadge", Required, "squadButton"};
    Part<Button> _shopButton{this, "shopButton", Required, "menu"};
    Part<ShopBadge> _shopBadge{this, "shopBadge", Required, "shopButton"};
    Part<Button> _eventsHubButton{this, "eventsHubButton", Required, "menu"};
    Part<HubEntryPointView> _eventHubEntryPointView{this, "eventHubEntryPointView", Required, "eventsHubButton"};
    Part<HubMainMenuRightSidePanel> _hubMainMenuRightSidePanel{this, "hubMainMenuRightSidePanel"};
    Part<PromoCornerItemsView> _promoItemsView{this, "promoItemsView"};
    Part<Button> _battleButton{this, "battleButton"};
    Part<HubEntryPointView> _gameModeHubEntryPointView{this, "gameModeHubEntryPointView", Required, "battleButton"};

    Handle<WorkshopEnvironmentView> _environment;
    MainMenuHUDNavigationController* _navigation = nullptr; // attached to this window
    Tween _breathing;
};

Task<> OpenWorkshopAsync(); // call it in the workshop's scene

} // namespace vettle
