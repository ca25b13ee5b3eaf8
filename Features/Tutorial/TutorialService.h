#pragma once

#include "Features/Tutorial/TutorialHolder.h"
#include "Services/Session/ServicesBootstrapper.h"

namespace vettle {

class BackendClient;
class EventService;
class ICustomAppStateManager;
class MobileInput;
class ReloadGameService;
class TutorialResourceProvider;

// Starts and ends lessons, one at a time, and saves which ones the player has completed.
class TutorialService : public ITutorialService, public IResourceUser {
public:
    TutorialService(MobileInput& input, EventService& events, ReloadGameService& reloadGame,
                    ICustomAppStateManager& appState, BackendClient& backend);
    ~TutorialService() override;

    void StartTutorial(TutorialType type) override;
    void CompleteTutorial(TutorialType type) override;
    void TerminateTutorial() override;
    void Abort() override;

    bool IsTutorialActive() const override { return _isActive; }
    bool IsTutorialActive(TutorialType type) const override { return _isActive && _type == type; }
    TutorialType GetCurrentTutorialType() const override { return _type; }
    bool IsTutorialCompleted(TutorialType type) const override;
    bool IsLastPhaseCompleted() const override { return IsTutorialCompleted(TutorialType::Tutorial_Phase_7); }

    void SetSuspended(bool isSuspended) override;
    void TriggerEvent(TutorialEvent event) override;
    void MarkPlayerAction() override { _lastPlayerAction = ++_sequence; }
    bool WasTriggeredSincePlayerAction(TutorialEvent event) const override { return WasSince(_lastEvents, event); }
    bool WasGlobalEventTriggeredSincePlayerAction(std::type_index event) const override {
        return WasSince(_lastGlobalEvents, event);
    }

    void Retain(IAssetResourceContainer& resourceContainer) override;
    void Release() override;

private:
    template <class Kind> bool WasSince(const std::map<Kind, int>& events, Kind event) const {
        const auto last = events.find(event);
        return _lastPlayerAction > 0 && last != events.end() && last->second > _lastPlayerAction;
    }
    void Start(TutorialType type, const std::string& lesson);
    bool IsCompleted(const std::string& lesson) const;
    void Prepare(TutorialGraph& graph);
    void ListenToGlobalEvents(const TutorialGraph& graph);
    void Listen(TutorialHolder& holder);
    void Complete(TutorialType type);
    void End(TutorialType type);
    void TearDown();
    void OnStuck(const std::string& node);
    void OnSessionStarted();

    MobileInput& _input;
    EventService& _events;
    ReloadGameService& _reloadGame;
    BackendClient& _backend;
    const TutorialResourceProvider* _resources = nullptr; // null until `Retain`
    const Subscription _sessionStarted;

    Scope _startEvents;                      // subscriptions that start a lesson
    TutorialType _type = TutorialType::None; // of the running lesson, or of the last one
    std::string _lesson;                     // name of its file
    bool _isActive = false;
    std::shared_ptr<const void> _backKey; // blocks the back key until the main tutorial is completed
    std::shared_ptr<TutorialHolder> _holder;
    TutorialMemory _memory;
    Scope _listening; // subscriptions of the running lesson

    int _sequence = 0; // orders events and player actions; never reset
    int _lastPlayerAction = 0;
    std::map<TutorialEvent, int> _lastEvents;
    std::map<std::type_index, int> _lastGlobalEvents; // only events that the running lesson waits for
};

} // namespace vettle
