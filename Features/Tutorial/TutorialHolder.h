#pragma once

#include "Features/Tutorial/TutorialGraph.h"
#include "Platform/Engine/Core/Waits.h"
#include "Services/Player/ITutorialService.h"
#include "UI/Windows/Patience.h"

namespace vettle {

enum class Remedy;

// Runs a lesson. When a node completes, each of its successors starts as a branch of its own. The holder also detects
// when the player can't continue, and then ends the lesson.
class TutorialHolder : public std::enable_shared_from_this<TutorialHolder> {
public:
    TutorialHolder(std::shared_ptr<TutorialGraph> graph, std::function<bool()> isWaitingForPlayer)
        : _graph(std::move(graph)), _isWaitingForPlayer(std::move(isWaitingForPlayer)) {}

    Event<std::string> onTutorialStepCompleted;       // the node's class name
    Event<TutorialType> onSaved, onTutorialCompleted; // in this order
    Event<std::string, std::string> onSendAnalytic;
    Event<std::string> onStuck; // the class name of the last completed node; raised at most once
    Event<> onAbandoned;        // the player can't continue here, so the lesson must end and start again

    void Start();
    void Stop();
    void Dispose(); // disposes all nodes

    bool AreClickTargetsAvailable() const;

private:
    static constexpr Duration kStuckTimeout = Seconds(60);

    Task<> RunNodeAsync(std::shared_ptr<TutorialNode> node);
    Task<> DetectStuckLessonAsync();
    Task<> RemoveObstaclesAsync();
    void Abandon(Remedy remedy);
    TutorialNode& FindStartNode() const; // the latest `StartNode` that the player has reached before, or the first node
    void StartBranch(TutorialNode& node);
    void LogMissingTargets();

    const std::shared_ptr<TutorialGraph> _graph;
    const std::function<bool()> _isWaitingForPlayer;
    std::vector<const TutorialNode*> _running;
    std::map<const TutorialNode*, int> _missing; // consecutive checks in which a node's target was missing
    Patience _patience{kStuckTimeout};           // restarts when a node completes or the player can act
    std::string _lastCompletedNodeName;
    Scope _flows;
    bool _isStopped = false; // a node's `Start` may stop the lesson
};

} // namespace vettle
