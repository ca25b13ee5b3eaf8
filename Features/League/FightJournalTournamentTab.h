#pragma once

#include "Features/League/LeaguePopups.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/Owned.h"

namespace vettle {

struct TournamentDivisionClientBattleJournalEntry;

// A battle of the player, or one that others have fought against his defenders. A tap shows whose squad it was.
class FightJournalItem : public Button {
public:
    void Show(Ref<const TournamentDivisionClientBattleJournalEntry> battle, EpochTime now, bool isAfterVisit);
    bool IsNew() const { return IsActiveSelf() && _newMark->IsActiveSelf(); } // also while the table lies over it

private:
    void OnCreated() override;
    void OnDestroyed() override;

    Part<Image> _modeIcon{this, "modeIcon"}; // he attacked, or defended
    Part<Label> _nameText{this, "nameText"};
    Part<Label> _timeText{this, "timeText"};
    Part<Label> _cupsText{this, "cupsText"};
    Part<Image> _newMark{this, "newMark"};

    Ref<const TournamentDivisionClientBattleJournalEntry> _battle;
    std::optional<PopupHandle<TournamentPlayerDetailsPopup>> _details;
};

// The newest one first.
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
