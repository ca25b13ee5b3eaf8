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

// A short text that goes by itself. While it is there, no other takes its place.
class PreBattleAlert : public View {
public:
    void ShowAlert(const std::string& text);

private:
    void OnCreated() override { SetActive(false); }

    Part<Label> _alertText{this, "alertText"};
    Running _hiding;
};

// One of the three places on our side: a tap on it, or on who stands there, is for the list of robots.
class SelectionPlace : public Button {
public:
    void Show(bool isFree, bool isSelected); // the next robot that is chosen comes here
    void WaitForLeaver();                    // who stood here is on his way to another place

    Text robot; // who stands here; empty: nobody

private:
    LatestTween _plusAppears;
    Part<Image> _selectedGlow{this, "selectedGlow"};
    Part<Image> _plusSign{this, "plusSign"};
};

// Where the player chooses who fights. The battle stands behind it: its enemies, and our robots in their places. Each
// mode of battle has a window of its own that says how it starts, how it is skipped and what lies behind it.
class SelectionRobotWindowBase : public WindowBase {
public:
    SelectionRobotWindowBase() : WindowBase(Absent) {}

    virtual Task<> ShowSelectionRobotWindowAsync() { return NextFrame(); } // the battle stands there
    virtual void AutoSetUpUnits();

protected:
    void OnStateOpening() override;
    void OnStateClosing() override { LiftStage(false); }

    // What a mode says about itself
    virtual Task<> StartBattleAsync() = 0;                // the window has closed by then
    virtual std::string WhyNoFight() const { return {}; } // empty: it may begin
    virtual bool IsSkipBattlePossible() const { return false; }
    virtual Task<> SkipBattleAsync(); // the window stays until the result comes
    virtual bool IsWaveBarRequired() const { return true; }
    virtual std::string GetEnemyPowerSuffix() const { return {}; }
    virtual RobotContainers SelectRobotContainers() const; // by place, null where nobody shall stand
    virtual void OnBackButtonClicked();
    virtual void OnHomeButton();
    virtual bool CloseTopPanel(); // for the back key; false if none is open
    void AskToLeave(std::function<void()> onLeave, const char* question);
    void OpenRobotList(); // for good: it is left with the window
    virtual void OnRobotListClosed() {}
    void TellAboutSkip(std::string text) { _skipHint->text = std::move(text); } // on its button

    const std::shared_ptr<Battle>& GetBattle() const { return _battle; } // null until it announces itself

private:
    void OnInitializeHUD(const EventType::OnInitializeHUD& event);
    void OnClickedUnit(const EventType::OnClickedUnit& event);
    void OnVictory(const EventType::OnVictory& event);
    void OnDefeat(const EventType::OnDefeat& event);

    void OnSelectionConfirmed();
    void OnSkipBattleClicked();
    Task<> SkipOnceAsync();
    bool HasRobots();
    Task<> FollowSquadAsync();
    void OnPlaceClicked(int place); // below 0: the first free one
    void UpdatePlaces(int selected);
    void LiftStage(bool isLifted); // so that the list covers nobody
    void UpdateSelection();        // somebody has come or gone
    void OnRobotModified(const std::shared_ptr<RobotContainer>& robot);
    int PlaceOf(const Text& robot) const; // -1: he does not stand there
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
    Part<SquadDescriptionPopup> _squadDescriptionPopup{this, "squadDescriptionPopup"};
    Part<PreBattleAlert> _alertComponent{this, "alertComponent"};
    Part<NotificationsHandler> _notificationsHandler{this, "notificationsHandler"};

    std::shared_ptr<Battle> _battle;
    RobotContainers _squad; // that was last sent here
    Latest _following;
    LatestTween _lift;
    bool _isSkipping = false;
    bool _hasAskedForRobots = false; // else a full team is no news
    bool _isListPermanent = false;
};

} // namespace vettle
