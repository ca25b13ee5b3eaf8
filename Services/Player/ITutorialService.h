#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Core/Flows.h"
#include "Platform/Values/Enum.h"

namespace vettle {

class Battle;
class HubEntryDescriptor;

// A tutorial is stored as completed under its name here, and its graph lies in Content/Tutorials under it.
VETTLE_ENUM(TutorialType, None = 0, Tutorial_Phase_1, Tutorial_Phase_2, Tutorial_Phase_3, Tutorial_Phase_4,
            Tutorial_Phase_5, Tutorial_Phase_6, Tutorial_Phase_7, TutorialLevel_0 = 11, Workshop_1, Workshop_2,
            Workshop_3, Autoplay = 15, FeatureTutorial, FeatureUnlockTutorial_EventHub, FeatureUnlockTutorial_GameHub,
            FeatureUnlockTutorial_IdleIncome, FeatureUnlockTutorial_ProcessingPlant, FeatureUnlockTutorial_Artifacts);

VETTLE_ENUM(TutorialEvent, TrophyRoadWindowOpened, ModuleAnimationCompleted, WindowOpened, ChestAnimationCompleted,
            AbilitiesUpdated, RobotAppeared, ModuleSlotsAppeared, ShopTabsCreated, WaveTransitionCompleted,
            PlayerRobotDestroyed, PlayerBattleEffectCompleted, EnemyBattleEffectCompleted, SagaHubItemCreated,
            ResultScreenAnimationCompleted, RobotSectionSwitched);

VETTLE_ENUM(TutorialIdentifiers, None = 0, TrophyRoadItem, GameHubEntryCardItem);

class ITutorialService : public Service {
public:
    virtual ~ITutorialService() = default;

    // Unless another one runs or the player has it behind him.
    virtual void StartTutorial(TutorialType type) = 0;
    virtual void CompleteTutorial(TutorialType type) = 0; // for good; a running one goes on
    virtual void TerminateTutorial() = 0;                 // the running one, which is not completed by that
    virtual void Abort() = 0;                             // the same, and forgets the battle and all that was pending

    virtual bool IsTutorialActive() const = 0; // any
    virtual bool IsTutorialActive(TutorialType type) const = 0;
    virtual TutorialType GetCurrentTutorialType() const = 0; // the running one, or the last that ran
    virtual bool IsTutorialCompleted(TutorialType type) const = 0;
    virtual bool IsLastPhaseCompleted() const = 0; // of the main tutorial

    // Something covers what the lesson speaks of: until that has gone, the back key is the player's, too.
    virtual void StepBack(bool /*isBack*/) {}

    // A running tutorial may wait for it.
    virtual void TriggerEvent(TutorialEvent event) = 0;
    // What a tap of the player has caused counts, even if it happened before somebody began to wait for it.
    virtual void MarkPlayerAction() = 0;
    virtual bool WasTriggeredSincePlayerAction(TutorialEvent event) const = 0;
    virtual bool WasGlobalEventTriggeredSincePlayerAction(std::type_index event) const = 0; // of the event service

    // Every battle tells when it begins; none once it is gone.
    void SetActiveBattle(std::weak_ptr<Battle> battle) { _battle = std::move(battle); }
    std::shared_ptr<Battle> GetBattle() const { return _battle.lock(); }

    // The entry of a hub to which the player is led next. None when nothing is pending.
    std::shared_ptr<const HubEntryDescriptor> featureUnlockDescriptor;
    int nodeCounter = 0; // of those that wait for the same event, only one has its turn
    bool isFtueIntroVideoInProgress = false;
    std::set<TutorialIdentifiers> named; // those that something on the screen bears already

    Event<TutorialType> onTutorialStarted, onTutorialCompleted; // also when it was terminated
    Event<TutorialType, std::string> onTutorialStepCompleted;   // by the class of its node
    Event<std::string, std::string> onSendAnalytic;             // the names of a step in both analytics
    Event<TutorialEvent> onEventTriggered;

private:
    std::weak_ptr<Battle> _battle;
};

} // namespace vettle
