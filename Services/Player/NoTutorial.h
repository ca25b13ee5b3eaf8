#pragma once

#include "Services/Player/ITutorialService.h"

namespace vettle {

// For as long as the game has no tutorials to run.
struct NoTutorial : ITutorialService {
    void StartTutorial(TutorialType) override {}
    void CompleteTutorial(TutorialType) override {}
    void Abort() override {}
    bool IsTutorialActive() const override { return false; }
    bool IsTutorialCompleted(TutorialType) const override { return true; } // nobody has to wait for the end of one
    bool IsLastPhaseCompleted() const override { return false; }           // what it leads to is not there either
    void TriggerEvent(TutorialEvent) override {}
};

} // namespace vettle
