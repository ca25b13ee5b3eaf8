// The list of all node classes, and the nodes whose parameters are read by other code.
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

// An event of `EventService` that a lesson can wait for.
struct GlobalEvent {
    std::string name;
    std::type_index type;
    std::function<Subscription(EventService& events, std::function<void()> call)> listen;
};
// Throws for an unknown name. The message suggests similar names, including those in `others`.
const GlobalEvent& FindGlobalEvent(std::string_view name, std::vector<std::string> others = {});

// Subscribes to the event that starts a lesson: a `GlobalEvent` or a `TutorialEvent`.
using StartEvent =
    std::function<Subscription(ITutorialService& tutorial, EventService& events, std::function<void()> call)>;
StartEvent FindStartEvent(const std::string& name); // throws for an unknown name

// Each file in Nodes lists its node classes.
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
    Text savedAs; // if set, reaching this node is saved, and a restarted lesson continues here

    static void Describe(Record<StartNode>& record);
};

struct CompletedNode {
    TutorialType tutorialType{}; // saved as completed
    bool isLastNode = false;     // also ends the lesson

    static void Describe(Record<CompletedNode>& record);
};

struct AnalyticNode {
    Text eventName, appAnalyticsEventName;

    static void Describe(Record<AnalyticNode>& record);
};

struct GlobalEventsNode {
    Text eventType; // name of the event's struct: "OnVictory"

    static void Describe(Record<GlobalEventsNode>& record);
};

struct HighlightNode {
    static constexpr bool leavesInputOff = true;
    Text nodeName;        // `HideHighlightNode` refers to it
    Text highlightPrefab; // optional layout for the panel
    Text highlightObjectName;
    float maxTargetWaitSeconds = 0; // 0: no limit
    bool isCanvasObject = false;
    bool enableGraphicRaycast = true; // the target can be tapped while highlighted
    float showDuration = 0.5f;
    float fadeIn = 0.8f; // opacity of the darkness around the target
    int sortingOrder = 0;
    bool isDestroyCanvas = true; // false: the target stays above the darkness until the lesson ends
    int highlightSortingOrder = 9999;

    static void Describe(Record<HighlightNode>& record);
};

struct CircleHighlightNode : HighlightNode {
    float maskAlpha = 1;
    DataVector offset; // relative to a widget's centre; for targets in the world, an absolute position
    DataVector scale;

    static void Describe(Record<CircleHighlightNode>& record);
};

const HighlightNode* AsHighlight(const TutorialNode& node); // also for a `CircleHighlightNode`; else null

void BlockEnemies(const TutorialNode& node, bool isBlocked); // the player can't tap blocked enemies
void UnblockAll(Battle& battle);

struct DialogueNode { // plays a video or a dialogue
    static constexpr bool leavesInputOff = true;
    DataRef<NarrativeStaticData> narrativeStaticData;

    static void Describe(Record<DialogueNode>& record);
};

bool IsFollowedByVideo(const TutorialNode& node); // the video covers the panels, so nothing has to fade out first

struct HideTextNode {
    Text textObjectName;
    float hideDuration = 0.3f;

    static void Describe(Record<HideTextNode>& record);
};

} // namespace vettle
