#pragma once

#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/ParticleEffect.h"
#include "Platform/Engine/UI/Scenery.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "UI/Rewards/HeldCurrencies.h"
#include "UI/Rewards/TrophyRoadProgressBarController.h"
#include "UI/Robots/RobotPortrait.h"
#include "UI/Windows/UIPanelClicker.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

struct PlayerReward;

struct BattlePlace {
    std::string text; // on the badge of the level or room that was fought for
    std::string sprite;
    std::string yard = "Junkyard"; // where the squad stands afterwards
};

struct BattleResultParameters {
    int progress = 0; // earned stars
    List<Poly<PlayerReward>> rewards = Empty;
    std::optional<BattlePlace> place = {};
    bool isOutOfMoves = false;    // that ended it
    bool isEndedByServer = false; // in the league: he was away for too long
    int streakPoints = 0;         // for the league's day
};

class ResultStar : public View {
public:
    void Show(bool isEarned);
    Motion Land(int index); // with its sound and sparks; the next one sounds higher

private:
    Part<Image> _place{this, "place"};
    Part<Image> _star{this, "star"};
    Part<ParticleEffect> _sparks{this, "sparks"};
};

// How a battle has ended, over the place where it was fought: a victory, a defeat or a retreat, by the window's id. One
// tap leads on, as soon as it can be read what was won.
class BattleResultWindow : public WindowBase {
public:
    BattleResultWindow() : WindowBase(Absent) {}
    bool CatchesTouches() const override { return true; }

protected:
    virtual std::vector<RewardItemViewBase*> CreateCells(const List<Poly<PlayerReward>>& rewards, Node& parent);

private:
    void OnStateOpening() override;
    void PlayResultSound() const;
    Task<> ShowContentAsync();
    void ShowTitle(const std::optional<BattlePlace>& place);
    void ShowSquad(const std::string& yard);
    void ShowStars(int progress);
    void ShowRewards(const List<Poly<PlayerReward>>& rewards);
    Task<> OfferToGoOnAsync(Duration delay);
    Task<> ShowExperienceAsync(int gained);
    void TellThatAllIsShown() const; // to lessons that wait for a victory
    void HurryOrContinue();
    void Continue();
    void GoOnFromLevelUp();
    void CollectCurrencies();

protected:
    Part<UIPanelClicker> _panelClicker{this, "panelClicker"};
    Part<Scenery> _place{this, "place"}; // under the sky of the result
    PartList<RobotPortrait> _squad{this, "squad", 3};
    Part<RobotFigure> _beaten{this, "beaten"};
    Part<Scenery> _cart{this, "cart"}; // with what was won
    Part<View> _panel{this, "panel"};
    Part<Label> _title{this, "title"};
    Part<Label> _pveLevelText{this, "pveLevelText"};
    Part<Image> _difficulty{this, "difficulty"};
    Part<Image> _plate{this, "plate", Optional}; // behind both
    PartList<ResultStar> _stars{this, "stars", 3};
    Part<Label> _starsHint{this, "starsHint"}; // why one is missing
    Part<Label> _hintText{this, "hintText"};   // where no reward stands
    Part<View> _rewardsHolder{this, "rewardsHolder"};
    Part<TrophyRoadProgressBarController> _experienceBar{this, "experienceBar"};
    Part<Button> _continueButton{this, "continueButton"};

private:
    std::vector<RewardItemViewBase*> _cells;
    HeldCurrencies _held;
    std::shared_ptr<const void> _quiet; // until all is shown
    bool _isLevelUp = false;            // then its pop-up leads on
    bool _isHurried = false;
    bool _hasContinued = false;
};

} // namespace vettle
