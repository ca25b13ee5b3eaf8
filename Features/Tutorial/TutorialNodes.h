// All kinds of nodes, by their names, and those that the runner and other nodes look into.
#pragma once

#include "Features/Tutorial/TutorialNode.h"
#include "Platform/Engine/Scene/Vector.h"
#include "Services/StaticData/StaticData.h"

namespace vettle {

class EventService;
struct NarrativeStaticData;

using NodeClasses = std::vector<NodeClass>;

const NodeClasses& AllNodeClasses();
const NodeClass* FindNodeClass(std::string_view name); // null if there is none

// What happens on the screen and in battles, as lessons name it.
struct GlobalEvent {
    std::string name;
    std::type_index type;
    std::function<Subscription(EventService& events, std::function<void()> call)> listen;
};
// An unknown one is an error, which may name others, too.
const GlobalEvent& FindGlobalEvent(std::string_view name, std::vector<std::string> others = {});

// With what a lesson may begin: one of those, or a `TutorialEvent`.
using Beginning =
    std::function<Subscription(ITutorialService& tutorial, EventService& events, std::function<void()> call)>;
Beginning FindBeginning(const std::string& name); // an unknown one is an error

// Each family lists its own.
NodeClasses FlowNodes();
NodeClasses ClickNodes();
NodeClasses MapClickNodes();
NodeClasses HighlightNodes();
NodeClasses TextNodes();
NodeClasses EventNodes();
NodeClasses BattleNodes();
NodeClasses LookNodes();
NodeClasses WindowNodes();
NodeClasses RobotNodes();
NodeClasses RewardNodes();

struct StartNode {
    static constexpr bool leavesInputOff = true;
    Text savedAs; // who has come this far and begins the lesson anew begins here

    static void Describe(Record<StartNode>& record);
};

struct CompletedNode { // the player has this tutorial behind him
    TutorialType tutorialType{};
    bool isLastNode = false; // and the lesson ends

    static void Describe(Record<CompletedNode>& record);
};

struct AnalyticNode {
    Text eventName, appAnalyticsEventName;

    static void Describe(Record<AnalyticNode>& record);
};

struct GlobalEventsNode {
    Text eventType; // by the name of its struct: "OnVictory"

    static void Describe(Record<GlobalEventsNode>& record);
};

struct HighlightNode {
    static constexpr bool leavesInputOff = true;
    Text nodeName;        // by which the highlight can be hidden again
    Text highlightPrefab; // a layout of the panel besides its own
    Text highlightObjectName;
    float maxTargetWaitSeconds = 0; // 0: as long as it takes
    bool isCanvasObject = false;
    bool enableGraphicRaycast = true; // of the target, while it is lit
    float showDuration = 0.5f;
    float fadeIn = 0.8f; // how dark the rest becomes
    int sortingOrder = 0;
    bool isDestroyCanvas = true; // else the target stays lifted until the lesson is over
    int highlightSortingOrder = 9999;

    static void Describe(Record<HighlightNode>& record);
};

struct CircleHighlightNode : HighlightNode {
    float maskAlpha = 1;
    DataVector offset; // from a widget's place; in the world it is the place itself
    DataVector scale;

    static void Describe(Record<CircleHighlightNode>& record);
};

const HighlightNode* AsHighlight(const TutorialNode& node); // either of them, or null

void BlockEnemies(const TutorialNode& node, bool isBlocked); // of its battle, if any, from the player's finger
void UnblockAll(Battle& battle);                             // whatever a lesson has left

struct DialogueNode { // a film or a story
    static constexpr bool leavesInputOff = true;
    DataRef<NarrativeStaticData> narrativeStaticData;

    static void Describe(Record<DialogueNode>& record);
};

bool LeadsToFilm(const TutorialNode& node); // which covers at once all that is still there

struct HideTextNode {
    Text textObjectName;
    float hideDuration = 0.3f;

    static void Describe(Record<HideTextNode>& record);
};

} // namespace vettle
