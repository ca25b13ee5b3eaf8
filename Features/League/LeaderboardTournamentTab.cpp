#include "Features/League/LeaderboardTournamentTab.h"

#include "Features/League/LeagueSquads.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/League/TournamentService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/League/LeagueConfigs.h"
#include "SharedCode/League/TournamentDivisionClientState.h"
#include "SharedCode/League/TournamentDivisionScore.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Controls/PressFeedback.h"

namespace vettle {

// The gift's colour shows how good the rewards for this rank are.
static std::string GetGiftIcon(int rank) {
    constexpr std::array kColors{"legendary", "epic", "rare", "uncommon", "dim"};
    const TournamentDivisionModel* const division = Services().tournament.Division();
    std::size_t better = 0;
    if (division && division->rewardsInfo)
        for (const Owned<TournamentLeaguePlacementRewardsInfo>& places : division->rewardsInfo->placementRewards)
            if (places->range->max < rank) ++better;
    return std::string("gift ") + kColors.at(std::min(better, kColors.size() - 1));
}

void LeaderboardItem::OnCreated() {
    OnClick([this] {
        GivePressFeedback(GameSound::ClickDefault);
        ShowSquad();
    });
    _rewardsButton->OnClick([this] {
        GivePressFeedback(GameSound::ClickDefault);
        _rewardsInfo = Services().popups.EnqueueLast<TournamentRewardsInfoPopup>({_rank});
    });
}

void LeaderboardItem::OnDestroyed() {
    if (_rewardsInfo) _rewardsInfo->Close();
}

void LeaderboardItem::ShowSquad() const {
    TournamentDivisionModel* const division = Services().tournament.Division();
    const auto* const participant = division ? division->TryGetParticipant(_index) : nullptr;
    if (participant && participant->playerAvatar)
        Services().popups.EnqueueLast<TournamentPlayerDetailsPopup>({participant->playerAvatar});
}

void LeaderboardItem::Show(const TournamentDivisionParticipantState& participant, bool isPlayer) {
    const Look& look = Stage::Current().look;
    _index = participant.participantIndex;
    _rank = participant.sortOrderIndex + 1;
    SetBox(isPlayer ? "steelWell" : "well");
    const char* const medal = MedalFor(_rank);
    _medal->SetActive(medal);
    if (medal) _medal->color = look.GetColor(medal);
    _rankText->text = std::to_string(_rank);
    _rankText->color = look.GetColor(medal ? "edge" : isPlayer ? "ink" : "dim");
    // The division learns the player's new name a moment later.
    _nameText->text = isPlayer ? Services().backend.Player().playerName.String() : NameOf(AvatarOf(participant));
    _cupIcon->sprite = isPlayer ? "trophy legendary" : "trophy dim";
    _rewardsButton->sprite = GetGiftIcon(_rank);
    _cupsText->text = std::to_string(CupsOf(participant));
}

void LeaderboardTournamentTab::OnCreated() {
    _topItem->SetActive(false);
    _bottomItem->SetActive(false);
    Listen(_itemsScroll->moved, [this](Vector2) { PinPlayer(); });
    Listen<&LeaderboardTournamentTab::Refresh>(Services().tournament.onDivisionModified);
    Refresh();
}

void LeaderboardTournamentTab::Refresh() {
    const TournamentDivisionClientState* const state = Services().tournament.State();
    TournamentDivisionModel* const division = Services().tournament.Division();
    if (!state || !division) return;
    std::vector<const TournamentDivisionParticipantState*> sorted;
    for (const auto& [index, participant] : division->participants)
        if (participant) sorted.push_back(&*participant);
    std::ranges::sort(sorted, {}, &TournamentDivisionParticipantState::sortOrderIndex);

    while (_items.size() < sorted.size()) _items.push_back(&_item.Instantiate(_itemsScroll->Content()));
    _player = nullptr;
    for (std::size_t place = 0; place < _items.size(); ++place) {
        _items[place]->SetActive(place < sorted.size());
        if (place >= sorted.size()) continue;
        const bool isPlayer = sorted[place]->participantIndex == state->currentDivisionParticipantIdx;
        _items[place]->Show(*sorted[place], isPlayer);
        if (!isPlayer) continue;
        _player = _items[place];
        _topItem->Show(*sorted[place], true);
        _bottomItem->Show(*sorted[place], true);
    }
    PinPlayerAfterLayoutAsync();
}

// The rows have their positions only at the end of the frame.
Task<> LeaderboardTournamentTab::PinPlayerAfterLayoutAsync() {
    co_await EndOfFrame();
    PinPlayer();
}

void LeaderboardTournamentTab::PinPlayer() {
    const auto edges = [](const Node& node) { return Around(node.ToWorld(), node.Rectangle()); };
    constexpr float kRounding = 0.01f;
    const Box seen = edges(_itemsScroll->Viewport());
    _topItem->SetActive(_player && edges(*_player).max.y > seen.max.y + kRounding);
    _bottomItem->SetActive(_player && edges(*_player).min.y < seen.min.y - kRounding);
}

} // namespace vettle
