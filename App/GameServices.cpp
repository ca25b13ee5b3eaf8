#include "Services/GameServices.h"

#include "App/GameStates.h"
#include "Features/Accounts/AccountDeletionService.h"
#include "Features/Accounts/SocialLoginService.h"
#include "Features/Battle/CampaignMode.h"
#include "Features/Hub/HubComposition.h"
#include "Features/Hub/WorkshopSteps.h"
#include "Features/League/LeagueHubEntry.h"
#include "Features/LiveEvents/BossFight/BossFightService.h"
#include "Features/LiveEvents/EventHubEntries.h"
#include "Features/LiveEvents/LiveEventsService.h"
#include "Features/Narrative/NarrativeService.h"
#include "Features/PaidFeatures/PaidFeatures.h"
#include "Features/Promotions/PromoPopupController.h"
#include "Features/RateUs/RateUsHandler.h"
#include "Features/SeasonPass/SeasonPassEntry.h"
#include "Features/Shop/ShopFeature.h"
#include "Features/Start/CustomAppStateManager.h"
#include "Features/Start/ReloadGameService.h"
#include "Features/Tower/TowerHubEntry.h"
#include "Features/Tower/TowerService.h"
#include "Features/TrophyRoad/InterruptedUnlock.h"
#include "Features/TrophyRoad/TrophyRoadWindow.h"
#include "Features/Tutorial/TutorialService.h"
#include "Features/Workshop/CommonSteps.h"
#include "Gameplay/BattleViews/BattleMode.h"
#include "Gameplay/BattleViews/BattleViews.h"
#include "Gameplay/BattleViews/GameFactory.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/UI/Engine.h"
#include "Services/Analytics/AnalyticsRouter.h"
#include "Services/Analytics/AnalyticsSenderService.h"
#include "Services/Analytics/DeferredAnalyticsHandler.h"
#include "Services/Analytics/EventsInteractionTracker.h"
#include "Services/Analytics/PlayerTrackers.h"
#include "Services/Assets/AssetLoaderService.h"
#include "Services/Battles/AiService.h"
#include "Services/Battles/AutoplayService.h"
#include "Services/Battles/StatisticService.h"
#include "Services/Device/FrameRateService.h"
#include "Services/Device/GamingServicesInitService.h"
#include "Services/Device/LogService.h"
#include "Services/Device/NotificationsService.h"
#include "Services/Device/VibrationService.h"
#include "Services/Events/EventService.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/League/TournamentService.h"
#include "Services/Map/MapService.h"
#include "Services/Offers/OfferService.h"
#include "Services/Player/CurrencyService.h"
#include "Services/Player/KeyRegisterService.h"
#include "Services/Player/MetaRewardService.h"
#include "Services/Player/NewsService.h"
#include "Services/Player/PlayerProgressService.h"
#include "Services/Robots/AbilityService.h"
#include "Services/Robots/ModuleService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Robots/SquadService.h"
#include "Services/Scene/FrameService.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Scene/SceneLoader.h"
#include "Services/Scene/TimeScaleService.h"
#include "Services/Scene/TimerService.h"
#include "Services/Scene/UpdateService.h"
#include "Services/Scene/VirtualCamerasService.h"
#include "Services/Session/ConnectionHealthService.h"
#include "Services/Session/GameConfigStateHandler.h"
#include "Services/Session/TournamentLeagueClient.h"
#include "Services/Shop/IAPService.h"
#include "Services/Shop/ShopService.h"
#include "Services/Sound/AudioService.h"
#include "Services/Texts/LocalizationService.h"
#include "Services/Texts/StringLocalization.h"
#include "UI/Loading/LoadingCurtain.h"
#include "UI/Notices/ConnectionHealthNotification.h"
#include "UI/Notices/NotificationComposable.h"
#include "UI/PopUps/ModalViewBase.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Rewards/MailService.h"
#include "UI/Tooltips/UITooltipManager.h"
#include "UI/Windows/HubRedirectWorkaround.h"
#include "UI/Windows/UICoreProvider.h"
#include "UI/Windows/UIService.h"

namespace vettle {

// The curtain usually exists already: the game shows it before it creates the services.
static LoadingCurtain& FindCurtain(Stage& stage) {
    LoadingCurtain* const curtain = stage.FindFirst<LoadingCurtain>();
    return curtain ? *curtain : Build<LoadingCurtain>(stage.Root(), "LoadingCurtain");
}

// Do not change the order. Besides using each other, some constructors subscribe to events of earlier services, and
// some start work immediately.
GameServices::GameServices(const GameFoundation& foundation)
    : GameFoundation(foundation), all(resourceContainer), // clang-format off
      curtain(FindCurtain(engine.stage)),
      sceneLoader(all.Create<SceneLoader>(engine.stage.scenes)),
      states(all.Create<GameStates>()),
      frameRate(all.Create<FrameRateService>()),
      appState(all.Create<CustomAppStateManager>(backend)),
      log(all.Create<LogService>(true)),
      gamingServices(all.Create<GamingServicesInitService>(log, device.platform)),
      reloadGame(all.Create<ReloadGameService>(appState, states, backend)),
      hub(all.Create<ProgressionEventHub>()),
      localization(all.Create<LocalizationService>(backend)),
      assetLoader(all.Create<AssetLoaderService>(engine.catalogue)),
      uiCore(all.Create<UICoreProvider>(engine.stage)),
      presentables(all.Create<PresentableService>(uiCore)),
      hubRedirect(all.Create<HubRedirectWorkaround>()),
      keys(all.Create<KeyRegisterService>()),
      events(all.Create<EventService>()),
      timeScale(all.Create<TimeScaleService>()),
      timers(all.Create<TimerService>(device.clock)),
      abilities(all.Create<AbilityService>(backend)),
      playerProgress(all.Create<PlayerProgressService>(hub, backend)),
      gameConfigState(all.Create<GameConfigStateHandler>(appState, backend)),
      update(all.Create<UpdateService>()),
      connectionHealth(all.Create<ConnectionHealthService>(update, backend)),
      league(all.Create<TournamentLeagueClient>(backend.Connection())),
      input(all.Create<MobileInput>(update, engine.input, engine.events)),
      vibration(all.Create<VibrationService>(update, device.preferences, device.haptics)),
      frames(all.Create<FrameService>(keys, hub, backend)),
      tournament(all.Create<TournamentService>(league, appState, update, hub, backend)),
      analytics(all.Create<AnalyticsSenderService>(device, appState, backend)),
      eventsInteraction(all.Create<EventsInteractionTracker>(hub, appState, backend, device.productAnalytics)),
      currencies(all.Create<CurrencyService>(hub, backend)),
      modules(all.Create<ModuleService>(hub, backend)),
      robots(all.Create<RobotService>(modules, abilities, appState, hub, backend)),
      squads(all.Create<SquadService>(robots, hub, backend)),
      ai(all.Create<AiService>(device.clock)),
      statistics(all.Create<StatisticService>(events)),
      cameras(all.Create<VirtualCamerasService>()),
      audio(all.Create<AudioService>(device.preferences)),
      popups(all.Create<PopupService>(assetLoader, uiCore)),
      notices(all.Create<NotificationComposable>(localization, uiCore)),
      tooltips(all.Create<UITooltipManager>(update, input)),
      narrative(all.Create<NarrativeService>(audio, timeScale, backend)),
      tutorial(all.Create<TutorialService>(input, events, reloadGame, appState, backend)),
      map(all.Create<MapService>(backend, assetLoader)),
      autoplay(all.Create<AutoplayService>(tutorial, narrative, map, backend)),
      liveEvents(all.Create<LiveEventsService>(
          LiveEventsDependencies{backend, hub, assetLoader, localization, notices}, appState)),
      offers(all.Create<OfferService>(states, appState, assetLoader, hub, backend)),
      shop(all.Create<ShopService>(offers, assetLoader, appState, hub, backend)),
      mails(all.Create<MailService>(backend, hub, tutorial)),
      metaRewards(all.Create<MetaRewardService>()),
      news(all.Create<NewsService>(device.store, device.files, device.clock, backend)),
      iap(all.Create<IAPService>(device.store, appState, hub, liveEvents, backend, news)),
      socialLogin(all.Create<SocialLoginService>(device, engine.stage.look.fonts, popups, tutorial, map, states,
                                                 appState, backend)),
      accountDeletion(all.Create<AccountDeletionService>(hub, appState, localization, backend, device.clock)),
      notifications(all.Create<NotificationsService>(device, localization, liveEvents, tutorial, backend)),
      playerTracker(all.Create<PlayerTracker>(hub, backend, iap, notifications, device)),
      rateUs(all.Create<RateUsHandler>(events, tutorial, map, backend, iap, device)),
      hubs(all.Create<HubCompositionService>()),
      battleModes(all.Create<BattleModes>()),
      workshopSteps(all.Create<WorkshopSteps>()),
      promotions(all.Create<PromoPopupController>(device.files)),
      ui(all.Create<UIService>(assetLoader, uiCore, input, engine.events, tutorial, popups)),
      gameFactory(all.Create<GameFactory>(device)),
      towers(all.Create<TowerService>(events)),
      bossFights(all.Create<BossFightService>()) { // clang-format on
    engine.loop.services = this;
    engine.stage.showTextOfKey = [](Node& node, std::string key) {
        node.Attach<StringLocalization>(LocalizationKey(std::move(key)));
    };
    ShowConnectionHealth(connectionHealth, uiCore);
    RegisterShop(*this);
    gameFactory.createViews = CreateBattleViews;
    RegisterMailPresenter(news);
    RegisterCommonSteps(workshopSteps);
    RegisterLiveEvents(*this);
    RegisterTrophyRoadStep(workshopSteps);
    RegisterInterruptedUnlockStep(workshopSteps);
    RegisterPromotions(workshopSteps);
    RegisterPaidFeatures(*this);
    RegisterAccountDeletionStep(workshopSteps);
    RegisterSeasonPass(*this);
    RegisterRatingStep(workshopSteps);
    battleModes.Register<CampaignMode>(LevelModes::PVE);
    battleModes.Register<TutorialMode>(LevelModes::Tutorial);
    RegisterTowers(*this);
    RegisterLeague(*this);
    all.Create<AnalyticsRouter>(hub, device);
    all.Create<TutorialTracker>(tutorial, analytics, device);
    tournament.onDailyStreakStarted.Add<&EventsInteractionTracker::OnDailyStreakStarted>(eventsInteraction);
    iap.onStateChanged.Add([this](const std::string& state) { analytics.SetCrashReportCustomKey("store", state); });
    all.Create<DeferredAnalyticsHandler>(update, appState, hub, backend, device.productAnalytics);
}

GameServices::~GameServices() {
    // while the services that the nodes use still exist
    for (Node* node : engine.stage.Root().Children()) node->DestroyAtOnce();
    engine.stage.showTextOfKey = nullptr;
    engine.loop.services = nullptr;
}

} // namespace vettle
