#pragma once

#include "Features/League/LeaguePopups.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/ScrollView.h"

namespace vettle {

struct TournamentDivisionParticipantState;

// A participant with his place and cups. A tap shows his squad, one on the gift what his place is worth.
class LeaderboardItem : public Button {
public:
    void Show(const TournamentDivisionParticipantState& participant, bool isPlayer);

private:
    void OnCreated() override;
    void OnDestroyed() override;
    void ShowSquad() const;

    Part<Image> _medal{this, "medal"}; // of the first three
    Part<Label> _rankText{this, "rankText"};
    Part<Label> _nameText{this, "nameText"};
    Part<Image> _cupIcon{this, "cupIcon"};
    Part<Label> _cupsText{this, "cupsText"};
    Part<Button> _rewardsButton{this, "rewardsButton"};

    int _index = -1; // of the participant
    int _rank = 0;   // counted from 1
    std::optional<PopupHandle<TournamentRewardsInfoPopup>> _rewardsInfo;
};

// Everybody in the division. The player's own row stays in sight: as a copy at the edge behind which it lies.
class LeaderboardTournamentTab : public View {
public:
    void Refresh();

private:
    void OnCreated() override;
    Task<> PinAsync();
    void PinPlayer();

    Part<ScrollView> _itemsScroll{this, "itemsScroll"};
    Template<LeaderboardItem> _item{this, "item"};
    Part<LeaderboardItem> _topItem{this, "topItem"};
    Part<LeaderboardItem> _bottomItem{this, "bottomItem"};

    std::vector<LeaderboardItem*> _items; // by place; more than there are participants wait unseen
    LeaderboardItem* _player = nullptr;
};

} // namespace vettle
