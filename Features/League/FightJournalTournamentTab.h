#pragma once

#include "Features/League/LeaguePopups.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/Owned.h"

namespace vettle {

struct TournamentDivisionClientBattleJournalEntry;

// A battle in the journal: an attack by the player, or one against the player's defenders. A tap shows the opponent's
// squad.
class FightJournalItem : public Button {
public:
    void Show(Ref<const TournamentDivisionClientBattleJournalEntry> battle, EpochTime now, bool isAfterVisit);
    // also true while the leaderboard hides the journal
    bool IsNew() const { return IsActiveSelf() && _newMark->IsActiveSelf(); }

private:
    void OnCreated() override;
    void OnDestroyed() override;

    Part<Image> _modeIcon{this, "modeIcon"}; // attack or defence
    Part<Label> _nameText{this, "nameText"};
    Part<Label> _timeText{this, "timeText"};
    Part<Label> _cupsText{this, "cupsText"};
    Part<Image> _newMark{this, "newMark"};

    Ref<const TournamentDivisionClientBattleJournalEntry> _battle;
    std::optional<PopupHandle<TournamentPlayerDetailsPopup>> _details;
};

// The list of battles, newest first.
class FightJournalTournamentTab : public View {
public:
    void Refresh();
    bool HasNews() const { return std::ranges::any_of(_items, &FightJournalItem::IsNew); }

private:
    Part<ScrollView> _list{this, "list"};
    Template<FightJournalItem> _item{this, "item"};
    Part<Label> _noItemsText{this, "noItemsText"};

    std::vector<FightJournalItem*> _items;
};

} // namespace vettle
