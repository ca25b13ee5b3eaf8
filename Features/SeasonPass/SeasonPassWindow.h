#pragma once

#include "Features/LiveEvents/EventTaskView.h"
#include "Features/SeasonPass/SeasonPassPanels.h"
#include "Features/SeasonPass/SeasonPassStageView.h"
#include "Platform/Engine/UI/Scenery.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "UI/Items/UiItemDurationComponent.h"
#include "UI/Rewards/EndlessChest.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

struct SeasonPassWindowParameters {
    ModelGuid season;
    bool isFeatureTutorialRequested = false; // a lesson has led the player here: the unlock reward comes first
};

SeasonPassEventController* FindSeason(); // the player's current season, or null

class SeasonPassTaskView : public EventTaskView {};

class SeasonPassTab : public Button {
public:
    Part<Image> selected{this, "selected"};
    Part<Label> nameText{this, "nameText"};
    Part<Image> lock{this, "lock"};
    Part<Image> rewardMark{this, "rewardMark"};
    Part<Image> newMark{this, "newMark"};
};

// The season: a track of stages for each chapter, and the missions that give its points.
class SeasonPassWindow : public WindowBase {
private:
    void OnStateOpening() override;
    void OnUpdate() override;
    void OnEnded();
    Task<> WelcomeAsync();

    const SeasonPassEventModel* FindModel() const; // null if the season has been removed
    void CreateTabs(const SeasonPassEventModel& season);
    void SelectTab(int tab); // the chapters, then the missions
    int FirstTab(const SeasonPassEventModel& season) const;
    void RecordVisit(const SeasonPassEventModel& season);
    void RefreshLater();
    void Refresh();
    void RefreshTabs(const SeasonPassEventModel& season);
    void RefreshHeader(const SeasonPassEventModel& season);
    void CreateStages(const SeasonPassEventModel& season);
    void CreateMissions(const SeasonPassEventModel& season);
    void RefreshPremium(const SeasonPassEventModel& season);
    void RefreshEndlessChest(const SeasonPassEventModel& season);
    void RefreshStages(const SeasonPassEventModel& season);
    void OnScrolled();
    void ShowNextKey(const SeasonPassEventModel& season, float rightEdge);
    void ScrollTo(int stage);
    void OnRewardClicked(StageId id, Track track);
    void OfferPremium();
    void OnEndlessChestClicked();
    void ShowInfo() const;

    Part<Scenery> _scenery{this, "scenery"};
    Part<Label> _eventNameText{this, "eventNameText"};
    Part<UiItemDurationComponent> _eventTimer{this, "eventTimer"};
    Part<View> _tabs{this, "tabs"};
    Template<SeasonPassTab> _tab{this, "tab"};
    Part<ScrollView> _stages{this, "stages"};
    Template<SeasonPassStageView> _stage{this, "stage"};
    Part<Scenery> _rail{this, "rail"}; // along all stages
    Part<SeasonPassNextKeyView> _nextKey{this, "nextKey"};
    Part<Button> _toCurrentLeftButton{this, "toCurrentLeftButton"}; // shown when the current stage is not visible
    Part<Button> _toCurrentRightButton{this, "toCurrentRightButton"};
    Part<View> _progress{this, "progress"};
    Part<Label> _stageText{this, "stageText", Required, "progress"};
    Part<Label> _pointsText{this, "pointsText", Required, "progress"};
    Part<Image> _pointsBar{this, "pointsBar", Required, "progress"};
    Part<Button> _reachButton{this, "reachButton"};
    Part<View> _premium{this, "premium"};
    Part<Label> _premiumText{this, "premiumText", Required, "premium"};
    Part<Image> _premiumMark{this, "premiumMark", Required, "premium"}; // shown instead of the button
    Part<Button> _premiumButton{this, "premiumButton", Required, "premium"};
    Part<View> _chestPlace{this, "chestPlace"}; // after the last stage
    Part<EndlessChestCardView> _endlessChest{this, "endlessChest", Required, "chestPlace"};
    Part<Button> _infoButton{this, "infoButton"};
    Part<ScrollView> _missions{this, "missions"};
    Template<SeasonPassTaskView> _mission{this, "mission"};
    Part<Label> _missionResetText{this, "missionResetText"};
    Part<ChestRewardPopup> _chestReward{this, "chestReward"};

    ModelGuid _season;
    int _selected = -1;
    std::vector<SeasonPassTab*> _tabButtons;
    std::vector<SeasonPassStageView*> _stageViews;
    Running _refreshing;
    Running _claiming;
};

} // namespace vettle
