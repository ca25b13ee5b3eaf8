// The squad: the three robots that go into battle.
#pragma once

#include "Features/Robots/SquadElements.h"
#include "UI/Robots/RedDot.h"
#include "UI/Robots/RobotCardList.h"
#include "UI/Robots/RobotCharacteristics.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

// A place of the squad, with its robot or a hologram.
class SquadRobotSlot : public Button {
public:
    using RobotPtr = std::shared_ptr<RobotContainer>;

    Event<> onRemoveClicked;

    const RobotPtr& Robot() const { return _robot; } // null if the place is free
    void Show(RobotPtr robot, Duration length);
    void ShowModification(bool isModifying, bool isChosen);

private:
    void OnCreated() override;
    void Leave(Duration length);
    void StandUp();

    RobotPtr _robot;
    std::optional<Vector3> _home; // the robot's position; set when a robot leaves for the first time
    LatestTween _hologramFading, _leaving;
    Part<View> _selection{this, "selection"};
    Part<RobotPlatform> _platform{this, "platform"};
    Part<RobotFigure> _hologram{this, "hologram"};
    Part<RobotPortrait> _robotView{this, "robotView"};
    Part<Image> _uiContainer{this, "uiContainer"};
    Part<Label> _nameText{this, "nameText", Required, "uiContainer"};
    Part<PowerLabel> _powerText{this, "powerText", Required, "uiContainer"};
    Part<UIItemElementTypeSprite> _itemElementTypeSprite{this, "itemElementTypeSprite", Required, "uiContainer"};
    // shown if the robot is in the league's defence squad
    Part<Image> _shieldIcon{this, "shieldIcon", Required, "uiContainer"};
    Part<RedDot> _squadBadge{this, "squadBadge", Required, "uiContainer"};
    Part<Button> _removeButton{this, "removeButton"};
};

// A tap on a robot opens the robot window. A tap on a free place opens the list of robots.
class SquadWindow : public WindowBase {
private:
    using RobotPtr = std::shared_ptr<RobotContainer>;

    void OnStateOpening() override;
    void OnButtonClose() override; // ends the modification of the squad first
    void Refresh(Duration length);
    Task<> CountPowerAsync(int before);
    void ChangeModificationState(bool isModifying);
    void SetActiveSlot(int slot);
    void OnSlotPressed(int slot);
    void OnRemovePressed(int slot);
    void OnCardPressed(const RobotPtr& robot);
    void OpenRobotWindow(bool isNewRobot) const;

    bool _isModifying = false;
    int _activeSlot = 0; // the place for the next robot
    int _power = 0;
    Running _refreshing;
    Latest _settling; // shows the final power after the count
    LatestTween _powerChangeFading;
    LatestTween _stageMoving, _stageScaling, _cardsMoving;
    Part<Label> _title{this, "title"};
    Part<PowerLabel> _squadPower{this, "squadPower"};
    Part<Image> _powerChange{this, "powerChange"};
    Part<Label> _powerChangeText{this, "powerChangeText", Required, "powerChange"};
    Part<SquadElementsHandler> _squadElementsHandler{this, "squadElementsHandler"};
    Part<Button> _descriptionPopupButton{this, "descriptionPopupButton"};
    Part<View> _stage{this, "stage"};
    PartList<SquadRobotSlot> _slots{this, "slots", 3, "stage"};
    Part<View> _buttonsContainer{this, "buttonsContainer"};
    Part<Button> _createRobotButton{this, "createRobotButton", Required, "buttonsContainer"};
    Part<Button> _rosterButton{this, "rosterButton", Required, "buttonsContainer"};
    Part<Button> _modifyButton{this, "modifyButton", Required, "buttonsContainer"};
    Part<View> _robotCards{this, "robotCards"};
    Part<RobotCardList> _cards{this, "cards", Required, "robotCards"};
    Part<Button> _closeModifyButton{this, "closeModifyButton", Required, "robotCards"};
    Part<SquadDescriptionPopup> _squadDescriptionPopup{this, "squadDescriptionPopup"};
};

} // namespace vettle
