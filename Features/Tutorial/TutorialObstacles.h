#pragma once

#include "Features/Tutorial/TutorialNode.h"
#include "UI/Windows/Foreground.h"
#include "UI/Windows/Patience.h"

namespace vettle {

// Ways to help the player past an obstacle. If several are needed, the last one of this list applies.
enum class Remedy {
    None,
    FreeInput, // the player can touch everything until the obstacle is gone
    Suspend,   // also hides the lesson's texts
    End,       // the lesson ends. It starts again when the player is back in the workshop
    Restart,   // also leads the player back there
};

// Detects obstacles between the player and the next step of a lesson: a pop-up, another window, or a window that has
// closed. A step takes part by its `TutorialNode::awaited`.
class TutorialObstacles {
public:
    // Both must outlive this object.
    TutorialObstacles(const std::vector<const TutorialNode*>& running, const std::function<bool()>& isWaitingForPlayer)
        : _running(running), _isWaitingForPlayer(isWaitingForPlayer) {}

    Remedy FindRemedy(); // call it in each frame

private:
    void TrackQuestion();
    bool IsBehindPopup() const;
    bool IsPlayerElsewhere() const;
    bool IsBackFromQuestion() const;
    bool IsWindowGone() const;

    const std::vector<const TutorialNode*>& _running;
    const std::function<bool()>& _isWaitingForPlayer;

    struct Obstacle {
        bool (TutorialObstacles::*isThere)() const;
        Duration limit; // how long it may last; pauses while the game is covered
        Remedy remedy;
        std::optional<Patience> patience = {}; // set while the obstacle is there
    };
    std::array<Obstacle, 4> _obstacles{
        Obstacle{&TutorialObstacles::IsBehindPopup, Seconds(0), Remedy::FreeInput},
        Obstacle{&TutorialObstacles::IsPlayerElsewhere, Seconds(3), Remedy::Suspend},
        Obstacle{&TutorialObstacles::IsBackFromQuestion, Seconds(1), Remedy::Restart}, // the next window opens sooner
        Obstacle{&TutorialObstacles::IsWindowGone, Seconds(2), Remedy::End},           // another one follows sooner
    };

    Foreground _now;                              // of the last `FindRemedy`
    std::vector<const TutorialNode*> _unanswered; // steps for which the last tap has not brought what they wait for
    std::optional<UIId> _questionedIn;            // the window over which a question opened instead
    bool _isQuestionOpen = false;
};

} // namespace vettle
