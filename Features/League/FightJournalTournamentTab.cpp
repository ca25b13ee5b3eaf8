#include "Features/League/FightJournalTournamentTab.h"

#include "Features/League/LeagueSquads.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/League/TournamentService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/League/Matchmaking.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/League/TournamentDivisionScore.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"

namespace vettle {

void FightJournalItem::OnCreated() {
    OnClick([this] {
        GivePressFeedback(GameSound::ClickTab);
        _details = Services().popups.EnqueueLast<TournamentPlayerDetailsPopup>({_battle->enemyAvatar});
    });
}

void FightJournalItem::OnDestroyed() {
    if (_details) _details->Close();
}

// Only attacks by other players are marked as new.
void FightJournalItem::Show(Ref<const TournamentDivisionClientBattleJournalEntry> entry, EpochTime now,
                            bool isAfterVisit) {
    _battle = std::move(entry);
    const TournamentDivisionClientBattleJournalEntry& battle = *_battle;
    const int cups = battle.scoreDiff->score;
    const Duration ago = std::max(ModelDuration(), now - battle.scoreDiff->lastActionAt).ToChrono();
    _nameText->text = NameOf(&*battle.enemyAvatar);
    _timeText->text = Translate(battle.isPlayerAttacker ? "league_journal_attack" : "league_journal_defence",
                                GetFormattedTimeDuration(Services().localization, ago));
    _cupsText->text = (cups > 0 ? "+" : "") + std::to_string(cups);
    _cupsText->color = Stage::Current().look.GetColor(battle.isPlayerWinner ? "good" : "bad");
    _modeIcon->sprite =
        std::string(battle.isPlayerAttacker ? "sword-cross " : "shield ") + (battle.isPlayerWinner ? "good" : "bad");
    _newMark->SetActive(isAfterVisit && !battle.isPlayerAttacker);
}

void FightJournalTournamentTab::Refresh() {
    const TournamentDivisionClientState* const state = Services().tournament.State();
    if (!state || !state->battleJournal) return;
    const TournamentDivisionClientBattleJournal& journal = *state->battleJournal;
    const EpochTime now = Services().backend.Player().Now();
    const int count = journal.journal.Size();
    while (std::ssize(_items) < count) _items.push_back(&_item.Instantiate(_list->Content()));
    for (std::size_t unused = count; unused < _items.size(); ++unused) _items[unused]->SetActive(false);
    int place = count;
    for (const Owned<TournamentDivisionClientBattleJournalEntry>& battle : journal.journal) {
        FightJournalItem& item = *_items[static_cast<std::size_t>(--place)];
        const bool isWhole = battle && battle->enemyAvatar && battle->scoreDiff;
        item.SetActive(isWhole);
        if (isWhole) item.Show(battle, now, journal.lastClientVisitTime < battle->scoreDiff->lastActionAt);
    }
    _list->SetActive(count > 0);
    _noItemsText->SetActive(count == 0);
}

} // namespace vettle
