#pragma once

#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Tutorial/MainTutorialPhase.h"

namespace vettle {

struct InitialCurrency;
struct ModuleSharedData;
struct TutorialData;

struct TutorialStepModule {
    ConfigRef<ModuleSharedData> id;
    int level = 0;

    static void Describe(Record<TutorialStepModule>& record);
};

// The state of the player at the start of a phase of the main tutorial.
struct TutorialStepRewardConfig {
    MainTutorialPhase phase{};
    List<Owned<InitialCurrency>> currencies = Empty;
    int playerExperience = 0;
    List<Owned<TutorialStepModule>> modules = Empty;
    ConfigRef<ModuleSharedData> robotSkeleton;
    List<ConfigRef<ModuleSharedData>> robotModules = Empty;
    int trophyRoadClaimedLevel = 0;
    int gachaDropNumber = 0;
    int completedPveLevels = 0;

    bool IsAvailable(const TutorialData& tutorial) const; // true if it is the next phase
    int AmountOf(CurrenciesType currency) const;

    static void Describe(Record<TutorialStepRewardConfig>& record);
};

} // namespace vettle
