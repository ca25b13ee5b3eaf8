#pragma once

#include "Architecture/Tutorial/ITutorialService.h"

namespace vettle {

// For as long as the game has no tutorials to run.
struct NoTutorial : ITutorialService {
    void StartTutorial(TutorialType) override {}
    void CompleteTutorial(TutorialType) override {}
    void Abort() override {}
    bool IsTutorialActive() const override { return false; }
    bool IsTutorialCompleted(TutorialType) const override { return false; }
    bool IsLastPhaseCompleted() const override { return false; }
    void TriggerEvent(TutorialEvent) override {}
};

} // namespace vettle
