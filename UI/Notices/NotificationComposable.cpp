#include "UI/Notices/NotificationComposable.h"

#include "Services/StaticData/CommonStaticData.h"
#include "UI/Windows/UICoreProvider.h"

namespace vettle {

constexpr Duration kCollectDelay = std::chrono::milliseconds(100);

NotificationComposable::NotificationComposable(LocalizationService& localization, UICoreProvider& uiCore)
    : _localization(localization), _panel(Build<InGameNotification>(uiCore.noticeCanvas, "NotificationPopup")) {}

void NotificationComposable::Push(const TaskModelBase& task, std::string taskName) {
    _pending.push_back(
        {std::move(taskName), DescribeTask(task, *StaticData().tasksAndModifiers, _localization), task.progress});
    if (!_showing.IsRunning()) _showing = Running(ShowGroupsAsync());
}

Task<> NotificationComposable::ShowGroupsAsync() {
    while (!_pending.empty()) {
        do {
            co_await Until([this] { return !IsHeld(); });
            co_await Delay(kCollectDelay);
        } while (IsHeld()); // the next rewards may follow at once
        _shown = std::exchange(_pending, {});
        co_await _panel.ShowGroupAsync(_shown);
        _shown.clear();
    }
}

std::shared_ptr<const void> NotificationComposable::Hold() {
    std::shared_ptr<const void> hold = _hold.lock();
    if (hold) return hold;
    _hold = hold = std::make_shared<const char>();
    if (!_shown.empty()) {
        NotificationGroup hidden = std::exchange(_shown, {});
        if (!_panel.IsRead()) // a notice counts from 0, so a repeated one looks like a new task
            std::ranges::move(hidden, std::inserter(_pending, _pending.begin()));
        _panel.HideGroup();
    }
    return hold;
}

void NotificationComposable::Discard() {
    _pending.clear();
    _shown.clear();
    _showing.End();
    _panel.Clear();
}

} // namespace vettle
