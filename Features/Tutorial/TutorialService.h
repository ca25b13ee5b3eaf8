#pragma once

#include "Features/Tutorial/TutorialHolder.h"
#include "Services/Session/ServicesBootstrapper.h"

namespace vettle {

class BackendClient;
class EventService;
class ICustomAppStateManager;
class Input;
class MobileInput;
class ReloadGameService;
class TutorialResourceProvider;

// Runs the lessons, one at a time, and remembers which of them the player has behind him.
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

    void StepBack(bool isBack) override;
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
    const TutorialResourceProvider* _resources = nullptr; // while it is retained
    const Subscription _sessionStarted;

    Scope _beginnings;                       // of lessons that wait for an event
    TutorialType _type = TutorialType::None; // that runs, or ran last
    std::string _lesson;                     // its file
    bool _isActive = false;
    std::shared_ptr<const void> _backKey; // held from the first lesson to the last one of the first hour
    std::shared_ptr<TutorialHolder> _holder;
    TutorialMemory _memory;
    Scope _listening; // while one runs

    int _sequence = 0; // of events and the player's actions, never begun anew
    int _lastPlayerAction = 0;
    std::map<TutorialEvent, int> _lastEvents;
    std::map<std::type_index, int> _lastGlobalEvents; // those that the running lesson waits for
};

} // namespace vettle
