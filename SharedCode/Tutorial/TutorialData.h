#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Tutorial/MainTutorialPhase.h"

namespace vettle {

struct TutorialData {
    List<Text> ids = Empty;
    MainTutorialPhase mainTutorialPhase{};

    static void Describe(Record<TutorialData>& record);
};

} // namespace vettle
