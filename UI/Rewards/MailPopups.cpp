#include "UI/Rewards/MailPopups.h"

#include "Platform/Device/Device.h"
#include "Services/GameServices.h"
#include "Services/Sound/AudioService.h"
#include "UI/Controls/Translate.h"
#include "UI/Rewards/RewardCells.h"

namespace vettle {
namespace {

std::string Today(const WallClock& clock) {
    const std::chrono::year_month_day day(std::chrono::floor<std::chrono::days>(clock.LocalNow()));
    return Format("{0:00}.{1:00}.{2:0000}", unsigned(day.day()), unsigned(day.month()), int(day.year()));
}

} // namespace

void MailRewards::Show(const List<Poly<PlayerReward>>& rewards) {
    SetActive(!rewards.IsEmpty());
    const auto cells = CreateRewardCells(rewards, *_cells, {TooltipAnchorPosition::MiddleBottom});
    _claimButton->OnClick([this, cells] {
        Services().audio.PlaySound(GameSound::Flip);
        claimed.Raise(FlightsFrom(cells));
    });
}

void MailPopupView::DoInitialize() {
    _mailTitle->text = Translate(payload.mailTitle);
    _mailBody->text = Translate(payload.mailBody);
    if (payload.rewards.IsEmpty()) ExpandBody();
    _date->text = Today(Services().device.clock);
    _rewardIcon->SetActive(!payload.rewards.IsEmpty());
    _rewardParent->Show(payload.rewards);
    _rewardParent->claimed.Add([this](const std::vector<CurrencyFlight>& flights) { CloseWithResultAsync(flights); });
    CloseOn(*_closeButton);
}

// Without rewards, the text uses their room, too.
void MailPopupView::ExpandBody() {
    const Vector2 size = _mailBody->Size();
    _mailBody->anchoredPosition = _mailBody->anchoredPosition - Vector3(0, (_wholeBodyHeight - size.y) / 2, 0);
    _mailBody->SetSize({size.x, _wholeBodyHeight});
}

void MailDailyGiftPopUpView::DoInitialize() {
    for (int i = 0; i < _giftIconsDay.Count(); ++i) _giftIconsDay[i].SetActive(i == payload.giftType);
    _rewardParent->Show(payload.rewards);
    _rewardParent->claimed.Add([this](const std::vector<CurrencyFlight>& flights) { CloseWithResultAsync(flights); });
    CloseOn(*_closeButton);
}

} // namespace vettle
