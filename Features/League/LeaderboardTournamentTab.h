#pragma once

#include "Features/League/LeaguePopups.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/ScrollView.h"

namespace vettle {

struct TournamentDivisionParticipantState;

// A participant with rank and cups. A tap shows the participant's squad, a tap on the gift the rewards for the rank.
class LeaderboardItem : public Button {
public:
    void Show(const TournamentDivisionParticipantState& participant, bool isPlayer);

private:
    void OnCreated() override;
    void OnDestroyed() override;
    void ShowSquad() const;

    Part<Image> _medal{this, "medal"}; // for the first three ranks
    Part<Label> _rankText{this, "rankText"};
    Part<Label> _nameText{this, "nameText"};
    Part<Image> _cupIcon{this, "cupIcon"};
    Part<Label> _cupsText{this, "cupsText"};
    Part<Button> _rewardsButton{this, "rewardsButton"};

    int _index = -1; // of the participant
    int _rank = 0;   // from 1
    std::optional<PopupHandle<TournamentRewardsInfoPopup>> _rewardsInfo;
};

// All participants of the division. While the player's own row is out of view, a copy of it stays at the nearer edge.
class LeaderboardTournamentTab : public View {
public:
    void Refresh();

private:
    void OnCreated() override;
    Task<> PinPlayerAfterLayoutAsync();
    void PinPlayer();

    Part<ScrollView> _itemsScroll{this, "itemsScroll"};
    Template<LeaderboardItem> _item{this, "item"};
    Part<LeaderboardItem> _topItem{this, "topItem"};
    Part<LeaderboardItem> _bottomItem{this, "bottomItem"};

    std::vector<LeaderboardItem*> _items; // sorted by rank; unused items at the end are inactive
    LeaderboardItem* _player = nullptr;
};

} // namespace vettle
