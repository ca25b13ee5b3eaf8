// A lesson consists of nodes. A node class is a struct with the parameters from the lesson's file, and a function
// `Run`:
//
//     struct ScrollToTargetNode {
//         static constexpr bool leavesInputOff = true;
//         Text targetObjectName;
//         static void Describe(Record<ScrollToTargetNode>& record);
//     };
//     static Task<> Run(TutorialNode& node, ScrollToTargetNode scroll) {
//         node.isCompleted = false;
//         Services().input.UpdateInputState(false);
//         node.awaited = {WaitsFor::Target, scroll.targetObjectName.String()};
//         const Handle<Node> target = co_await WaitForTargetAsync({}, node.awaited.target);
//         ...
//         node.Complete();
//     }
//
// - `awaited` says what the node waits for, so that `TutorialObstacles` can help when a pop-up or another window opens.
// - `leavesInputOff` is for `vettle-config check`, which reports steps that the player could not do.
// - An optional `void Check(const ScrollToTargetNode&)` throws if the parameters are invalid.
// - `NodeClass::Of<ScrollToTargetNode>()` goes into the list at the end of a file in Nodes.
#pragma once

#include "Platform/Engine/Core/Scope.h"
#include "Platform/Engine/Scene/Handle.h"
#include "Platform/Records/DescribeByName.h"
#include "Platform/Records/Json.h"
#include "Services/Player/ITutorialService.h"
#include "SharedCode/Tutorial/MainTutorialPhase.h"
#include "UI/Windows/UIId.h"

namespace vettle {

class TutorialNode;

struct NodeClass {
    std::string name;
    std::function<std::any(std::string_view json, const ConfigResolver* resolver)> read;
    std::function<void(TutorialNode& node)> run;
    bool leavesInputOff = false; // until another step switches it on

    template <class Parameters> static NodeClass Of();
};

struct NoParameters { // the base of node classes without parameters
    static void Describe(auto&) {}
};

enum class WaitsFor {
    Event,    // time, a fight or a story: comes without a tap
    Reaction, // the result of the last tap: a window that opens, an animation that ends
    Target,   // the target is not on the screen yet
    Tap,      // the player has to tap the target
    Nothing,  // the step is about to complete
};

// The event, reaction or tap for which a running step waits. `TutorialObstacles` uses it to detect waits that can't
// end.
struct Awaited {
    WaitsFor what = WaitsFor::Event;
    std::string target = {};        // name of its node
    bool isLimited = false;         // the step gives up after a while
    UIId window = UIId::None;       // in which the reaction takes place; none if it opens another window
    int consecutiveBlockedTaps = 0; // taps that an overlay received instead
};

struct HighlightState {
    bool isShown = false;
    Handle<Node> target = {};
};

// State shared by all lessons. It survives a reload of the game.
struct TutorialMemory {
    std::set<TutorialType> reloadedStuckTutorials;
    std::set<MainTutorialPhase> reloadedFailedPhases;
    std::map<std::string, int, std::less<>> latestVisibilityRequests; // by the name of the target
    int lastVisibilityRequest = 0;
    int sorting = 0; // of the next highlighted target; each is drawn above the previous one
};

class TutorialNode : public std::enable_shared_from_this<TutorialNode> {
public:
    TutorialNode(const NodeClass& kind, std::string place, std::any parameters)
        : kind(kind), place(std::move(place)), _parameters(std::move(parameters)) {}

    const NodeClass& kind;
    const std::string place; // file and step, for error messages
    std::vector<TutorialNode*> inputs, outputs;

    template <class Parameters> const Parameters* As() const { return std::any_cast<Parameters>(&_parameters); }
    template <class Parameters> std::vector<const Parameters*> OutputsAs() const {
        std::vector<const Parameters*> found;
        for (const TutorialNode* output : outputs)
            if (const auto* parameters = output->As<Parameters>()) found.push_back(parameters);
        return found;
    }

    void Start() {
        awaited = {};
        kind.run(*this);
    }
    void Dispose() {
        scope.End();
        highlight = {}; // a graph may run again
        awaited = {};
    }

    // Starts the successors. `isCompleted` is kept between runs: `Run` must reset it unless the node completes at once.
    void Complete() { isCompleted = true; }
    bool isCompleted = false;

    Scope scope; // subscriptions, flows and panels of the current run
    std::weak_ptr<Battle> battle;
    TutorialMemory* memory = nullptr;
    Awaited awaited; // while it runs
    bool IsWaitingForTarget() const { return awaited.what == WaitsFor::Target; }
    bool IsWaitingForTap() const { return awaited.what == WaitsFor::Tap; }
    HighlightState highlight;

private:
    const std::any _parameters;
};

template <class Parameters> NodeClass NodeClass::Of() {
    constexpr bool leavesInputOff = requires { requires Parameters::leavesInputOff; };
    return {TypeName<Parameters>(),
            [](std::string_view json, const ConfigResolver* resolver) -> std::any {
                auto parameters = FromJson<Parameters>(json, resolver);
                if constexpr (requires { Check(parameters); }) Check(parameters);
                return parameters;
            },
            [](TutorialNode& node) {
                const Parameters& parameters = *node.As<Parameters>();
                if constexpr (std::is_void_v<decltype(Run(node, parameters))>)
                    Run(node, parameters);
                else
                    node.scope.Add(Running(Run(node, parameters)));
            },
            leavesInputOff};
}

} // namespace vettle
