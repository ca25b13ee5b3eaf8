#include "SharedCode/Tutorial/TutorialData.h"

#include "Platform/Records/Record.h"

namespace vettle {

void TutorialData::Describe(Record<TutorialData>& record) {
    record.Member(1, "ids", &TutorialData::ids);
    record.Member(2, "mainTutorialPhase", &TutorialData::mainTutorialPhase);
}

} // namespace vettle
