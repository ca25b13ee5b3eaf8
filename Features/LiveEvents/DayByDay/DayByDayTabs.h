// The tabs for the selected day: its tasks and its offers.
#pragma once

#include "Features/LiveEvents/DayByDay/DayByDayEvent.h"
#include "Features/LiveEvents/EventTaskView.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "UI/Items/UICurrencyComponent.h"
#include "UI/Offers/OffersContent.h"

namespace vettle {

class DayByDayTaskView : public EventTaskView {};

class TasksDayByDayTab : public View {
public:
    void Show(const DayByDayEventController& event, int chapter); // does nothing for a locked chapter

private:
    Part<ScrollView> _tasks{this, "tasks"};
    Template<DayByDayTaskView> _task{this, "task"};
};

class SpecialsDayByDayTab : public View {
public:
    void Show(const DayByDayEventController& event, int chapter); // keeps the cards of the same chapter
    void Clear();                                                 // the next `Show` lists the current offers

private:
    void UpdateAllCompleteText();

    Handle<OffersContent> _content;
    std::optional<int> _chapter; // the chapter whose offers are shown
    Part<View> _offers{this, "offers"};
    Part<Label> _allCompleteText{this, "allCompleteText"};
    Part<UICurrencyComponent> _currencyComponent{this, "currencyComponent"}; // the currency for the offers
};

} // namespace vettle
