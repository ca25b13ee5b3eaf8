#include "SharedCode/Tutorial/TutorialData.h"

#include "Platform/Records/Record.h"

namespace vettle {

bool TutorialData::IsTutorialCompleted(std::string_view id) const {
    const auto phase = FromName<MainTutorialPhase>(id);
    if (phase && phase != MainTutorialPhase::None) return mainTutorialPhase >= *phase;
    return ids.Contains(id);
}

void TutorialData::AddCompletedTutorial(const Text& id) {
    if (const auto phase = FromName<MainTutorialPhase>(id)) {
        if (static_cast<int>(*phase) == static_cast<int>(mainTutorialPhase) + 1) mainTutorialPhase = *phase;
    } else if (!ids.Contains(id)) {
        ids.Add(id);
    }
}

void TutorialData::Describe(Record<TutorialData>& record) {
    record.Member(1, "ids", &TutorialData::ids);
    record.Member(2, "mainTutorialPhase", &TutorialData::mainTutorialPhase);
}

} // namespace vettle
