#include "Features/LiveEvents/DayByDay/DayByDayChapterView.h"

#include "Platform/Engine/Scene/Stage.h"
#include "Services/Session/BackendClient.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Controls/Translate.h"
#include "UI/Tooltips/GameTooltips.h"
#include "UI/Tooltips/UITooltipManager.h"

namespace vettle {

bool IsChapterNotVisited(const DayByDayEventModel& event, int chapter) {
    return event.IsChapterUnlocked(chapter) && !event.unlockedChapters[chapter]->isChapterVisited;
}

bool IsAnyChapterNotVisited(const DayByDayEventModel& event) {
    for (int i = 0; i < event.unlockedChapters.Size(); ++i)
        if (IsChapterNotVisited(event, i)) return true;
    return false;
}

float GetChapterProgress(const DayByDayEventModel& event, int chapter) {
    if (!event.IsChapterUnlocked(chapter) || !event.unlockedChapters[chapter]->taskContainer) return 0;
    const auto& tasks = event.unlockedChapters[chapter]->taskContainer->tasks;
    const auto done = std::ranges::count_if(tasks, [](const auto& task) { return task->IsCompleted(); });
    return tasks.IsEmpty() ? 0 : static_cast<float>(done) / static_cast<float>(tasks.Size());
}

void DayByDayChapterView::OnCreated() {
    _button->OnClick([this] {
        Services().audio.PlaySound(GameSound::ClickTab);
        if (_isOpen) return onSelected.Raise();
        Services().tooltips.ShowTooltipForRect<PreloadedUITooltip>(
            *_button, {.name = Format("{0} {1}", _name, _chapter + 1),
                       .description = Translate("feature_dbd_hint_will_be_with_timer", _name),
                       .anchorPosition = TooltipAnchorPosition::MiddleLeft});
    });
}

void DayByDayChapterView::Show(const DayByDayEventModel& event, int chapter, bool isSelected, bool hasGift) {
    _chapter = chapter;
    _isOpen = event.IsChapterUnlocked(chapter);
    _name = Translate(event.EventContent()->chapters[chapter]->chapterNameLocalized);
    const float progress = GetChapterProgress(event, chapter);
    const auto opens = chapter == event.unlockedChapters.Size()
                           ? event.GetChapterUnlockTime(chapter, Services().backend.Player().Log())
                           : std::nullopt;
    _numberText->text = std::to_string(chapter + 1);
    _nameText->text = _name;
    _progress->SetActive(_isOpen && progress < 1);
    _progressFill->fillAmount = progress;
    const bool isAlone = !opens && !_progress->IsActiveSelf(); // neither a progress bar nor a timer below the name
    _nameText->anchoredPosition = Vector3(_nameText->anchoredPosition->x, isAlone ? 2 : _nameRise.Get());
    _done->SetActive(progress >= 1);
    _locked->SetActive(!_isOpen && !opens);
    _timer->ShowUntil({}, opens);
    _badge->Show(hasGift                               ? HubNotificationType::Reward
                 : IsChapterNotVisited(event, chapter) ? HubNotificationType::Red
                                                       : HubNotificationType::None);
    ShowPlate(_isOpen || opens, isSelected);
}

void DayByDayChapterView::ShowPlate(bool isOpen, bool isSelected) {
    _button->SetBox(isSelected ? "steel" : isOpen ? "quiet" : "panel");
    _button->SetSize(isSelected ? _selectedSize : _plateSize);
    _button->group.alpha = isOpen ? 1.0f : 0.8f;
    const Color ink = Stage::Current().look.GetColor(isSelected ? "edge" : isOpen ? "ink" : "dim");
    _numberText->color = _nameText->color = ink;
}

} // namespace vettle
