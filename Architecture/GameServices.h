#pragma once

#include "Architecture/Services/ServicesBootstrapper.h"

namespace vettle {

class AiService;
class AssetLoaderService;
class AudioService;
class BackendClient;
class ConnectionHealthService;
class CurrencyService;
class Engine;
class EventService;
class FrameRateService;
class FrameService;
class GamingServicesInitService;
class ITutorialService;
class KeyRegisterService;
class LocalizationService;
class LogService;
class MailService;
class MetaRewardService;
class MobileInput;
class NotificationComposable;
class PlayerProgressService;
class PopupService;
class PresentableService;
class ProgressionEventHub;
class TimeScaleService;
class TimerService;
class TournamentLeagueClient;
class UICoreProvider;
class UIService;
class UITooltipManager;
class UpdateService;
class VibrationService;
class VirtualCamerasService;
struct Device;

// What stands before the first service.
struct GameFoundation {
    Engine& engine;
    Device& device;
    BackendClient& backend;
    IAssetResourceContainer& resourceContainer;
};

// The services of the running game in the order of their creation: each may use those above it. A new one also takes
// this place in App/GameServices.cpp, which alone knows the classes behind the interfaces.
struct GameServices : GameFoundation {
    explicit GameServices(const GameFoundation& foundation);
    ~GameServices();

    ServicesBootstrapper all;

    FrameRateService& frameRate;
    LogService& log;
    GamingServicesInitService& gamingServices;
    ProgressionEventHub& hub;
    LocalizationService& localization;
    AssetLoaderService& assetLoader;
    UICoreProvider& uiCore;
    PresentableService& presentables;
    KeyRegisterService& keys;
    EventService& events;
    TimeScaleService& timeScale;
    TimerService& timers;
    PlayerProgressService& playerProgress;
    UpdateService& update;
    ConnectionHealthService& connectionHealth;
    TournamentLeagueClient& league;
    MobileInput& input;
    VibrationService& vibration;
    FrameService& frames;
    CurrencyService& currencies;
    AiService& ai;
    VirtualCamerasService& cameras;
    AudioService& audio;
    PopupService& popups;
    NotificationComposable& notices;
    UITooltipManager& tooltips;
    ITutorialService& tutorial;
    MetaRewardService& metaRewards;
    UIService& ui;
    MailService& mails;
};

// For nodes and states. A service gets the earlier ones in its constructor.
inline GameServices& Services() { return *Loop::Current().services; }

} // namespace vettle
