#include "Features/LiveEvents/EventHubEntries.h"

#include "Features/Hub/HubComposition.h"
#include "Features/Hub/WorkshopSteps.h"
#include "Features/LiveEvents/BossFight/BossFightPopups.h"
#include "Features/LiveEvents/BossFight/BossFightService.h"
#include "Features/LiveEvents/DayByDay/DayByDayPopups.h"
#include "Features/LiveEvents/DayByDay/DayByDayWindow.h"
#include "Features/LiveEvents/EventPopups.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Player/TrophyRoadLevels.h"
#include "Services/Session/ILiveEventsService.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/BossFight/BossFightConfigs.h"
#include "SharedCode/BossFight/BossFightMessages.h"
#include "SharedCode/DayByDay/DayByDayMessages.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "UI/Controls/Translate.h"
#include "UI/Windows/UIService.h"

namespace vettle {
namespace {

constexpr bool IsSidePanel(HubPresentableType place) { return place == HubPresentableType::MainMenuRightSidePanel; }

// The state that all kinds of events share.
template <class Controller> HubEntryState Describe(const Controller& event, HubPresentableType place) {
    const auto& content = event.Content();
    const EventBundleStaticData& look = event.Bundle();
    HubEntryState state{.priority = IsSidePanel(place) ? content.mainMenuRightSidePanelPriority : content.priority,
                        .title = Translate(content.eventNameLocalized)};
    if (IsSidePanel(place))
        state.sprite = look.icon.String();
    else
        state.place = (place == HubPresentableType::EventHubWindow ? WagonOf(look) : look.scenery).String();
    return state;
}

std::optional<HubEventTimerData> TimeToStart(const LiveOpsEventModelRoot& event) {
    const auto start = event.GetEventStartTime();
    return start ? std::optional(HubEventTimerData{*start}) : std::nullopt;
}

// Day-by-day events

DayByDayEventHandler& DayByDays() { return Services().liveEvents.GetEventHandler<DayByDayEventHandler>(); }

HubNotificationType GetNotification(const DayByDayEventController& controller) {
    const DayByDayEventModel& event = controller.Model();
    if (!event.IsInActivePhase()) return HubNotificationType::None;
    if (event.HasRewardsToClaim()) return HubNotificationType::Reward;
    for (int chapter = 0; chapter < event.unlockedChapters.Size(); ++chapter)
        if (IsFreeOfferAvailable(controller, chapter)) return HubNotificationType::Reward;
    if (!event.isUserVisitedEvent) return HubNotificationType::New;
    return IsAnyChapterNotVisited(event) ? HubNotificationType::Red : HubNotificationType::None;
}

// Progress towards the next milestone.
std::string GetProgressText(const DayByDayEventModel& event) {
    for (const auto& milestone : event.Milestones())
        if (milestone->rewardAmountRequiredForClaim > event.dayByDayXPAmount)
            return Format("{0}: {1}/{2}", Translate("common_txt_reward_in"), event.dayByDayXPAmount,
                          milestone->rewardAmountRequiredForClaim);
    return Translate("event_text_all_reached");
}

HubEntryState ReadDayByDay(ModelGuid id, HubPresentableType place) {
    const DayByDayEventController* const event = DayByDays().TryGetEventById(id);
    if (!event) return {};
    const DayByDayEventModel& model = event->Model();
    HubEntryState state = Describe(*event, place);
    state.notification = GetNotification(*event);
    if (model.phase == LiveOpsEventPhase::Preview) {
        state.phase = HubPhaseType::Preview;
        state.timer = TimeToStart(model);
    } else {
        if (!IsSidePanel(place)) state.text = GetProgressText(model);
        if (const auto end = model.GetEventEndTime(Services().backend.Player().Log()))
            state.timer = HubEventTimerData{*end, model.GetEventEndSoonTime()};
    }
    return state;
}

// An event that is over for the player has no card. Only its last pop-up is still to come.
std::vector<HubEntry> ListDayByDays(HubPresentableType place) {
    std::vector<HubEntry> entries;
    for (const DayByDayEventController* const event : DayByDays().GetActiveEvents()) {
        const LiveOpsEventPhase phase = event->Model().phase;
        const bool isComing = phase == LiveOpsEventPhase::Preview && !IsSidePanel(place);
        if (event->IsOverForUser() || !(IsActivePhase(phase) || isComing)) continue;
        entries.push_back({DescriptorOf(event->id), [id = event->id, place] { return ReadDayByDay(id, place); },
                           [id = event->id] { OpenDayByDayWindow(id, "event_hub"); }});
    }
    return entries;
}

// An event starts for the player as soon as they see its card.
void StartDayByDays() {
    for (const DayByDayEventController* const event : DayByDays().GetActiveEvents())
        if (event->Model().IsInActivePhase()) event->TrySetEventStartedForUser();
}

void ListenToDayByDays(Behaviour& listener, std::function<void()> refresh) {
    listener.Listen(DayByDays().onEventsChanged, [refresh] {
        refresh();
        StartDayByDays();
    });
    listener.Listen(Services().ui.onWindowClose, [refresh](UIId window) {
        if (window == UIId::DayByDayWindow) refresh();
    });
    listener.Listen<DayByDayChapterProgressMessage>(Services().hub, refresh);
    listener.Listen<DayByDayXPUpdatedMessage>(Services().hub, refresh);
    Loop::Current().Post(StartDayByDays);
}

// Bosses

BossFightEventHandler& Bosses() { return Services().liveEvents.GetEventHandler<BossFightEventHandler>(); }
bool IsBossUnlocked() { return BossFightEventController::IsUnlockedForPlayer(Services().backend.Player()); }

int GetBossUnlockLevel() { // 0: no level unlocks them
    return FindUnlockLevel<BossFightFeatureUnlockReward>(Services().backend.Player().Config()).value_or(0);
}

std::int64_t GetRemainingDamage(const BossFightEventModel& boss) {
    const PlayerModel& player = Services().backend.Player();
    if (boss.IsEndlessChestUnlocked(player))
        if (const EndlessChestConfig* const chest = EndlessChestLogic::FindConfig(player, boss))
            return std::max<std::int64_t>(0, chest->progressPerChest - boss.endlessChestProgress);
    const BossFightRewardsConfig* const rewards = boss.FindRewardsConfig(player);
    if (!rewards || rewards->milestones.IsEmpty()) return 0;
    const int next = std::clamp(boss.currentMilestoneIndex, 0, rewards->milestones.Size() - 1);
    return std::max<std::int64_t>(0, rewards->milestones[next]->damageThreshold - boss.totalDealtDamage);
}

HubNotificationType GetNotification(const BossFightEventModel& boss, HubPresentableType place) {
    if (boss.IsFreeTicketReadyToClaim(Services().backend.Player().Now())) return HubNotificationType::Reward;
    if (boss.isUserVisitedEvent) return HubNotificationType::None;
    return IsSidePanel(place) ? HubNotificationType::Red : HubNotificationType::New;
}

HubEntryState ReadBoss(ModelGuid id, HubPresentableType place) {
    const BossFightEventController* const event = Bosses().TryGetEventById(id);
    if (!event) return {};
    const BossFightEventModel& boss = event->Model();
    HubEntryState state = Describe(*event, place);
    if (!IsBossUnlocked()) { // also during the preview
        state.phase = HubPhaseType::Locked;
        state.unlockLevel = GetBossUnlockLevel();
        if (state.unlockLevel > 0) state.text = Translate("common_txt_reach_profile_lvl", state.unlockLevel);
    }
    if (boss.phase == LiveOpsEventPhase::Preview) {
        state.phase = HubPhaseType::Preview;
        state.timer = TimeToStart(boss);
    } else if (IsBossUnlocked()) {
        state.notification = GetNotification(boss, place);
        if (!IsSidePanel(place))
            state.text = Translate("boss_fight_text_next_reward", FormatBossDamage(GetRemainingDamage(boss)));
        if (boss.schedule)
            state.timer = HubEventTimerData{
                boss.schedule->EnabledEndTime(),
                boss.schedule->StartOf(LiveOpsEventPhase::EndingSoon).value_or(boss.schedule->EnabledEndTime())};
    }
    return state;
}

void EnterBossFight(ModelGuid id, HubPresentableType place) {
    const BossFightEventController* const event = Bosses().TryGetEventById(id);
    if (event && event->Model().IsInActivePhase()) GoToBossFight(id, IsSidePanel(place) ? "workshop" : "event_hub");
}

std::vector<HubEntry> ListBosses(HubPresentableType place) {
    std::vector<HubEntry> entries;
    for (const BossFightEventController* const event : Bosses().GetActiveEvents()) {
        const LiveOpsEventPhase phase = event->Model().phase;
        if (!IsActivePhase(phase) && phase != LiveOpsEventPhase::Preview) continue;
        if (IsSidePanel(place) &&
            (!event->Content().displayInMainMenu || !IsBossUnlocked() || phase == LiveOpsEventPhase::Preview))
            continue;
        entries.push_back({DescriptorOf(event->id), [id = event->id, place] { return ReadBoss(id, place); },
                           [id = event->id, place] { EnterBossFight(id, place); }});
    }
    return entries;
}

// The cards also change when a free ticket is ready.
void ListenToBosses(Behaviour& listener, std::function<void()> refresh) {
    listener.Listen(Bosses().onEventsChanged, refresh);
    listener.Listen(Bosses().onNotificationRefreshRequested, refresh);
    listener.Listen<BossFightFeatureUnlockedMessage>(Services().hub, refresh);
    listener.Listen<BossFightPremiumUpdatedMessage>(Services().hub, refresh);
}

// Pop-ups in the workshop

template <class Handler> void ListenToEvents(Behaviour& workshop, std::function<void()> again) {
    workshop.Listen(Services().liveEvents.GetEventHandler<Handler>().onEventsChanged, again);
}

// Shows the pop-up of the event that `find` returns, but not before the main tutorial is completed.
template <class Handler, class Event, class Tell>
std::function<std::optional<Task<>>()> Try(Event* (Handler::*find)() const, Tell tell) {
    return [find, tell]() -> std::optional<Task<>> {
        if (!Services().tutorial.IsLastPhaseCompleted()) return {};
        const Event* const due = (Services().liveEvents.GetEventHandler<Handler>().*find)();
        if (!due) return {};
        return tell(due->id);
    };
}

std::optional<Task<>> TryEndDayByDayInWorkshop(ModelGuid id) { return TryEndDayByDay(id, "workshop"); }

} // namespace

HubEntryDescriptor DescriptorOf(ModelGuid eventId) { return HubEntryDescriptor(ToText(eventId)); }

static void RegisterEventCards(HubCompositionService& hubs) {
    const HubEntryKind dayByDays{.list = ListDayByDays, .listen = ListenToDayByDays};
    const HubEntryKind bosses{.list = ListBosses, .listen = ListenToBosses};
    for (const HubPresentableType place :
         {HubPresentableType::EventHubWindow, HubPresentableType::MainMenuRightSidePanel}) {
        hubs.kinds[place].push_back(dayByDays);
        hubs.kinds[place].push_back(bosses);
    }
    hubs.kinds[HubPresentableType::GameHubWindow].push_back(bosses);
}

static void RegisterEventSteps(WorkshopSteps& steps) {
    steps.Register({.step = WorkshopStep::DayByDayEnd,
                    .tryStart = Try(&DayByDayEventHandler::FindEndPopup, TryEndDayByDayInWorkshop),
                    .listen = ListenToEvents<DayByDayEventHandler>});
    steps.Register({.step = WorkshopStep::BossFightEnd,
                    .tryStart = Try(&BossFightEventHandler::FindEndPopup, TryEndBossFight),
                    .listen = ListenToEvents<BossFightEventHandler>});
    steps.Register({.step = WorkshopStep::DayByDayWelcome,
                    .tryStart = Try(&DayByDayEventHandler::FindWelcomePopup, WelcomeToDayByDayAsync)});
    steps.Register({.step = WorkshopStep::BossFightWelcome,
                    .tryStart = Try(&BossFightEventHandler::FindWelcomePopup, WelcomeToBossFightAsync)});
}

void RegisterLiveEvents(GameServices& game) {
    game.battleModes.Register<BossFightMode>(LevelModes::BossFight);
    RegisterEventCards(game.hubs);
    RegisterEventSteps(game.workshopSteps);
    game.news.purchasePresenters.push_back(MakeBossFightPremiumPresenter());
    RegisterEventEndPresenter(game.news);
}

} // namespace vettle
