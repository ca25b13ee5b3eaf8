#pragma once

#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "UI/Notices/TaskNotificationView.h"

namespace vettle {

using NotificationGroup = std::vector<TaskNotificationPayload>;

// Shows the newest of a group of notices at the top of the screen. A tap shows all of them.
class InGameNotification : public View {
public:
    // Ends when the group is hidden: after its time, after a swipe up or by the button.
    Task<> ShowGroupAsync(NotificationGroup group);
    void HideGroup() { _hidden.Complete(); }
    void Clear();
    bool IsRead() const { return _views.size() == 1 && _views.front()->IsCounted(); } // a group may hide unread notices

private:
    void OnCreated() override;
    void OnUpdate() override;
    void Expand();
    float GetFreeLeft() const;
    Task<> SlideAsync(bool isIn);

    Setting<float> _groupActiveTimeBySeconds{this, "groupActiveTimeBySeconds", 5};
    Setting<float> _minSwipeDistanceByProcent{this, "minSwipeDistanceByProcent", 0.1f}; // share of the screen's height
    Setting<float> _topZoneHeightNormalizedByProcent{this, "topZoneHeightNormalizedByProcent", 0.25f};
    Setting<float> _leftBesideBackButton{this, "leftBesideBackButton", 250}; // on the map and before a battle
    Part<ScrollView> _items{this, "items"};
    Part<Button> _hideAllButton{this, "hideAllButton"};
    Template<TaskNotificationView> _item{this, "item"};

    float _leftInWorkshop = 0;                 // the left edge
    std::vector<TaskNotificationView*> _views; // of the visible group, the newest first
    int _groupsCleared = 0;
    Completion<> _hidden;
    Running _timer;
    std::optional<Vector2> _swipeStart;
};

} // namespace vettle
