#include "Features/TrophyRoad/TrophyRoadWindow.h"

#include "Features/Hub/WorkshopSteps.h"
#include "Features/TrophyRoad/TrophyRoadInfoPopup.h"
#include "Features/TrophyRoad/TrophyRoadPremiumRewardWindow.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/UI/LayoutGroup.h"
#include "Services/Analytics/AnalyticsSenderService.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Player/PlayerProgressService.h"
#include "Services/Player/TrophyRoadLevels.h"
#include "Services/Robots/RobotService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Sound/AudioService.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardSource.h"
#include "SharedCode/TrophyRoad/TrophyRoadActions.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"
#include "SharedCode/TrophyRoad/TrophyRoadMessages.h"
#include "UI/Controls/Lists.h"
#include "UI/Items/KeepUpToDate.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Rewards/Claim.h"
#include "UI/Windows/UIService.h"
#include "UI/Windows/WindowParameters.h"

namespace vettle {

static constexpr const char* kRoadScreen = "trophy_road";

void TrophyRoadWindow::OnStateOpening() {
    if (const auto* const parameters = Parameter<TrophyRoadWindowParameters>())
        Services().analytics.HandleScreenShow(kRoadScreen, parameters->previousAnalyticsScreenName);
    _infoButton->OnClick([] {
        Services().audio.PlaySound(GameSound::ClickTab);
        Services().popups.EnqueueLast<TrophyRoadInfoPopup>({});
    });
    Listen(_scrollRect->moved, [this](Vector2) { Slide(); });
    KeepUpToDate<&TrophyRoadWindow::Refresh, TrophyRoadRewardConsumedMessage, PlayerExperienceUpdatedMessage>(*this);
    CreateItems();
    Refresh();
    PlaceAsync();
}

void TrophyRoadWindow::CreateItems() {
    for (const TrophyRoadLevelConfig& level : Services().backend.Player().Config().trophyRoadLevels) {
        TrophyRoadItem& item = _item.Add(level, _scrollRect->Content());
        item.claimClicked.Add([this, number = level.level] { Claim(number); });
        if (!_items.empty()) _items.back()->ExtendRoadTo(item, _scrollRect->Content().GetLayoutGroup()->spacing->x);
        _items.push_back(&item);
    }
    _robot = &_traveller.Instantiate(_scrollRect->Content());
    _robot->ignoresLayout = true;
    if (const auto robot = Services().robots.GetCurrentRobotContainer()) _robot->robot->UpdateSkins(*robot);
}

// The items have their places only in the next frame.
Task<> TrophyRoadWindow::PlaceAsync() {
    co_await NextFrame();
    CenterOnFocus();
    Services().tutorial.TriggerEvent(TutorialEvent::TrophyRoadWindowOpened);
}

// Only the lowest unclaimed level can be claimed: claiming a higher one would lose its rewards.
void TrophyRoadWindow::Refresh() {
    const PlayerModel& player = Services().backend.Player();
    const SharedGameConfig& config = player.Config();
    const TrophyRoadData& road = player.TrophyRoad();
    const int stage = GetLevelByExperience(config, road.currentPlayerExperience);
    bool canClaim = true;
    for (TrophyRoadItem* const item : _items) {
        using enum TrophyStageItemState;
        const bool isClaimed = road.GetIsClaimedReward(config.trophyRoadLevels[item->Level()], player);
        const bool isReached = item->Level() <= stage;
        item->SetState(isClaimed                        ? Claimed
                       : !isReached                     ? Locked
                       : std::exchange(canClaim, false) ? Claim
                                                        : ClaimPrevious);
        item->SetRemainingExperience(GetRemainingExperience(player, item->RequiredExperience()));
        item->name =
            item->State() == Claim ? ToName(TutorialIdentifiers::TrophyRoadItem) : std::to_string(item->Level());
    }
    ShowProgress(stage, road.currentPlayerExperience);
}

void TrophyRoadWindow::ShowProgress(int stage, int experience) {
    for (std::size_t i = 0; i < _items.size(); ++i) {
        TrophyRoadItem& item = *_items[i];
        float share = item.Level() < stage ? 1.0f : 0.0f;
        if (item.Level() == stage && i + 1 < _items.size()) {
            const int start = item.RequiredExperience();
            share = static_cast<float>(experience - start) /
                    static_cast<float>(std::max(1, _items[i + 1]->RequiredExperience() - start));
        }
        item.ShowProgress(share);
        if (item.Level() != stage) continue;
        _progress = {&item, share};
        _robot->experienceText->text = "<sprite name=icon_xp> " + FormattedAmount(experience);
    }
    PlaceTraveller();
}

// Places the robot where the player's progress ends, but never over the plates and their texts.
void TrophyRoadWindow::PlaceTraveller() {
    if (!_progress.item) return;
    constexpr float kFromPlate = 165, kToNext = 250; // the next plate also shows the experience that it needs
    constexpr float kFromText = 75, kFromButton = 60;
    const TrophyRoadItem& item = *_progress.item;
    const auto next = std::ranges::find(_items, &item) + 1;
    const float nextText = next == _items.end() ? 0 : (*next)->TextWidth() / 2 + kFromText;
    const float nearest = item.PointOnRoad(0) + std::max({kFromPlate, item.TextWidth() / 2 + kFromText,
                                                          item.ClaimButtonWidth() / 2 + kFromButton});
    const float farthest = item.PointOnRoad(1) - std::max(kToNext, nextText);
    const float point = std::max(nearest, std::min(item.PointOnRoad(_progress.share), farthest));
    const float left = item.LocalPosition().x - item.pivot->x * item.Size().x;
    _robot->anchoredPosition = Vector3(left + point - _robot->Size().x / 2, _robot->anchoredPosition->y, 0);
}

// The first level to claim, or else the player's own level.
const TrophyRoadItem& TrophyRoadWindow::GetFocus() const {
    const PlayerModel& player = Services().backend.Player();
    const auto ready = GetReadyToClaimLevels(player);
    const int level = ready.empty() ? player.TrophyRoad().playerLevel : ready.front()->level;
    return *_items[std::clamp(level - 1, 0, static_cast<int>(_items.size()) - 1)];
}

void TrophyRoadWindow::CenterOnFocus() {
    if (_items.empty()) return;
    PlaceTraveller();
    CenterOnItemHorizontal(*_scrollRect, GetFocus());
    Slide();
}

// Moves the near layers with the road. The sky stays in place.
void TrophyRoadWindow::Slide() {
    const float now = _scrollRect->Content().anchoredPosition->x;
    _landscape->Slide({now - std::exchange(_lastScrollPosition, now), 0});
}

void TrophyRoadWindow::Claim(int level) {
    if (!_claiming.IsRunning()) _claiming = Running(ClaimAsync(level));
}

// If the claim fails, the road does not change.
Task<> TrophyRoadWindow::ClaimAsync(int level) {
    const TrophyRoadLevelConfig& row = Services().backend.Player().Config().trophyRoadLevels[level];
    const ConsumeTrophyRoadItemRewardsAction action(level, {.source = kRoadScreen, .extraValue = level});
    if (row.GetRewardType() == TrophyRoadRewardType::General) {
        Services().audio.PlaySound(GameSound::ClickTab);
        if (!co_await vettle::ClaimAsync(action, &TrophyRoadRewardConsumedMessage::rewards))
            LogError(Format("[TROPHYROAD] Failed to consume rewards for level {0}", level));
    } else if (ExecuteAndCatch<TrophyRoadRewardConsumedMessage>(action)) {
        Services().audio.PlaySound(GameSound::ClickTab);
        if (co_await ShowPremiumRewardAsync(level)) co_return GoToFeature(level);
    }
    ScrollToTarget(*_scrollRect, GetFocus(), Seconds(0.4), 1); // 1: also centres the second level
}

static Task<> OpenTrophyRoadAsync() {
    const TrophyRoadWindowParameters parameters{"level_up"};
    co_await Services().ui.OpenWindowWithLoadingScreenAsync<TrophyRoadWindow>({.parameter = parameters});
}

void RegisterTrophyRoadStep(WorkshopSteps& steps) {
    const auto tryOpen = []() -> std::optional<Task<>> {
        if (!Services().playerProgress.TryConsumeTrophyRoadOpen()) return {};
        return OpenTrophyRoadAsync();
    };
    steps.Register({.step = WorkshopStep::TrophyRoad, .tryStart = tryOpen, .isWindow = true});
}

} // namespace vettle
