#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Values/Enum.h"
#include "UI/Controls/UIPages.h"

namespace vettle {

VETTLE_ENUM(MonthlySubscriptionDayState, NotAvailable = 0, ReadyToClaim, Claimed);

// One day of the subscription.
class MonthlySubscriptionDailyRewardCard : public Button {
public:
    void Construct(int dayIndex);
    // If `isShown` is true, a newly claimed day is animated.
    void RefreshState(MonthlySubscriptionDayState state, bool isShown = false);

    int DayIndex() const { return _dayIndex; }
    MonthlySubscriptionDayState State() const { return _state.value_or(MonthlySubscriptionDayState::NotAvailable); }

protected:
    void OnBuilt() override { text = ""; }

private:
    int _dayIndex = 0;
    std::optional<MonthlySubscriptionDayState> _state;
    Part<View> _notAvailable{this, "notAvailable"};
    Part<View> _readyToClaim{this, "readyToClaim"};
    Part<View> _claimed{this, "claimed"};
    PartList<Label> _dayNumberTexts{this, "dayNumberTexts", 3}; // one for each state
};

class MonthlySubscriptionDailyRewardPage : public View {
public:
    const PartList<MonthlySubscriptionDailyRewardCard>& Cards() const { return _cards; }

private:
    PartList<MonthlySubscriptionDailyRewardCard> _cards{this, "cards", 10};
};

// All days, ten on a page. The arrows lead to the nearest page on their side with a reward to claim.
class MonthlySubscriptionDailyRewardCalendar : public View {
public:
    void Initialize(int days, int unlockedDayIndex, std::set<int> claimed);
    void Refresh(int unlockedDayIndex, std::set<int> claimed);

    Event<int> dayClaimClicked;

private:
    void OnCreated() override;
    MonthlySubscriptionDayState StateOf(int dayIndex) const;
    void OnCardClicked(MonthlySubscriptionDailyRewardCard& card);
    void RefreshIndicators();

    int _unlockedDayIndex = -1;
    std::set<int> _claimed;
    std::vector<MonthlySubscriptionDailyRewardCard*> _cards;
    std::vector<Node*> _pageRoots;
    Part<UIPages> _pages{this, "pages"};
    Template<MonthlySubscriptionDailyRewardPage> _page{this, "page"};
    Part<Button> _highlightLeft{this, "highlightLeft"};
    Part<Button> _highlightRight{this, "highlightRight"};
};

} // namespace vettle
