// The nodes of a lesson. Each is plain parameters and what happens when its turn comes:
//
//     struct DelayNode {
//         float value = 0;
//         static void Describe(Record<DelayNode>& record);
//     };
//     Task<> Run(TutorialNode& node, DelayNode delay) {
//         Services().input.UpdateInputState(false);
//         co_await Delay(Seconds(delay.value), Clock::Real);
//         node.Complete();
//     }
//
// `void Check(const DelayNode&)` may refuse, by an exception, what can never work.
#pragma once

#include "Platform/Engine/Core/Scope.h"
#include "Platform/Engine/Scene/Handle.h"
#include "Platform/Records/DescribeByName.h"
#include "Platform/Records/Json.h"
#include "Services/Player/ITutorialService.h"
#include "SharedCode/Tutorial/MainTutorialPhase.h"

namespace vettle {

class TutorialNode;

struct NodeClass {
    std::string name;
    std::function<std::any(std::string_view json, const ConfigResolver* resolver)> read;
    std::function<void(TutorialNode& node)> run;

    template <class Parameters> static NodeClass Of();
};

// What it waits for, as the one who watches over the lesson sees it.
struct ClickTarget {
    std::string name;
    int consecutiveBlockedTaps = 0; // that another screen has taken
};

struct HighlightState {
    bool isWaitingForTarget = false;
    bool isShown = false;
    Handle<Node> target = {};
};

// What all lessons of the running game remember. It outlives a reload.
struct TutorialMemory {
    std::set<TutorialType> reloadedStuckTutorials;
    std::set<MainTutorialPhase> reloadedFailedPhases;
    std::map<std::string, int, std::less<>> latestVisibilityRequests; // by the name of what is shown or hidden
    int lastVisibilityRequest = 0;
    int sorting = 0; // of what is lifted next: each lies above the last. Only an abort begins anew
};

class TutorialNode : public std::enable_shared_from_this<TutorialNode> {
public:
    TutorialNode(const NodeClass& kind, std::string place, std::any parameters)
        : kind(kind), place(std::move(place)), _parameters(std::move(parameters)) {}

    const NodeClass& kind;
    const std::string place; // in its file, for messages
    std::vector<TutorialNode*> inputs, outputs;

    template <class Parameters> const Parameters* As() const { return std::any_cast<Parameters>(&_parameters); }
    template <class Parameters> std::vector<const Parameters*> OutputsAs() const {
        std::vector<const Parameters*> found;
        for (const TutorialNode* output : outputs)
            if (const auto* parameters = output->As<Parameters>()) found.push_back(parameters);
        return found;
    }

    void Start() { kind.run(*this); }
    void Dispose() {
        scope.End();
        highlight = {}; // else the next run would take it for its own
    }

    // Lets those that follow begin. It is remembered from run to run: a kind that never clears it has completed again.
    void Complete() { isCompleted = true; }
    bool isCompleted = false;

    Scope scope; // of its run: subscriptions, flows, panels
    std::weak_ptr<Battle> battle;
    TutorialMemory* memory = nullptr;
    std::optional<ClickTarget> clickTarget; // of those that wait for a tap
    HighlightState highlight;

private:
    const std::any _parameters;
};

template <class Parameters> NodeClass NodeClass::Of() {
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
            }};
}

} // namespace vettle
