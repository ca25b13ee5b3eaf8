#include "Features/LiveEvents/BossFight/BossFightWindow.h"

#include "Features/LiveEvents/BossFight/BossFightPopups.h"
#include "Features/LiveEvents/BossFight/BossFightRun.h"
#include "Features/LiveEvents/BossFight/BossFightScreens.h"
#include "Gameplay/Battles/BossFightBattle.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/Analytics/AnalyticsSenderService.h"
#include "Services/Events/EventService.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/BossFight/BossFightActions.h"
#include "SharedCode/BossFight/BossFightConfigs.h"
#include "SharedCode/BossFight/BossFightMessages.h"
#include "SharedCode/BossFight/BossFightRewards.h"
#include "SharedCode/Currencies/CurrencyMessages.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/KeepUpToDate.h"
#include "UI/PopUps/ErrorPopUp.h"
#include "UI/Rewards/RewardScreens.h"
#include "UI/Shortage/Shortage.h"
#include "UI/Windows/HubRedirectWorkaround.h"

namespace vettle {

// Free tickets

void BossFightTicketBarView::OnCreated() {
    _claimButton->OnClick([this] { Claim(); });
    OnUpdate();
}

void BossFightTicketBarView::OnUpdate() {
    const BossFightEventController* const event = BossFights().GetCurrentEvent();
    const auto ready = event ? event->GetFreeTicketReadyTime() : std::nullopt;
    const EpochTime now = Services().backend.Player().Now();
    const bool isReady = ready && event->Model().IsFreeTicketReadyToClaim(now);
    _claimButton->SetActive(isReady);
    _timerRoot->SetActive(ready && !isReady);
    if (!ready || isReady) return;
    _ticketIcon->sprite = event->GetRewardStaticData().sprite.String();
    _timerText->text = Translate("boss_fight_text_free_ticket",
                                 GetFormattedTimeDuration(Services().localization, (*ready - now).ToChrono()),
                                 event->Model().ticketState->freeTicketAmountAvailable);
}

void BossFightTicketBarView::Claim() {
    const BossFightEventController* const event = BossFights().GetCurrentEvent();
    if (!event) return;
    Services().audio.PlaySound(GameSound::ClickTab);
    const int amount = event->Model().ticketState->freeTicketAmountAvailable;
    if (Services().backend.ExecuteAction(ClaimFreeBossTicketAction(event->id)) == ActionResult::Success)
        claimed.Raise(amount);
    else
        LogError("ClaimFreeBossTicketAction failed");
}

void BossFightTransitionBackgroundView::ApplyIconType(TransitionBackgroundIconType) {
    _roomNumberText->SetActive(false);
    if (const BossFightEventController* const event = BossFights().GetCurrentEvent())
        _bossIcon->sprite = event->Bundle().icon.String();
}

// The window

void BossFightWindow::OnStateOpening() {
    WatchBossFight(*this);
    WireButtons();
    BossFightService& run = BossFights();
    if (!run.transition)
        run.transition = std::make_shared<TransitionBackgroundController>(
            ViewKey::Of<BossFightTransitionBackgroundView>("BossFightTransitionBackgroundView"));
    run.transition->PreloadAsync();
    ReportVisit();
    ClaimWaitingRewards();
    Services().audio.PlayMusicAsync(GameSound::BossFightMenuMusics);
    Services().audio.StopAmbience();
    Listen<&BossFightWindow::OnInitializeHUD>(Services().events.On<EventType::OnInitializeHUD>());
    KeepUpToDate<&BossFightWindow::Refresh, MetaResourceAmountUpdatedMessage, BossFightPremiumUpdatedMessage>(*this);
    Refresh();
}

void BossFightWindow::WireButtons() {
    _infoButton->OnClick([] {
        GivePressFeedback(GameSound::ClickInfoButton);
        ShowBossFightInfo(false);
    });
    _challengeButton->OnClick([this] { OnChallenge(); });
    _ticketBuyButton->OnClick([this] {
        GivePressFeedback(GameSound::ShowPopUp);
        OfferTicketsAsync(0);
    });
    _premiumButton->OnClick([this] { OfferPremiumAsync(); });
    _rewardsTrack->premiumRewardClicked.Add([this] { OfferPremiumAsync(); });
    _ticketBar->claimed.Add([this](int amount) {
        Refresh();
        const BossFightEventController* const event = BossFights().GetCurrentEvent();
        if (event && amount > 0)
            ShowRewardScreensAsync({BossFightTicketReward(amount, event->Content().eventMatchingKey)});
    });
}

void BossFightWindow::ReportVisit() {
    const BossFightEventController* const event = BossFights().GetCurrentEvent();
    if (!event) return;
    const auto* const parameters = Parameter<BossFightWindowParameters>();
    const std::string from = parameters ? parameters->previousScreen : BossFights().TakePreviousScreen();
    if (!from.empty()) Services().analytics.HandleScreenShow("boss_fight", from);
    BackendClient& backend = Services().backend;
    if (!event->Model().isUserVisitedEvent &&
        backend.ExecuteAction(BossFightSetEventVisitedAction(event->id)) != ActionResult::Success)
        LogError("BossFightSetEventVisitedAction failed");
    if (event->Model().isInfoPopupShown || !BossFightEventController::IsUnlockedForPlayer(backend.Player())) return;
    ShowBossFightInfo(true);
    (void)backend.ExecuteAction(BossFightSetInfoPopupShownAction(event->id));
}

void BossFightWindow::ClaimWaitingRewards() {
    const BossFightEventController* const event = BossFights().GetCurrentEvent();
    if (!event) return;
    const BossFightRewardsConfig* const config = event->Model().FindRewardsConfig(Services().backend.Player());
    if (!config || !event->Model().HasCompletedRewardsToClaim(*config)) return;
    auto rewards = ClaimBossFightRewards(*event);
    if (!rewards.IsEmpty()) ShowRewardScreensAsync(std::move(rewards));
}

void BossFightWindow::Refresh() {
    const BossFightEventController* const event = BossFights().GetCurrentEvent();
    if (!event) return;
    const BossFightEventModel& boss = event->Model();
    _eventNameText->text = Translate(event->Content().eventNameLocalized);
    _timer->SetActive(!boss.schedule.IsNull());
    if (boss.schedule)
        _timer->SetEndTime(
            boss.schedule->StartOf(LiveOpsEventPhase::EndingSoon).value_or(boss.schedule->EnabledEndTime()),
            boss.schedule->EnabledEndTime());
    RefreshTickets(*event);
    _premiumActivated->SetActive(boss.isPremiumUnlocked);
    _premiumButton->SetActive(CanBuyBossFightPremium());

    const BossFightRewardsConfig* const config = boss.FindRewardsConfig(Services().backend.Player());
    const auto chest = EndlessChestViewData::Of(boss); // has its own progress bar; some bosses have no chest
    _damage->SetActive(config && !config->milestones.IsEmpty() && !(chest && chest->isUnlocked));
    if (_damage->IsActiveSelf()) {
        const int next = std::clamp(boss.currentMilestoneIndex, 0, config->milestones.Size() - 1);
        const std::int64_t start = next > 0 ? config->milestones[next - 1]->damageThreshold : 0;
        const std::int64_t end = config->milestones[next]->damageThreshold;
        const double share = end - start >= 1
                                 ? static_cast<double>(boss.totalDealtDamage - start) / static_cast<double>(end - start)
                                 : 0;
        _damageText->text = FormatBossDamage(boss.totalDealtDamage);
        _thresholdText->text = "/ " + FormatBossDamage(end);
        _damageFill->fillAmount = static_cast<float>(std::clamp(share, 0.0, 1.0));
        _nextMilestoneText->text = std::to_string(next + 1);
    }
    _rewardsTrack->Refresh();
}

void BossFightWindow::RefreshTickets(const BossFightEventController& event) {
    const int cost = event.Content().entryTicketCost;
    const std::string icon = event.GetRewardStaticData().sprite.String();
    _ticketIcon->sprite = _costIcon->sprite = icon;
    _ticketAmountText->text = std::to_string(event.Model().ticketState->currentAmount);
    _costText->text = cost > 0 ? std::to_string(cost) : "";
    _costText->color = Stage::Current().look.GetColor(CanChallenge() ? "ink" : "bad");
}

bool BossFightWindow::CanChallenge() const {
    const BossFightEventController* const event = BossFights().GetCurrentEvent();
    const int cost = event ? event->Content().entryTicketCost : 0;
    return cost >= 1 && event->Model().ticketState->currentAmount >= cost;
}

// The preview of the boss is visible until the player challenges it.
void BossFightWindow::OnInitializeHUD(const EventType::OnInitializeHUD& event) {
    _battle = std::dynamic_pointer_cast<BossFightBattle>(event.battle);
    if (_battle && !BossFights().challenge.IsRunning()) _battle->ShowNpcPreview();
}

void BossFightWindow::OnChallenge() {
    const BossFightEventController* const event = BossFights().GetCurrentEvent();
    if (!event || BossFights().challenge.IsRunning() || !Services().input.GetInputState()) return;
    GivePressFeedback(GameSound::ClickTab);
    if (CanChallenge()) {
        if (_battle) BossFights().challenge = Running(ChallengeAsync());
    } else if (event->Content().entryTicketCost >= 1) {
        OfferTicketsAsync(event->Content().entryTicketCost);
    }
}

// If something fails, the window appears again with an error message.
Task<> BossFightWindow::ChallengeAsync() {
    bool isOpen = false;
    try {
        BossFights().transition->Show(1, TransitionBackgroundVisualType::Battle, TransitionBackgroundIconType::Boss);
        co_await Delay(Seconds(0.8));
        isOpen = co_await OpenSelectionAsync();
    } catch (const std::exception&) {
        LogException(std::current_exception(), "a challenge of a boss");
    }
    if (isOpen) {
        _keepsSelection = true;
        co_return Close();
    }
    BossFights().transition->Hide();
    SetVisible(true);
    _battle->CleanupSession();
    _battle->ShowNpcPreview();
    ShowErrorPopup();
}

Task<bool> BossFightWindow::OpenSelectionAsync() {
    SetVisible(false);
    _battle->HideNpcPreview();
    _battle->enemy->SpawnWave();
    _battle->ShowWave();
    _battle->RefreshBossPreviewState();
    const auto selection = co_await Services().ui.OpenWindowWithLoadingScreenAsync<BossFightSelectionRobotWindow>();
    if (!selection) co_return false;
    AnnounceBossFightBattle();
    co_await selection->ShowSelectionRobotWindowAsync();
    if (selection) selection->AutoSetUpUnits();
    co_return static_cast<bool>(selection);
}

void BossFightWindow::SetVisible(bool isSeen) {
    group.alpha = isSeen ? 1 : 0;
    group.interactable = isSeen;
}

// `required` is the number of tickets that a fight costs, or 0 if the player only wants more tickets.
Task<> BossFightWindow::OfferTicketsAsync(int required) {
    const BossFightEventController* const event = BossFights().GetCurrentEvent();
    if (!event || ShowErrorIfTooLateToEarn()) co_return;
    MetaResourcePrice price;
    price.resource = BossFightTicketMetaResource(event->Content().eventMatchingKey);
    price.amount = std::max(required, 1);
    co_await AskForMissingAsync(std::move(price), "BossFightWindow",
                                {.hideRequiredAmountView = required == 0, .subject = SubjectOfBossRewards()});
    Refresh();
}

Task<> BossFightWindow::OfferPremiumAsync() {
    GivePressFeedback(GameSound::ClickTab);
    co_await OfferBossFightPremiumAsync("boss_fight");
    Refresh();
}

void BossFightWindow::OnButtonClose() {
    if (!Services().input.GetInputState()) return;
    ButtonClick();
    LeaveBossFight();
}

void BossFightWindow::OnButtonCloseAll() {
    if (!Services().input.GetInputState()) return;
    Services().hubRedirect.SetActive(false);
    OnButtonClose();
}

void BossFightWindow::OnStateClosing() {
    if (!_keepsSelection) BossFights().ClearCurrentSelection();
}

} // namespace vettle
