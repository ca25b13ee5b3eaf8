#pragma once

#include "Features/LiveEvents/DayByDay/DayByDayChapterView.h"
#include "Features/LiveEvents/DayByDay/DayByDayTabs.h"
#include "Platform/Engine/UI/Scenery.h"
#include "UI/Rewards/MilestonesTrack.h"
#include "UI/Robots/RobotPortrait.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

struct DayByDayWindowParameters {
    ModelGuid eventId;
    std::string previousScreen = "event_hub";
};

// The days of an event, the tasks and offers of the selected day, and the milestones that the tasks' points reach.
class DayByDayWindow : public WindowBase {
private:
    void OnStateOpening() override;
    void ListenToEvent();
    void Construct(const DayByDayEventController& event);
    void ShowRobot();

    DayByDayEventController* FindEvent() const; // null if the event is gone and this window is about to close
    void Refresh();
    Task<> RefreshAsync(); // runs at the end of the frame, after all changes to the model
    void SelectChapter(int chapter);
    void SelectTab(bool isSpecials);
    void ShowTab(const DayByDayEventController& event);
    Task<> ClaimMilestoneAsync(int milestone);
    Task<> EndAsync();

    Part<Scenery> _scenery{this, "scenery"};
    Part<RobotPortrait> _robot{this, "robot"};
    Part<Label> _titleText{this, "titleText"};
    Part<UiItemDurationComponent> _timer{this, "timer"};
    Part<Button> _infoButton{this, "infoButton"};
    PartList<DayByDayChapterView> _chapterViews{this, "chapterViews", 7};
    Part<View> _board{this, "board"};
    Part<Label> _chapterText{this, "chapterText", Required, "board"};
    Part<Button> _tasksButton{this, "tab_tasks", Required, "board"};
    Part<Button> _specialsButton{this, "tab_specials", Required, "board"};
    Part<HubBadge> _specialsBadge{this, "specialsBadge", Required, "board"}; // shown if an offer is free
    Part<TasksDayByDayTab> _tasksTab{this, "tasksTab", Required, "board"};
    Part<SpecialsDayByDayTab> _specialsTab{this, "specialsTab", Required, "board"};
    Part<MilestonesTrack> _milestones{this, "milestones"};
    Part<View> _points{this, "points"};
    Part<Image> _pointsIcon{this, "pointsIcon", Required, "points"};
    Part<Label> _pointsText{this, "pointsText", Required, "points"};

    ModelGuid _eventId;
    std::optional<int> _selectedChapter; // no value until the first chapter opens
    bool _isSpecials = false;
    Latest _refreshing;
};

void OpenDayByDayWindow(ModelGuid eventId, std::string previousScreen);

} // namespace vettle
