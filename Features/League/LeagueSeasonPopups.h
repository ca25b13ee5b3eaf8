// Pop-ups in the workshop about the league's seasons.
#pragma once

#include "Platform/Engine/UI/Label.h"
#include "Platform/Values/Owned.h"
#include "UI/Items/UiItemDurationComponent.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

class WorkshopSteps;
struct TournamentPlayerDivisionHistoryEntry;

struct TournamentSeasonEndedPayload {
    Ref<const TournamentPlayerDivisionHistoryEntry> entry;
};

// The player's rank and its rewards. The answer is true if the player claims them.
class TournamentSeasonEndedPopup : public PopupViewBase<TournamentSeasonEndedPayload, bool> {
private:
    void DoInitialize() override;

    Part<Label> _title{this, "title"};
    Part<Label> _placeText{this, "placeText"};
    Part<RobotPortrait> _robot{this, "robot"};
    Part<Image> _cup{this, "cup"}; // for the first three ranks
    Part<Label> _cupText{this, "cupText", Required, "cup"};
    Part<Label> _baseRewardsText{this, "baseRewardsText"};
    Part<View> _baseRewardsContainer{this, "baseRewardsContainer"};
    Part<View> _placementRewardsBlock{this, "placementRewardsBlock"};
    Part<Label> _placementRewardsText{this, "placementRewardsText", Required, "placementRewardsBlock"};
    Part<View> _placementRewardsContainer{this, "placementRewardsContainer", Required, "placementRewardsBlock"};
    Part<Button> _claimButton{this, "claimButton"};
};

// Announces a new season. The answer is true if the player wants to open the league.
class TournamentSeasonStartedPopup : public PopupViewBase<NoPopupPayload, bool> {
private:
    void DoInitialize() override;

    Part<Label> _title{this, "title"};
    Part<Label> _description{this, "description"};
    Part<RobotPortrait> _robot{this, "robot"};
    Part<UiItemDurationComponent> _durationNotificationComponent{this, "durationNotificationComponent"};
    Part<Button> _toTournamentButton{this, "toTournamentButton"};
    Part<Button> _closeButton{this, "closeButton"};
};

void RegisterLeagueSteps(WorkshopSteps& steps); // also the step that returns the player to the league's window

} // namespace vettle
