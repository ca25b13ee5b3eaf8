#include "Features/League/LeaguePopups.h"

#include "Features/League/LeagueSquads.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/League/TournamentService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/League/LeagueConfigs.h"
#include "SharedCode/League/TournamentDivisionScore.h"
#include "SharedCode/Rewards/PlayerReward.h"
#include "UI/Controls/Translate.h"

namespace vettle {

void TournamentInfoPopup::DoInitialize() {
    constexpr std::int64_t kHour = 3'600'000;
    const std::int64_t hours = (payload.freeBattlesRefreshInterval.milliseconds + kHour - 1) / kHour;
    _infoText->text = Translate("feature_tournament_popup_info_free_battles", payload.freeBattlesAmount, hours);
    CloseOn(*_closeButton);
}

void TournamentPlayerDetailsPopup::DoInitialize() {
    const TournamentDivisionParticipantAvatar* const avatar = payload.participantAvatar.Get();
    _playerName->text = NameOf(avatar);
    const RobotContainers squad = CreateSquad(avatar);
    for (int i = 0; i < _robotItems.Count(); ++i) {
        const bool isThere = i < std::ssize(squad);
        _robotItems[i].SetActive(isThere);
        if (isThere) _robotItems[i].Initialize(squad[static_cast<std::size_t>(i)]);
        _robotItems[i].SetEnergyState(false);
        _robotItems[i].interactable = false; // a tap would show nothing new
    }
    _squadPowerText->text = FormattedAmount(GetSquadPower(squad));
    CloseOn(*_closeButton);
}

void TournamentRewardsInfoPopup::DoInitialize() {
    CloseOn(*_closeButton);
    const TournamentDivisionModel* const division = Services().tournament.Division();
    const TournamentLeagueRewardsInfo* const info = division ? division->rewardsInfo.Get() : nullptr;
    _positionRewards->SetActive(false);
    if (!info)
        return LogError("[Tournament] DivisionModel or model's RewardsInfo is not present, popup will have no rewards "
                        "data");
    for (const Owned<TournamentLeaguePlacementRewardsInfo>& places : info->placementRewards) {
        if (!places->range->Contains(payload.position)) continue;
        _positionRewards->SetActive(!places->rewards.IsEmpty());
        _positionRewardsTitle->text = Translate("feature_tournament_for_n_position_text", payload.position);
        ShowRewards(places->rewards, *_positionRewardsContainer);
        break;
    }
    ShowRewards(info->seasonRewards, *_seasonRewardsContainer);
}

} // namespace vettle
