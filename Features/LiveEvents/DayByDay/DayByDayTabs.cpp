#include "Features/LiveEvents/DayByDay/DayByDayTabs.h"

#include "UI/Tooltips/GameTooltips.h"
#include "UI/Tooltips/UITooltipManager.h"

namespace vettle {

void TasksDayByDayTab::Show(const DayByDayEventController& event, int chapter) {
    const DayByDayEventModel& model = event.Model();
    if (!model.IsChapterUnlocked(chapter)) return;
    ShowEventTasks(model.unlockedChapters[chapter]->taskContainer->tasks, event.GetRewardStaticData(), _task,
                   _tasks->Content());
}

void SpecialsDayByDayTab::Show(const DayByDayEventController& event, int chapter) {
    if (_chapter == chapter) return;
    _chapter = chapter;
    if (!_content) {
        _content = Attach<OffersContent>(*_offers, [this](const OfferInGroup& offer) {
            return OfferRewardSource(*offer.offer, DayByDayLocation(*_chapter));
        });
        _content->countChanged.Add([this] { UpdateAllCompleteText(); });
        _currencyComponent->SetAllActive(false);
        _currencyComponent->SetActive(CurrenciesType::Vuvo, true);
    }
    _content->Clear();
    _content->Show(GetOffers(event, chapter));
    UpdateAllCompleteText();
}

void SpecialsDayByDayTab::Clear() {
    _chapter.reset();
    if (_content) _content->Clear();
}

void SpecialsDayByDayTab::UpdateAllCompleteText() {
    if (_content) _allCompleteText->SetActive(_content->Count() == 0);
}

} // namespace vettle
