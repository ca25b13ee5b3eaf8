#include "Features/LiveEvents/EventPopups.h"

#include "Platform/Engine/UI/LayoutGroup.h"
#include "Platform/Records/Bytes.h"
#include "Platform/Records/Record.h"
#include "Services/GameServices.h"
#include "Services/Player/NewsService.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardAggregator.h"
#include "UI/Controls/Translate.h"
#include "UI/Offers/OfferPurchase.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardLists.h"
#include "UI/Rewards/RewardScreens.h"

namespace vettle {

void EventInfoPopup::DoInitialize() {
    _title->text = payload.title;
    _icon->sprite = payload.sprite;
    _text->text = payload.text;
    CloseOn(*_gotItButton);
}

Task<> ShowPremiumPurchaseAsync(EventInfoPayload premium, GrantedRewards granted) {
    co_await Services().popups.EnqueueLast<EventInfoPopup>(std::move(premium)).AwaitClosed();
    if (HasRewardScreen(granted.rewards)) co_await ShowRewardScreensAsync(std::move(granted), {.isPurchase = true});
}

// Shows all rewards at once, with the number of rows that makes them largest.
void EventEndPopup::ShowRewards() {
    const auto rewards = AggregateAll(GetResolvedRewardsToView(payload.rewards, Services().backend.Player()));
    const std::vector<RewardItemViewBase*> cells =
        CreateRewardCells(rewards, *_rewards, {.tooltipAnchorPosition = TooltipAnchorPosition::MiddleBottom});
    if (payload.isReview)
        for (RewardItemViewBase* const cell : cells) cell->MarkReceived();
    const int count = _rewards->ChildCount();
    auto& grid = *_rewards->GetLayoutGroup();
    const auto scaleOf = [&](int columns) {
        grid.columns = columns;
        const Vector2 wanted = grid.Measure(1e6f);
        return std::min({1.0f, _rewards->Size().x / wanted.x, _rewards->Size().y / wanted.y});
    };
    int best = std::max(1, count);
    for (int rows = 2; rows <= count; ++rows) {
        const int columns = (count + rows - 1) / rows;
        if (scaleOf(columns) > scaleOf(best)) best = columns;
    }
    const float scale = scaleOf(best);
    _rewards->scale = Vector3(scale, scale, 1);
    constexpr int kNarrow = 2; // so few rewards leave the landmark behind them visible
    if (count <= kNarrow) return;
    _landmark->scale = Vector3(_scaleOnRewards, _scaleOnRewards, 1);
    _landmark->clipsChildren = true; // hides the hills below the landmark
}

void EventEndPopup::DoInitialize() {
    if (!payload.landmark.IsEmpty()) _landmark->Show(payload.landmark.String());
    _title->text = payload.title.String();
    _text->text = payload.text.String();
    const bool isClaim = !payload.rewards.IsEmpty() && !payload.isReview;
    _rewards->SetActive(!payload.rewards.IsEmpty());
    _claimButton->SetActive(isClaim);
    _gotItButton->SetActive(!isClaim);
    if (!payload.rewards.IsEmpty()) ShowRewards();
    _claimButton->OnClick([this] { CloseWithResultAsync(true); });
    if (isClaim)
        PressOnBackKey(*_claimButton);
    else
        CloseOn(*_gotItButton);
}

static const Text kFarewellFeature = "farewell";

// The event may be gone by now, so everything comes from `farewell`.
static Task<> PresentEventEndAsync(News farewell) {
    auto payload = FromBytes<EventEndPayload>(farewell.note.View());
    payload.rewards = WithoutExpiredRewards(farewell.granted.rewards);
    HeldCurrencies held = payload.isReview ? HeldCurrencies() : HeldCurrencies(farewell.granted);
    const PopupCloseResult<bool> answer =
        co_await Services().popups.EnqueueLast<EventEndPopup>(std::move(payload)).AwaitClosed();
    if (answer.IsCompleted() && answer.output)
        co_await ShowRewardScreensAsync(std::move(farewell.granted), {.held = std::move(held)});
}

Task<> ShowEventEndAsync(EventEndPayload payload) {
    const bool isClaim = !payload.rewards.IsEmpty() && !payload.isReview;
    if (payload.text.IsEmpty())
        payload.text = Translate(isClaim ? "event_end_text_rewards" : "txt_common_event_over_description");
    if (payload.rewards.IsEmpty())
        co_await Services().popups.EnqueueLast<EventEndPopup>(std::move(payload)).AwaitClosed();
    else
        co_await ShowNewsAsync(Services().news.AddGift(kFarewellFeature, payload.rewards, {ToBytes(payload)}));
}

void RegisterEventEndPresenter(NewsService& news) { news.featurePresenters[kFarewellFeature] = PresentEventEndAsync; }

void EventEndPayload::Describe(Record<EventEndPayload>& record) {
    record.Member(1, "Title", &EventEndPayload::title);
    record.Member(2, "Text", &EventEndPayload::text);
    record.Member(3, "Landmark", &EventEndPayload::landmark);
    record.Member(4, "IsReview", &EventEndPayload::isReview);
}

} // namespace vettle
