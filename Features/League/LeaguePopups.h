// Pop-ups that explain the league.
#pragma once

#include "Platform/Engine/UI/Label.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/Owned.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Robots/UIRobotCardItem.h"

namespace vettle {

struct TournamentDivisionParticipantAvatar;

struct TournamentInfoPopupPayload {
    int freeBattlesAmount = 0;
    ModelDuration freeBattlesRefreshInterval;
};

// The rules of the league.
class TournamentInfoPopup : public PopupViewBase<TournamentInfoPopupPayload> {
private:
    void DoInitialize() override;

    Part<Label> _title{this, "title"};
    Part<Label> _infoText{this, "infoText"};
    Part<Button> _closeButton{this, "closeButton"};
};

struct TournamentPlayerDetailsPopupPayload {
    Ref<const TournamentDivisionParticipantAvatar> participantAvatar;
};

// The robots that defend a participant, and their total power.
class TournamentPlayerDetailsPopup : public PopupViewBase<TournamentPlayerDetailsPopupPayload> {
private:
    void DoInitialize() override;

    Part<Label> _playerName{this, "playerName"};
    Part<Label> _squadPowerText{this, "squadPowerText"};
    PartList<UIRobotCardItem> _robotItems{this, "robotItems", 3};
    Part<Button> _closeButton{this, "closeButton"};
};

struct TournamentRewardsInfoPopupPayload {
    int position = 1;
};

// The rewards for a rank at the end of the season.
class TournamentRewardsInfoPopup : public PopupViewBase<TournamentRewardsInfoPopupPayload> {
private:
    void DoInitialize() override;

    Part<Label> _title{this, "title"};
    Part<View> _positionRewards{this, "positionRewards"};
    Part<Label> _positionRewardsTitle{this, "positionRewardsTitle", Required, "positionRewards"};
    Part<View> _positionRewardsContainer{this, "positionRewardsContainer", Required, "positionRewards"};
    Part<Label> _seasonRewardsTitle{this, "seasonRewardsTitle"};
    Part<View> _seasonRewardsContainer{this, "seasonRewardsContainer"};
    Part<Button> _closeButton{this, "closeButton"};
};

} // namespace vettle
