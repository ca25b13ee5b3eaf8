#include "Features/Tutorial/TutorialObstacles.h"

#include "Features/Tutorial/HighlightPanel.h"
#include "Features/Tutorial/TargetWaiter.h"
#include "Services/GameServices.h"
#include "UI/Windows/UIService.h"

namespace vettle {

static bool IsUnanswered(const TutorialNode* node) {
    const Awaited& awaited = node->awaited;
    return awaited.what == WaitsFor::Reaction ||
           (awaited.what == WaitsFor::Target && !awaited.isLimited && !FindTarget(awaited.target));
}

Remedy TutorialObstacles::FindRemedy() {
    _now = Foreground::Now();
    _unanswered.clear();
    if (_now.scene != SceneName::Battle) std::ranges::copy_if(_running, std::back_inserter(_unanswered), IsUnanswered);
    TrackQuestion();

    Remedy remedy = Remedy::None;
    for (Obstacle& obstacle : _obstacles) {
        if (!(this->*obstacle.isThere)()) {
            obstacle.patience.reset();
            continue;
        }
        if (!obstacle.patience) obstacle.patience.emplace(obstacle.limit);
        if (obstacle.patience->IsOver()) remedy = std::max(remedy, obstacle.remedy);
    }
    return remedy;
}

// The player has to close the pop-up, unless it holds the lesson's next target.
bool TutorialObstacles::IsBehindPopup() const {
    return _now.isPopupOpen && std::ranges::any_of(_running, [this](const TutorialNode* node) {
               if (node->IsWaitingForTap() || node->awaited.what == WaitsFor::Nothing) return false;
               const Node* const target = node->IsWaitingForTarget() ? FindTarget(node->awaited.target) : nullptr;
               return !target || _now.Covers(*target);
           });
}

// In both cases the next screen opens without the player.
static bool IsInBattleOrLoading(const Foreground& now) { return now.scene == SceneName::Battle || now.isLoaderActive; }

// A window is open, but not the one for which the lesson waits.
bool TutorialObstacles::IsPlayerElsewhere() const {
    const auto isElsewhere = [](const TutorialNode* node) { return !Services().ui.IsTopWindow(node->awaited.window); };
    return !IsInBattleOrLoading(_now) && !_now.IsWorkshopAlone() && std::ranges::any_of(_unanswered, isElsewhere);
}

// A tap may lead to a question instead of the next window: "Not enough".
void TutorialObstacles::TrackQuestion() {
    if (!_now.isPopupOpen) {
        _isQuestionOpen = false;
        if (_unanswered.empty()) _questionedIn.reset();
    } else if (!_unanswered.empty() && !std::exchange(_isQuestionOpen, true)) {
        _questionedIn = Services().ui.GetTopOpenedWindow();
    }
}

// The player has closed the question. A restarted lesson gives what was missing.
bool TutorialObstacles::IsBackFromQuestion() const {
    return _questionedIn && !_now.isPopupOpen && !_now.isLoaderActive && Services().ui.IsTopWindow(*_questionedIn);
}

// The game itself may close the window of the lesson's target: a new level leads to the trophy road, an event ends.
bool TutorialObstacles::IsWindowGone() const {
    const auto hasLostTarget = [](const TutorialHighlightPanelUI* panel) { return panel->HasLostTarget(); };
    const bool isPlayersTurn = _isWaitingForPlayer() && !IsLessonSuspended(); // a suspended lesson frees the input
    const bool isLeftAlone = _now.IsWorkshopAlone() && !isPlayersTurn && !_unanswered.empty();
    return !IsInBattleOrLoading(_now) &&
           (isLeftAlone || std::ranges::any_of(TutorialPanels<TutorialHighlightPanelUI>(), hasLostTarget));
}

} // namespace vettle
