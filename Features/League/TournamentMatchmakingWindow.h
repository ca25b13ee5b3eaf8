#pragma once

#include "Features/League/FreeOrPricedButton.h"
#include "Services/Scene/SpinnerAnimation.h"
#include "UI/Items/UICurrencyComponent.h"
#include "UI/Robots/ItemMarks.h"
#include "UI/Robots/RobotPortrait.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

struct TournamentDivisionParticipantState;

// A robot with its element.
class TournamentRobotItem : public View {
public:
    void Show(const RobotContainer* robot); // null: hides the item

private:
    void OnCreated() override { _robot->breathes = false; }

    Part<RobotPortrait> _robot{this, "robot"};
    Part<UIItemElementTypeSprite> _element{this, "element", Optional};
};

class TournamentEnemyItem : public Button {
public:
    void Show(const TournamentDivisionParticipantState* participant, int playerPower); // null: an empty card
    void SetSelected(bool isSelected);
    void SetLoading(bool isLoading);
    int EnemyParticipantId() const { return _enemyParticipantId; }

private:
    void OnCreated() override;

    Part<Image> _selectedOutline{this, "selectedOutline"};
    Part<Image> _selectedLight{this, "selectedLight"};
    Part<View> _content{this, "content"};
    Part<Label> _nameText{this, "nameText", Required, "content"};
    PartList<TournamentRobotItem> _robotItems{this, "robotItems", 3, "content"};
    Part<Image> _powerIcon{this, "powerIcon", Required, "content"};
    Part<Label> _teamPowerText{this, "teamPowerText", Required, "content"};
    Part<SpinnerAnimation> _loading{this, "loading"};

    int _enemyParticipantId = -1;
};

// The opponents that the league offers. The player sees their robots before paying for a battle.
class TournamentMatchmakingWindow : public WindowBase {
private:
    void OnStateOpening() override;
    void ShowAll();
    void ShowPlayer();
    void CreateCards();
    void ShowButtons();
    void ShowCupStakes();
    void Select(TournamentEnemyItem* enemy);
    void ShowEnemies();
    Task<> ShowEnemiesWithLoadingAsync();
    Task<> RefreshEnemiesAsync();
    void OnEnemiesRefreshed();
    void OnRefreshClicked();
    void OnBattleClicked();
    Task<> StartBattleAsync(int enemy);
    // Sends a request and waits for its answer, or until the window closes. Returns true if the server has accepted the
    // request. Only one request with the same `Answer` may run at a time.
    template <class Answer> Task<bool> AskAsync(std::function<void()> send);

    Part<Label> _title{this, "title"};
    Part<View> _playerInfo{this, "playerInfo"};
    Part<Label> _nameText{this, "nameText", Required, "playerInfo"};
    Part<Label> _teamPowerText{this, "teamPowerText", Required, "playerInfo"};
    PartList<TournamentRobotItem> _robotItems{this, "robotItems", 3, "playerInfo"};
    Part<View> _enemyItems{this, "enemyItems"};
    Template<TournamentEnemyItem> _enemyItem{this, "enemyItem"};
    Part<View> _worth{this, "worth"};
    Part<Label> _winText{this, "winText", Required, "worth"};
    Part<Label> _loseText{this, "loseText", Required, "worth"};
    Part<FreeOrPricedButton> _refreshButton{this, "refreshButton"};
    Part<FreeOrPricedButton> _battleButton{this, "battleButton"};
    Part<View> _selectEnemyHint{this, "selectEnemyHint"};
    Part<UICurrencyComponent> _currencyComponent{this, "currencyComponent"};
    Setting<float> _minLoadingDuration{this, "minLoadingDuration", 0.4f}; // in seconds

    std::vector<TournamentEnemyItem*> _cards; // one for each opponent that the league offers
    TournamentEnemyItem* _selected = nullptr;
    int _power = 0;
    bool _isRefreshing = false; // for new opponents
    bool _isPreparing = false;
    Latest _loading, _preparing;
    LatestTween _hint;
};

} // namespace vettle
