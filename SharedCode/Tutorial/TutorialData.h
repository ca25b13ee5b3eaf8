#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Tutorial/MainTutorialPhase.h"

namespace vettle {

struct TutorialCompletedMessage {
    Text tutorialId;
};

// The completed tutorials. The phases of the main tutorial have a fixed order, the others have none.
struct TutorialData {
    static constexpr std::string_view BattlePhaseId = "Tutorial_Phase_1";     // the first battle
    static constexpr std::string_view CompletionPhaseId = "Tutorial_Phase_7"; // the end of the main tutorial

    List<Text> ids = Empty; // completed tutorials other than the main one
    MainTutorialPhase mainTutorialPhase{};

    bool IsBattlePhaseCompleted() const { return IsTutorialCompleted(BattlePhaseId); }
    bool IsLastPhaseCompleted() const { return IsTutorialCompleted(CompletionPhaseId); }
    bool IsTutorialCompleted(std::string_view id) const;
    void AddCompletedTutorial(const Text& id); // a phase counts only if it is the next one

    static void Describe(Record<TutorialData>& record);
};

} // namespace vettle
