#include "SharedCode/Map/Narratives.h"

#include "Platform/Records/Record.h"

namespace vettle {

bool LevelNarrativesCompletion::IsCompleted(MapDialogueType type) const {
    using enum MapDialogueType;
    const auto isAnySeen = [this](std::initializer_list<MapDialogueType> types) {
        return std::ranges::any_of(types, [this](MapDialogueType each) { return completedDialogues.Contains(each); });
    };
    switch (type) {
    case PostBattleWin: return isAnySeen({PostBattleWin, PostBattleAny});
    case PostBattleLose:
    case PostBattleAny: return isAnySeen({PostBattleLose, PostBattleAny, PostBattleWin});
    default: return isAnySeen({PreBattle});
    }
}

void LevelNarrativesCompletion::Complete(MapDialogueType type) {
    if (!completedDialogues.Contains(type)) completedDialogues.Add(type);
}

void LevelNarrativesCompletion::Describe(Record<LevelNarrativesCompletion>& record) {
    record.Member(1, "level", &LevelNarrativesCompletion::level);
    record.Member(2, "_completedDialogues", &LevelNarrativesCompletion::completedDialogues);
}

void NarrativesCompletionData::Describe(Record<NarrativesCompletionData>& record) {
    record.Member(1, "difficulty", &NarrativesCompletionData::difficulty);
    record.Member(2, "_levelCompletions", &NarrativesCompletionData::levelCompletions);
}

} // namespace vettle
