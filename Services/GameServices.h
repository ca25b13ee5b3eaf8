#pragma once

#include "Services/Session/ServicesBootstrapper.h"

namespace vettle {

class AbilityService;
class AccountDeletionService;
class AiService;
class AnalyticsSenderService;
class AssetLoaderService;
class AudioService;
class AutoplayService;
class BackendClient;
class BattleModes;
class BossFightService;
class ConnectionHealthService;
class CurrencyService;
class Engine;
class EventService;
class EventsInteractionTracker;
class FrameRateService;
class FrameService;
class GameFactory;
class GameConfigStateHandler;
class GameStateMachine;
class GamingServicesInitService;
class HubCompositionService;
class HubRedirectWorkaround;
class IAPService;
class ICustomAppStateManager;
class ILiveEventsService;
class INarrativeService;
class ISocialLoginService;
class ITutorialService;
class KeyRegisterService;
class LoadingCurtain;
class LocalizationService;
class LogService;
class MailService;
class MapService;
class MetaRewardService;
class MobileInput;
class ModuleService;
class NewsService;
class NotificationComposable;
class NotificationsService;
class OfferService;
class PlayerProgressService;
class PopupService;
class PlayerTracker;
class PresentableService;
class PromoPopupController;
class ProgressionEventHub;
class RateUsHandler;
class ReloadGameService;
class RobotService;
class SceneLoader;
class ShopService;
class SquadService;
class StatisticService;
class TimeScaleService;
class TimerService;
class TournamentLeagueClient;
class TournamentService;
class TowerService;
class UICoreProvider;
class UIService;
class UITooltipManager;
class UpdateService;
class VibrationService;
class VirtualCamerasService;
class WorkshopSteps;
struct Device;

// Objects that exist before the first service.
struct GameFoundation {
    Engine& engine;
    Device& device;
    BackendClient& backend;
    IAssetResourceContainer& resourceContainer;
};

// All services of the running game, in the order of their creation. A service may use those above it. A new service is
// added at the same place in App/GameServices.cpp, the only file that knows the classes behind the interfaces.
struct GameServices : GameFoundation {
    explicit GameServices(const GameFoundation& foundation);
    ~GameServices();

    ServicesBootstrapper all;

    LoadingCurtain& curtain;
    SceneLoader& sceneLoader;
    GameStateMachine& states;

    FrameRateService& frameRate;
    ICustomAppStateManager& appState;
    LogService& log;
    GamingServicesInitService& gamingServices;
    ReloadGameService& reloadGame;
    ProgressionEventHub& hub;
    LocalizationService& localization;
    AssetLoaderService& assetLoader;
    UICoreProvider& uiCore;
    PresentableService& presentables;
    HubRedirectWorkaround& hubRedirect;
    KeyRegisterService& keys;
    EventService& events;
    TimeScaleService& timeScale;
    TimerService& timers;
    AbilityService& abilities;
    PlayerProgressService& playerProgress;
    GameConfigStateHandler& gameConfigState;
    UpdateService& update;
    ConnectionHealthService& connectionHealth;
    TournamentLeagueClient& league;
    MobileInput& input;
    VibrationService& vibration;
    FrameService& frames;
    TournamentService& tournament;
    AnalyticsSenderService& analytics;
    EventsInteractionTracker& eventsInteraction;
    CurrencyService& currencies;
    ModuleService& modules;
    RobotService& robots;
    SquadService& squads;
    AiService& ai;
    StatisticService& statistics;
    VirtualCamerasService& cameras;
    AudioService& audio;
    PopupService& popups;
    NotificationComposable& notices;
    UITooltipManager& tooltips;
    INarrativeService& narrative;
    ITutorialService& tutorial;
    MapService& map;
    AutoplayService& autoplay;
    ILiveEventsService& liveEvents;
    OfferService& offers;
    ShopService& shop;
    MailService& mails;
    MetaRewardService& metaRewards;
    NewsService& news;
    IAPService& iap;
    ISocialLoginService& socialLogin;
    AccountDeletionService& accountDeletion;
    NotificationsService& notifications;
    PlayerTracker& playerTracker;
    RateUsHandler& rateUs;
    HubCompositionService& hubs;
    BattleModes& battleModes;
    WorkshopSteps& workshopSteps;
    PromoPopupController& promotions;
    UIService& ui;
    GameFactory& gameFactory;
    TowerService& towers;
    BossFightService& bossFights;
};

// For scene nodes and states. A service receives earlier services in its constructor.
inline GameServices& Services() { return *Loop::Current().services; }

} // namespace vettle
