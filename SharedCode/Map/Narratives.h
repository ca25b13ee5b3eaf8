// Which of the story's dialogues the player has seen.
#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Map/LevelDifficulty.h"

namespace vettle {

VETTLE_ENUM(MapDialogueType, None = 0, PreBattle, PostBattleWin, PostBattleLose, PostBattleAny);

struct LevelNarrativesCompletion {
    int level = 0;
    List<MapDialogueType> completedDialogues;

    // A dialogue that the player has seen after a battle counts for every result, except that the dialogue of a defeat
    // does not count for a victory.
    bool IsCompleted(MapDialogueType type) const;
    void Complete(MapDialogueType type);

    static void Describe(Record<LevelNarrativesCompletion>& record);
};

struct NarrativesCompletionData {
    LevelDifficulty difficulty{};
    List<Owned<LevelNarrativesCompletion>> levelCompletions;

    static void Describe(Record<NarrativesCompletionData>& record);
};

} // namespace vettle
