#pragma once

#include "Features/Tutorial/TutorialGraph.h"
#include "Platform/Engine/Core/Waits.h"
#include "Services/Player/ITutorialService.h"
#include "UI/Windows/Foreground.h"
#include "UI/Windows/Patience.h"
#include "UI/Windows/UIId.h"

namespace vettle {

// Walks through a lesson: each node that completes starts those behind it, each as a branch of its own. Watches that
// the player can always go on.
class TutorialHolder : public std::enable_shared_from_this<TutorialHolder> {
public:
    TutorialHolder(std::shared_ptr<TutorialGraph> graph, std::function<bool()> isWaitingForPlayer)
        : _graph(std::move(graph)), _isWaitingForPlayer(std::move(isWaitingForPlayer)) {}

    Event<std::string> onTutorialStepCompleted;       // by the node's class
    Event<TutorialType> onSaved, onTutorialCompleted; // the second after the first
    Event<std::string, std::string> onSendAnalytic;
    Event<std::string> onStuck; // after which node; once
    Event<> onLost;             // the player has left its way, and shall be led from the beginning

    void Start();
    void Stop();
    void Dispose(); // its nodes; what one of them throws is logged

    bool AreClickTargetsAvailable() const;

private:
    struct Obstacle;

    static constexpr Duration kStuckTimeout = Seconds(60);

    Task<> WalkAsync(std::shared_ptr<TutorialNode> node);
    Task<> WatchAsync();
    Task<> RemoveObstaclesAsync();
    bool IsBehindPopup(const Foreground& now) const;
    bool IsPlayerElsewhere(const Foreground& now) const;
    bool IsBackFromQuestion(const Foreground& now) const;
    bool IsWindowGone(const Foreground& now) const;
    void NoteQuestion(const Foreground& now);
    void Leave(bool isRestarted);
    TutorialNode& FindRoot() const; // where the player begins, or goes on
    void Begin(TutorialNode& node);
    void Report(const TutorialNode& node) const;
    void TellWhatIsMissing();

    const std::shared_ptr<TutorialGraph> _graph;
    const std::function<bool()> _isWaitingForPlayer;
    std::vector<const TutorialNode*> _running;
    std::map<const TutorialNode*, int> _missing; // for how many checks nothing has borne the name that they wait for
    Patience _patience{kStuckTimeout};           // until the next node completes, or the player can go on
    std::string _lastCompletedNodeName;
    bool _isWaitingInVain = false;     // for what the last tap has not brought
    std::optional<UIId> _questionedIn; // the window over which a question has come up instead
    bool _isQuestionOpen = false;
    Scope _flows;
    bool _isStopped = false; // a node may end the lesson from its start
};

} // namespace vettle
