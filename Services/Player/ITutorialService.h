#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Core/Flows.h"
#include "Platform/Values/Enum.h"

namespace vettle {

class Battle;
class HubEntryDescriptor;

// The enumerator's name is also the key of a completed tutorial in the saved game and the name of its file in
// Content/Tutorials.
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

    virtual void StartTutorial(TutorialType type) = 0;    // does nothing if one is running or `type` is completed
    virtual void CompleteTutorial(TutorialType type) = 0; // saves it as completed; does not stop a running one
    virtual void TerminateTutorial() = 0;                 // stops the running one without completing it
    virtual void Abort() = 0;                             // stops the running one and resets the service, for a reload

    virtual bool IsTutorialActive() const = 0;
    virtual bool IsTutorialActive(TutorialType type) const = 0;
    virtual TutorialType GetCurrentTutorialType() const = 0; // the running one, or the last that ran
    virtual bool IsTutorialCompleted(TutorialType type) const = 0;
    virtual bool IsLastPhaseCompleted() const = 0; // the main tutorial is over

    // A lesson is suspended while something covers its target. After the main tutorial, the back key works during this
    // time.
    virtual void SetSuspended(bool /*isSuspended*/) {}

    virtual void TriggerEvent(TutorialEvent event) = 0;
    // A tap may cause an event before the lesson's next node starts to wait for it. The node therefore also accepts an
    // event that was raised since the last player action.
    virtual void MarkPlayerAction() = 0;
    virtual bool WasTriggeredSincePlayerAction(TutorialEvent event) const = 0;
    virtual bool WasGlobalEventTriggeredSincePlayerAction(std::type_index event) const = 0;

    void SetActiveBattle(std::weak_ptr<Battle> battle) { _battle = std::move(battle); }
    std::shared_ptr<Battle> GetBattle() const { return _battle.lock(); } // null outside a battle

    // The hub entry that the unlock tutorial points to next. Null if none is pending.
    std::shared_ptr<const HubEntryDescriptor> featureUnlockDescriptor;
    int nodeCounter = 0; // how many `EventsNode`s with `isCheckCounter` the running lesson has started
    bool isFtueIntroVideoInProgress = false;           // the film before a new player's first battle
    std::set<TutorialIdentifiers> assignedIdentifiers; // each identifies only one widget on the screen

    Event<TutorialType> onTutorialStarted, onTutorialCompleted; // the second also after `TerminateTutorial`
    Event<TutorialType, std::string> onTutorialStepCompleted;   // the class name of the completed node
    Event<std::string, std::string> onSendAnalytic;             // event names for product and app analytics
    Event<TutorialEvent> onEventTriggered;

private:
    std::weak_ptr<Battle> _battle;
};

} // namespace vettle
