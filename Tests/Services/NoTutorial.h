#pragma once

#include "Platform/Engine/Core/Loop.h"
#include "Services/Player/INarrativeService.h"
#include "Services/Player/ITutorialService.h"

namespace vettle {

// A tutorial service without any tutorials.
struct NoTutorial : ITutorialService {
    void StartTutorial(TutorialType) override {}
    void CompleteTutorial(TutorialType) override {}
    void TerminateTutorial() override {}
    void Abort() override {}
    bool IsTutorialActive() const override { return false; }
    bool IsTutorialActive(TutorialType) const override { return false; }
    TutorialType GetCurrentTutorialType() const override { return TutorialType::None; }
    bool IsTutorialCompleted(TutorialType) const override { return true; } // nothing waits for a tutorial to end
    // Keeps features closed that open after the last tutorial.
    bool IsLastPhaseCompleted() const override { return false; }
    void TriggerEvent(TutorialEvent) override {}
    void MarkPlayerAction() override {}
    bool WasTriggeredSincePlayerAction(TutorialEvent) const override { return false; }
    bool WasGlobalEventTriggeredSincePlayerAction(std::type_index) const override { return false; }
};

// A narrative service without stories: each one ends in the next frame.
struct NoNarrative : INarrativeService {
    void Abort() override {}
    void PlayVideo() override { End(NarrativeType::Video); }
    void PlayDialogue(const NarrativeStaticData&) override { End(NarrativeType::Dialogue); }
    Task<> PlayDialogueAsync(NarrativeStaticData) override { return Loop::Current().NextFrameStart(); }
    Task<> ShowPostBattleDialogueAsync(MapSectorType, LevelDifficulty, int, MapDialogueType) override {
        return Loop::Current().NextFrameStart();
    }
    bool IsLevelNarrativeCompleted(MapSectorType, LevelDifficulty, int, MapDialogueType) const override { return true; }
    void CompleteLevelNarrative(MapSectorType, LevelDifficulty, int, MapDialogueType) override {}

private:
    void End(NarrativeType type) {
        Loop::Current().Post([this, type] { onComplete.Raise(type); });
    }
};

} // namespace vettle
