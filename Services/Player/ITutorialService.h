#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Values/Enum.h"

namespace vettle {

// A tutorial is stored as completed under its name here.
VETTLE_ENUM(TutorialType, None = 0, Tutorial_Phase_1, Tutorial_Phase_2, Tutorial_Phase_3, Tutorial_Phase_4,
            Tutorial_Phase_5, Tutorial_Phase_6, Tutorial_Phase_7, TutorialLevel_0 = 11, Workshop_1, Workshop_2,
            Workshop_3, Autoplay = 15, FeatureTutorial, FeatureUnlockTutorial_EventHub, FeatureUnlockTutorial_GameHub,
            FeatureUnlockTutorial_IdleIncome, FeatureUnlockTutorial_ProcessingPlant, FeatureUnlockTutorial_Artifacts);

VETTLE_ENUM(TutorialEvent, TrophyRoadWindowOpened, ModuleAnimationCompleted, WindowOpened, ChestAnimationCompleted,
            AbilitiesUpdated, RobotAppeared, ModuleSlotsAppeared, ShopTabsCreated, WaveTransitionCompleted,
            PlayerRobotDestroyed, PlayerBattleEffectCompleted, EnemyBattleEffectCompleted, SagaHubItemCreated,
            ResultScreenAnimationCompleted, RobotSectionSwitched);

class ITutorialService : public Service {
public:
    virtual ~ITutorialService() = default;

    virtual void StartTutorial(TutorialType type) = 0;
    virtual void CompleteTutorial(TutorialType type) = 0; // a running one goes on
    virtual void Abort() = 0;                             // the running one, which is not completed by that
    virtual bool IsTutorialActive() const = 0;            // any
    virtual bool IsTutorialCompleted(TutorialType type) const = 0;
    virtual bool IsLastPhaseCompleted() const = 0;
    virtual void TriggerEvent(TutorialEvent event) = 0; // a running tutorial may wait for it
};

} // namespace vettle
