#include "UI/Notices/InGameNotification.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/UI/EventSystem.h"
#include "Platform/Engine/UI/Screen.h"
#include "Services/GameServices.h"
#include "Services/Scene/SceneLoader.h"
#include "Services/Sound/AudioService.h"
#include "UI/Controls/Translate.h"
#include "UI/Windows/UIService.h"

namespace vettle {

constexpr float kHiddenHeight = 260; // the position above the screen

void InGameNotification::OnCreated() {
    _leftInWorkshop = anchoredPosition->x;
    _hideAllButton->OnClick([this] { HideGroup(); });
    SetActive(false);
}

Task<> InGameNotification::ShowGroupAsync(NotificationGroup group) {
    Clear();
    const int shown = _groupsCleared;
    for (const TaskNotificationPayload& payload : group | std::views::reverse) {
        TaskNotificationView& view = _item.Instantiate(_items->Content());
        view.Show(payload);
        view.SetActive(_views.empty());
        view.OnClick([this] { Expand(); });
        _views.push_back(&view);
    }
    _views.front()->SetNumberOfNotifications(_views.size() > 1 ? static_cast<int>(_views.size()) : 0);
    _views.front()->PlayProgressAnimation();
    _hideAllButton->text = Translate("common_btn_hide_all");
    _hideAllButton->SetActive(false);
    _hidden = {};
    _timer = Running(CallLater(Seconds(_groupActiveTimeBySeconds), [this] { HideGroup(); }));
    SetActive(true);
    Services().audio.PlaySound(GameSound::Notice);
    co_await SlideAsync(true);
    if (shown != _groupsCleared) co_return; // Clear was called, and the panel may already show the next group
    co_await _hidden.Result();
    if (shown != _groupsCleared) co_return;
    co_await SlideAsync(false);
    if (shown == _groupsCleared) Clear();
}

// The expanded group stays until the player closes it.
void InGameNotification::Expand() {
    if (_views.size() < 2 || _hideAllButton->IsActiveSelf()) return;
    _timer.End();
    for (TaskNotificationView* view : _views) {
        view->SetNumberOfNotifications(0);
        view->SetActive(true);
    }
    _hideAllButton->SetActive(true);
}

void InGameNotification::Clear() {
    ++_groupsCleared;
    _timer.End();
    for (TaskNotificationView* view : std::exchange(_views, {})) view->Destroy();
    SetActive(false);
}

// The left edge at which the panel covers neither buttons nor the stars of a victory nor the title of a boss fight.
float InGameNotification::GetFreeLeft() const {
    for (const UIId result : {UIId::VictoryWindow, UIId::TowerVictoryWindow, UIId::BossFightResultWindow})
        if (Services().ui.IsOpenedWindow(result)) return Parent()->Size().x - Size().x - _leftInWorkshop;
    if (Services().ui.IsOpenedWindow(UIId::TowerMenuWindow)) return (Parent()->Size().x - Size().x) / 2;
    return Services().sceneLoader.CurrentScene() == SceneName::Workshop ? _leftInWorkshop : _leftBesideBackButton;
}

Task<> InGameNotification::SlideAsync(bool isIn) {
    if (isIn) anchoredPosition = Vector3(GetFreeLeft(), kHiddenHeight, 0);
    Motion slide = MoveAxis(*this, anchoredPosition, &Vector3::y, isIn ? 0 : kHiddenHeight, Seconds(0.25));
    co_await Play(std::move(slide).With(isIn ? Ease::OutBack : Ease::InQuad)).Ended();
}

// Closes the group when the player swipes up from the top of the screen.
void InGameNotification::OnUpdate() {
    // The result may close before the notice. In a tower, the menu with its buttons follows at once.
    const float left = GetFreeLeft();
    if (left != anchoredPosition->x && anchoredPosition->y == 0) SlideAsync(true); // comes in again at its new place
    anchoredPosition = Vector3(left, anchoredPosition->y, 0);
    const Input& input = Screen::Current().events->GetInput();
    const float height = Screen::Current().Pixels().y;
    const Vector2 now = input.PointerPosition();
    if (input.IsPointerDown() && now.y >= (1 - _topZoneHeightNormalizedByProcent) * height) _swipeStart = now;
    if (!input.IsPointerUp() || !_swipeStart) return;
    const Vector2 way = now - *std::exchange(_swipeStart, std::nullopt);
    if (std::abs(way.y) > std::abs(way.x) && way.y >= _minSwipeDistanceByProcent * height) HideGroup();
}

} // namespace vettle
