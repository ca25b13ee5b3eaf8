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
    std::string text; // number of the level or room, shown on its badge
    std::string sprite;
    std::string yard = "Junkyard"; // part of the name of the scenery behind the squad
};

struct BattleResultParameters {
    int progress = 0; // number of stars
    List<Poly<PlayerReward>> rewards = Empty;
    std::optional<BattlePlace> place = {};
    bool isOutOfMoves = false;    // the battle ended because no moves were left
    bool isEndedByServer = false; // in the league: the player was away for too long
    int streakPoints = 0;         // points for the league's daily streak
};

class ResultStar : public View {
public:
    void Show(bool isEarned);
    Motion Land(int index); // with a sound and sparks; the sound rises with the index

private:
    Part<Image> _place{this, "place"};
    Part<Image> _star{this, "star"};
    Part<ParticleEffect> _sparks{this, "sparks"};
};

// The result of a battle. The window's id says whether it was a victory, a defeat or a retreat. One tap continues, as
// soon as the player has had time to read the rewards.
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
    void ShowAdvice();
    void ShowRewards(const List<Poly<PlayerReward>>& rewards);
    Task<> ShowContinueButtonAsync(Duration delay);
    Task<> ShowExperienceAsync(int gained);
    void NotifyResultShown() const; // notifies lessons that wait for a victory
    void SkipOrContinue();
    void Continue();
    void ContinueAfterLevelUp();
    void CollectCurrencies();

protected:
    Part<UIPanelClicker> _panelClicker{this, "panelClicker"};
    Part<Scenery> _place{this, "place"}; // below the sky
    PartList<RobotPortrait> _squad{this, "squad", 3};
    Part<RobotFigure> _beaten{this, "beaten"};
    Part<Scenery> _cart{this, "cart"}; // loaded with the rewards
    Part<View> _panel{this, "panel"};
    Part<Label> _title{this, "title"};
    Part<Label> _pveLevelText{this, "pveLevelText"};
    Part<Image> _difficulty{this, "difficulty"};
    Part<Image> _plate{this, "plate", Optional}; // behind the level and its difficulty
    PartList<ResultStar> _stars{this, "stars", 3};
    Part<Label> _starsHint{this, "starsHint"}; // how to earn the missing stars
    Part<Label> _hintText{this, "hintText"};   // shown after a defeat
    Part<View> _rewardsHolder{this, "rewardsHolder"};
    Part<TrophyRoadProgressBarController> _experienceBar{this, "experienceBar"};
    Part<Button> _continueButton{this, "continueButton"};

private:
    std::vector<RewardItemViewBase*> _cells;
    HeldCurrencies _heldCurrencies;
    std::shared_ptr<const void> _noticeHold; // holds notices back until everything is shown
    bool _isLevelUp = false;                 // true: the pop-up about the new level follows
    bool _isSkipRequested = false;
    bool _hasContinued = false;
};

} // namespace vettle
