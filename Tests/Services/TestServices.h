// Simple implementations of services that other services need.
#pragma once

#include "Services/Player/ITutorialService.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "Services/Session/ILiveEventsService.h"

namespace vettle {

struct QuietAppState : ICustomAppStateManager {
    void Initialize() override {}
    ApplicationState AppState() const override { return ApplicationState::Game; }
};

struct TestTutorials : ITutorialService {
    void StartTutorial(TutorialType type) override { started.push_back(type); }
    void CompleteTutorial(TutorialType type) override { completed.insert(type); }
    void TerminateTutorial() override { isActive = false; }
    void Abort() override { isActive = false; }
    bool IsTutorialActive() const override { return isActive; }
    bool IsTutorialActive(TutorialType type) const override { return isActive && started.back() == type; }
    TutorialType GetCurrentTutorialType() const override {
        return started.empty() ? TutorialType::None : started.back();
    }
    bool IsTutorialCompleted(TutorialType type) const override { return completed.contains(type); }
    bool IsLastPhaseCompleted() const override { return completed.contains(TutorialType::Tutorial_Phase_7); }
    void TriggerEvent(TutorialEvent event) override { events.push_back(event); }
    void MarkPlayerAction() override {}
    bool WasTriggeredSincePlayerAction(TutorialEvent) const override { return false; }
    bool WasGlobalEventTriggeredSincePlayerAction(std::type_index) const override { return false; }

    std::vector<TutorialType> started;
    std::set<TutorialType> completed;
    std::vector<TutorialEvent> events;
    bool isActive = false;
};

struct TestLiveEvents : ILiveEventsService {
    std::optional<EpochTime> GetNextDayByDayChapterUnlockTime() const override { return nextChapter; }

    std::optional<EpochTime> nextChapter;
};

} // namespace vettle
