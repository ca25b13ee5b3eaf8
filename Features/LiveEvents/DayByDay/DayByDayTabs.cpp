#include "Features/LiveEvents/DayByDay/DayByDayTabs.h"

#include "Services/GameServices.h"
#include "Services/StaticData/CommonStaticData.h"
#include "Services/Texts/Amounts.h"
#include "UI/Controls/Translate.h"
#include "UI/Tooltips/GameTooltips.h"
#include "UI/Tooltips/UITooltipManager.h"

namespace vettle {

void DayByDayTaskView::OnRefreshView(const TaskModelBase& task) {
    _pointsText->text = FormattedAmount(static_cast<const DayByDayTaskModel&>(task).rewardPointsAmount);
}

void DayByDayTaskView::ShowPoints(const CurrencyStaticData& look) {
    _pointsIcon->sprite = look.sprite.AsText().String();
    _pointsButton->OnClick([this, name = look.nameLocalizationKey, description = look.descriptionLocalizationKey] {
        Services().tooltips.ShowTooltipForRect<PreloadedUITooltip>(
            *_pointsButton, {.name = Translate(name),
                             .description = Translate(description),
                             .anchorPosition = TooltipAnchorPosition::MiddleBottom});
    });
}

// What is open stands first, and of that what is nearly done.
void TasksDayByDayTab::Show(const DayByDayEventController& event, int chapter) {
    const DayByDayEventModel& model = event.Model();
    if (!model.IsChapterUnlocked(chapter)) return;
    std::vector<const DayByDayTaskModel*> tasks;
    for (const auto& task : model.unlockedChapters[chapter]->taskContainer->tasks) tasks.push_back(&*task);
    std::ranges::stable_sort(tasks, {}, [](const DayByDayTaskModel* task) {
        return std::pair(task->IsCompleted(), -GetCompletionPercentageForView(*task));
    });
    for (Node* const row : _tasks->Content().Children()) row->DestroyAtOnce();
    for (const DayByDayTaskModel* const task : tasks) {
        DayByDayTaskView& row = _task.Instantiate(_tasks->Content());
        row.Construct(*StaticData().tasksAndModifiers);
        row.RefreshView(*task);
        row.ShowPoints(event.GetRewardStaticData());
    }
}

void SpecialsDayByDayTab::Show(const DayByDayEventController& event, int chapter) {
    if (_chapter == chapter) return;
    _chapter = chapter;
    if (!_content) {
        _content = &Attach<OffersContent>(*_offers, [this](const OfferInGroup& offer) {
            return OfferRewardSource(*offer.offer, DayByDayLocation(*_chapter));
        });
        _content->countChanged.Add([this] { ShowWhetherAnyIsLeft(); });
    }
    _content->Clear();
    _content->Show(GetOffers(event, chapter));
    ShowWhetherAnyIsLeft();
}

void SpecialsDayByDayTab::ShowWhetherAnyIsLeft() { _allCompleteText->SetActive(_content->Count() == 0); }

} // namespace vettle
