#include "Features/League/TournamentDailyStreakView.h"

#include "Features/League/LeagueSquads.h"
#include "Platform/Engine/Core/Waits.h"
#include "Services/League/TournamentService.h"
#include "SharedCode/League/DailyStreak.h"
#include "SharedCode/League/DailyStreakActions.h"
#include "SharedCode/League/LeagueConfigs.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/ShareOf.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/KeepUpToDate.h"
#include "UI/PopUps/Refusal.h"
#include "UI/Rewards/RewardScreens.h"
#include "UI/Tooltips/UITooltipManager.h"

namespace vettle {
namespace {

const TournamentDailyStreak* FindStreak() {
    const TournamentDivisionClientState* const state = Services().tournament.State();
    return state && state->dailyStreak && state->dailyStreak->rewardsData ? &*state->dailyStreak : nullptr;
}

RewardClaimState StateOf(const TournamentDailyStreak& streak) {
    if (streak.IsEverythingClaimed()) return RewardClaimState::Claimed;
    return streak.IsClaimAvailable() ? RewardClaimState::ReadyToClaim : RewardClaimState::Idle;
}

} // namespace

void TournamentDailyStreakView::OnCreated() {
    _infoButton->OnClick([this] { ShowHint(); });
    _claimButton->OnClick([this] { ClaimAsync(); });
    KeepUpToDate<&TournamentDailyStreakView::OnModelUpdated, TournamentDailyStreakUpdatedMessage>(*this);
    if (const TournamentDailyStreak* const streak = FindStreak())
        _rewards = ShowRewards(streak->rewardsData->rewards, *_rewardsContainer);
    StartProgressionAsync();
    Refresh();
}

void TournamentDailyStreakView::OnModelUpdated() {
    StartProgressionAsync();
    Refresh();
}

void TournamentDailyStreakView::Refresh() {
    const TournamentDailyStreak* const streak = FindStreak();
    _progress->SetActive(streak);
    if (!streak) return;
    // Battles bring no points for today's reward while an earlier one is waiting.
    _title->text = Translate(streak->isPreviousRewardAvailable ? "league_streak_title_earlier" : "league_streak_title");
    const RewardClaimState state = StateOf(*streak);
    const int needed = streak->info->pointsToReward;
    const int points = state == RewardClaimState::Claimed ? needed : streak->collectedPoints;
    _progressBarText->text = std::to_string(points) + "/" + std::to_string(needed);
    _progressBar->fillAmount = ShareOf(points, needed);
    const EpochTime reset = streak->CalculateNextResetTime();
    EpochTime end = reset;
    const TournamentDivisionModel* const division = Services().tournament.Division();
    if (state == RewardClaimState::Idle && division) end = std::min(end, division->endsAt); // no battles after that
    _durationLeftTimer->SetEndTime(streak->CalculateEndingSoonTime() - (reset - end), end);
    for (RewardItemViewBase* const reward : _rewards) {
        reward->SetClaimedState(state);
        reward->UpdateIsNewLabel();
    }
    _claimedText->SetActive(state == RewardClaimState::Claimed);
    _claimButton->SetActive(state == RewardClaimState::ReadyToClaim);
    _progress->SetActive(state != RewardClaimState::ReadyToClaim);
    _progressBarText->SetActive(state == RewardClaimState::Idle);
}

void TournamentDailyStreakView::ShowHint() {
    GivePressFeedback(GameSound::ClickTab);
    Services().tooltips.ShowTooltipForRect<PreloadedUITooltip>(
        *_infoButton,
        {.description = Translate("league_streak_hint"), .anchorPosition = TooltipAnchorPosition::MiddleBottom});
}

// If the claim is refused, the player has received nothing and can try again.
Task<> TournamentDailyStreakView::ClaimAsync() {
    const TournamentDailyStreak* const streak = FindStreak();
    if (!streak || !streak->IsClaimAvailable()) {
        Services().audio.PlaySound(GameSound::ClickTab);
        co_return;
    }
    Services().audio.PlaySound(GameSound::Claim);
    Services().tooltips.DestroyCurrentTooltip();
    const auto claimed = ExecuteAndCatch<TournamentRewardsClaimedMessage>(ClaimTournamentDailyStreakRewardsAction());
    if (claimed)
        co_await ShowRewardScreensAsync(claimed->granted);
    else
        ShowRefusal(claimed.outcome);
}

// Runs after all other changes to the model in this frame.
Task<> TournamentDailyStreakView::StartProgressionAsync() {
    co_await EndOfFrame();
    Services().tournament.TryStartDailyStreak();
}

} // namespace vettle
