#pragma once

#include "Features/Robots/Modules/NotificationsHandler.h"
#include "Features/Robots/RobotListPanel.h"
#include "Features/Robots/SquadElements.h"
#include "Services/Events/EventType.h"
#include "Services/Robots/RobotContainer.h"
#include "UI/Controls/TwoStatesButton.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

class Battle;

// A text that disappears by itself. Until then, other texts are ignored.
class PreBattleAlert : public View {
public:
    void ShowAlert(const std::string& text);

private:
    void OnCreated() override { SetActive(false); }

    Part<Label> _alertText{this, "alertText"};
    Setting<float> _alertDuration{this, "alertDuration", 2}; // in seconds
    Running _hiding;
};

// One of the player's three places. A tap on it, or on the robot there, opens the list of robots.
class SelectionPlace : public Button {
public:
    void Show(bool isFree, bool isSelected); // isSelected: the next robot that the player selects comes here
    void DelayPlusSign();                    // the robot is still on its way to another place

    Text robot; // id of the robot in this place; may be empty

private:
    LatestTween _plusAppears;
    Part<Image> _selectedGlow{this, "selectedGlow"};
    Part<Image> _plusSign{this, "plusSign"};
};

// The player selects the robots for a battle. The battle is visible behind the window: its enemies, and the selected
// robots in their places. Each mode has a subclass that starts or skips the battle and knows the way back.
class SelectionRobotWindowBase : public WindowBase {
public:
    SelectionRobotWindowBase() : WindowBase(Absent) {} // no close button

    virtual Task<> ShowSelectionRobotWindowAsync() { return NextFrame(); } // called once the battle is set up
    virtual void AutoSetUpUnits();

protected:
    void OnStateOpening() override;
    void OnStateClosing() override { LiftPlaces(false); }

    // For subclasses to override
    // Starts the battle or saves the selection. The window closes at the first wait of this task, also after an error,
    // so the task must then lead back to the previous screen.
    virtual Task<> ConfirmSelectionAsync() = 0;
    virtual std::string FindStartObstacle() const { return {}; } // empty: the battle may begin
    virtual bool IsSkipBattlePossible() const { return false; }
    virtual Task<> SkipBattleAsync(); // the window stays open until the result appears
    virtual bool IsWaveBarRequired() const { return true; }
    virtual std::string GetEnemyPowerSuffix() const { return {}; }
    virtual RobotContainers SelectRobotContainers() const; // by place; null leaves the place empty
    virtual void OnBackButtonClicked();
    virtual void OnHomeButton();
    virtual bool CloseTopPanel(); // called for the back key; returns false if no panel is open
    void AskToLeave(std::function<void()> onLeave, const char* question);
    void OpenPermanentRobotList(); // opens it permanently: the back key leaves the window instead of closing the list
    virtual void OnRobotListClosed() {}
    void SetSkipHint(std::string text) { _skipHint->text = std::move(text); } // on the skip button

    const std::shared_ptr<Battle>& GetBattle() const { return _battle; } // null until `OnInitializeHUD`

private:
    void ListenToBattle();
    void SetUpButtons();
    void ListenToRobots();
    void ListenToRobotList();

    void OnInitializeHUD(const EventType::OnInitializeHUD& event);
    void OnClickedUnit(const EventType::OnClickedUnit& event);

    void OnSelectionConfirmed();
    void OnSkipBattleClicked();
    bool HasRobots();
    Task<> ApplySquadChangeAsync();
    void OnPlaceClicked(int place); // below 0: the first free one
    void UpdatePlaces(int selected);
    void LiftPlaces(bool isLifted); // so that the list does not cover the robots
    void UpdateSelection();         // call it when the selected robots have changed
    void OnRobotModified(const std::shared_ptr<RobotContainer>& robot);
    int FindPlace(const Text& robot) const; // -1: not selected
    void UpdatePower();
    void UpdateWaves();
    void Preview(bool isNext);

    PartList<SelectionPlace> _places{this, "places", 3};
    Part<Button> _backButton{this, "backButton"};
    Part<Button> _homeButton{this, "homeButton"};
    Part<View> _power{this, "power"};
    Part<Label> _playerPowerText{this, "playerPowerText", Required, "power"};
    Part<Label> _enemyPowerText{this, "enemyPowerText", Required, "power"};
    Part<View> _multipleWaveContainer{this, "multipleWaveContainer"};
    Part<Button> _previousWavePreviewButton{this, "previousWavePreviewButton", Required, "multipleWaveContainer"};
    Part<Label> _previewWaveText{this, "previewWaveText", Required, "multipleWaveContainer"};
    Part<Button> _nextWavePreviewButton{this, "nextWavePreviewButton", Required, "multipleWaveContainer"};
    Part<SquadElementsHandler> _squadElementsHandler{this, "squadElementsHandler"};
    Part<Button> _bonusElementTeamInfoButton{this, "bonusElementTeamInfoButton", Required, "squadElementsHandler"};
    Part<Button> _elementHelperButton{this, "elementHelperButton"};
    Part<Button> _selectRobotsButton{this, "selectRobotsButton"};
    Part<Button> _modifyButton{this, "modifyButton"};
    Part<TwoStatesButton> _skipBattleButton{this, "skipBattleButton"};
    Part<Label> _skipHint{this, "skipHint", Required, "skipBattleButton"};
    Part<TwoStatesButton> _confirmSelectionButton{this, "confirmSelectionButton"};
    Part<RobotListPanel> _robotListPanel{this, "robotListPanel"};
    // The list covers `_squadElementsHandler` while the player chooses robots.
    Part<SquadElementsHandler> _elementsOnList{this, "elementsOnList", Required, "robotListPanel"};
    Part<SquadDescriptionPopup> _squadDescriptionPopup{this, "squadDescriptionPopup"};
    Part<PreBattleAlert> _alertComponent{this, "alertComponent"};
    Part<NotificationsHandler> _notificationsHandler{this, "notificationsHandler"};

    std::shared_ptr<Battle> _battle;
    RobotContainers _squad; // the last squad that `AutoSetUpUnits` has placed
    Latest _squadChange;
    LatestTween _lift;
    bool _isSkipping = false;
    bool _hasPressedSelectButton = false; // true: a notice tells the player when the squad is complete
    bool _isListPermanent = false;
};

} // namespace vettle
