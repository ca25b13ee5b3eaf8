#include "Features/MonthlySubscription/MonthlySubscriptionCalendar.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/Sound/AudioService.h"
#include "UI/Controls/Translate.h"
#include "UI/Tooltips/UITooltipManager.h"

namespace vettle {

static constexpr int kDaysPerPage = 10;

void MonthlySubscriptionDailyRewardCard::Construct(int dayIndex) {
    _dayIndex = dayIndex;
    for (Label* label : _dayNumberTexts) label->text = Format("{0} {1}", Translate("common_txt_day"), dayIndex + 1);
}

void MonthlySubscriptionDailyRewardCard::RefreshState(MonthlySubscriptionDayState state, bool isShown) {
    const bool isNew = std::exchange(_state, state) != state;
    _notAvailable->SetActive(state == MonthlySubscriptionDayState::NotAvailable);
    _readyToClaim->SetActive(state == MonthlySubscriptionDayState::ReadyToClaim);
    _claimed->SetActive(state == MonthlySubscriptionDayState::Claimed);
    for (int i = 0; i < _dayNumberTexts.Count(); ++i) _dayNumberTexts[i].SetActive(i == static_cast<int>(state));
    if (!isNew || !isShown) return;
    _claimed->scale = Vector3{1.8f, 1.8f, 1};
    Play(ScaleTo(*_claimed, 1, Seconds(0.22)).With(Ease::InQuad));
}

void MonthlySubscriptionDailyRewardCalendar::OnCreated() {
    _pages->onPageChanged.Add([this] {
        Services().audio.PlaySound(GameSound::ClickTab);
        RefreshIndicators();
    });
}

MonthlySubscriptionDayState MonthlySubscriptionDailyRewardCalendar::StateOf(int dayIndex) const {
    if (_claimed.contains(dayIndex)) return MonthlySubscriptionDayState::Claimed;
    return dayIndex <= _unlockedDayIndex ? MonthlySubscriptionDayState::ReadyToClaim
                                         : MonthlySubscriptionDayState::NotAvailable;
}

void MonthlySubscriptionDailyRewardCalendar::Initialize(int days, int unlockedDayIndex, std::set<int> claimed) {
    _unlockedDayIndex = unlockedDayIndex;
    _claimed = std::move(claimed);
    for (Node* page : _pageRoots) page->DestroyAtOnce();
    _pageRoots.clear();
    _cards.clear();
    for (int first = 0; first < days; first += kDaysPerPage) {
        auto& page = _page.Instantiate(_pages->PagesPlace());
        _pageRoots.push_back(&page);
        for (int i = 0; i < page.Cards().Count(); ++i) {
            MonthlySubscriptionDailyRewardCard& card = page.Cards()[i];
            card.SetActive(first + i < days);
            if (first + i >= days) continue;
            card.Construct(first + i);
            card.RefreshState(StateOf(first + i));
            card.OnClick([this, &card] { OnCardClicked(card); });
            _cards.push_back(&card);
        }
    }
    const auto ready = std::ranges::find(_cards, MonthlySubscriptionDayState::ReadyToClaim,
                                         &MonthlySubscriptionDailyRewardCard::State);
    const int shown = ready == _cards.end() ? std::clamp(_unlockedDayIndex, 0, days - 1) : (*ready)->DayIndex();
    _pages->Initialize(shown / kDaysPerPage + 1, _pageRoots);
    RefreshIndicators();
}

void MonthlySubscriptionDailyRewardCalendar::Refresh(int unlockedDayIndex, std::set<int> claimed) {
    _unlockedDayIndex = unlockedDayIndex;
    _claimed = std::move(claimed);
    for (MonthlySubscriptionDailyRewardCard* card : _cards) card->RefreshState(StateOf(card->DayIndex()), true);
    RefreshIndicators();
}

void MonthlySubscriptionDailyRewardCalendar::OnCardClicked(MonthlySubscriptionDailyRewardCard& card) {
    if (card.State() == MonthlySubscriptionDayState::ReadyToClaim) return dayClaimClicked.Raise(card.DayIndex());
    const std::string hint = card.State() == MonthlySubscriptionDayState::Claimed
                                 ? Translate("common_text_reward_is_claimed")
                                 : Translate("txt_common_timer_next_reward", 24);
    Services().tooltips.ShowTooltipForRect<PreloadedUITooltip>(card, {.description = hint});
}

void MonthlySubscriptionDailyRewardCalendar::RefreshIndicators() {
    int left = 0, right = 0; // page numbers from 1; 0: none
    for (const MonthlySubscriptionDailyRewardCard* card : _cards) {
        if (card->State() != MonthlySubscriptionDayState::ReadyToClaim) continue;
        const int page = card->DayIndex() / kDaysPerPage + 1;
        if (page < _pages->CurrentPage()) left = page;
        if (page > _pages->CurrentPage() && right == 0) right = page;
    }
    for (const auto& [button, page] : {std::pair(&*_highlightLeft, left), std::pair(&*_highlightRight, right)}) {
        button->SetActive(page > 0);
        button->clicked.Clear();
        button->OnClick([this, page] { _pages->JumpToPage(page); });
    }
}

} // namespace vettle
