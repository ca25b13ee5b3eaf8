#include "UI/Items/PlayerPanel.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Format.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Player/TrophyRoadLevels.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerRequests.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"
#include "SharedCode/TrophyRoad/TrophyRoadMessages.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/ShareOf.h"
#include "UI/Items/KeepUpToDate.h"
#include "UI/Rewards/TrophyRoadLevelUpPopup.h"
#include "UI/Windows/UIService.h"
#include "UI/Windows/WindowParameters.h"

namespace vettle {
namespace {

void Open(UIId window, std::any parameter = {}) {
    GivePressFeedback(GameSound::ClickTab);
    Services().ui.OpenWindow(window, {.parameter = std::move(parameter)});
}

// Limited because an earlier version may have had more levels.
int ReachedLevel(const TrophyRoadData& road, const SharedGameConfig& config) {
    return std::min(road.playerLevel, GetMaxLevel(config));
}

} // namespace

void UIPlayerProfileComponent::OnCreated() {
    KeepUpToDate<&UIPlayerProfileComponent::Refresh, PlayerNameChangedMessage, PlayerExperienceUpdatedMessage>(*this);
    Refresh();
}

void UIPlayerProfileComponent::Refresh() {
    const PlayerModel& player = Services().backend.Player();
    _namePlayer->text = player.playerName.String();
    _levelText->text = std::to_string(ReachedLevel(player.TrophyRoad(), player.Config()));
}

void UIPlayerProgressionComponent::OnCreated() {
    _profileButton->OnClick([] { Open(UIId::PlayerWindow); });
    _trophyRoadButton->OnClick([this] { OpenTrophyRoad(); });
    _trophyRoadClaimRewardsButton->OnClick([this] { OpenTrophyRoad(); });
    using Self = UIPlayerProgressionComponent;
    KeepUpToDate<&Self::Refresh, TrophyRoadRewardConsumedMessage, PlayerExperienceUpdatedMessage,
                 PlayerNameChangedMessage>(*this);
    Listen(Services().tutorial.onTutorialCompleted, [this](TutorialType) { RefreshTrophyRoadEntryPoint(); });
    Refresh();
}

void UIPlayerProgressionComponent::Refresh() {
    SetDisplayName(Services().backend.Player().playerName.String());
    RefreshTrophyRoadEntryPoint();
}

// The whole panel opens the profile until the trophy road is open.
void UIPlayerProgressionComponent::OpenTrophyRoad() const {
    if (!IsTrophyRoadUnlocked()) return Open(UIId::PlayerWindow);
    Open(UIId::TrophyRoadWindow, TrophyRoadWindowParameters{_analyticsScreenName});
}

void UIPlayerProgressionComponent::RefreshTrophyRoadEntryPoint() {
    const PlayerModel& player = Services().backend.Player();
    const bool isReadyToClaim = IsTrophyRoadUnlocked() && !GetReadyToClaimLevels(player).empty();
    _readyToClaimHolder->SetActive(isReadyToClaim);
    _trophyRoadButton->group.alpha = isReadyToClaim ? 0 : 1; // a pressed "Reward" would uncover it
    if (!isReadyToClaim) RefreshProgressState(player.TrophyRoad(), player.Config());
}

// Shows the next level, which the player is working towards.
void UIPlayerProgressionComponent::RefreshProgressState(const TrophyRoadData& road, const SharedGameConfig& config) {
    const auto& levels = config.trophyRoadLevels;
    if (levels.Count() == 0) return;
    const int level = ReachedLevel(road, config), next = std::min(level + 1, GetMaxLevel(config));
    const TrophyRoadLevelConfig* const reached = levels.Find(level);
    const TrophyRoadLevelConfig* const aim = levels.Find(next);
    if (!reached || !aim) return LogError(Format("no trophy road level {0} or {1}", level, next));
    const int start = reached->experience;
    const int end = aim->experience;
    // the player may have less if the levels have changed since
    const int experience = std::max(road.currentPlayerExperience, start);
    _levelText->text = std::to_string(next);
    _progressbarImage->fillAmount = ShareOf(experience - start, end - start);
    _progressbarValueText->text = GetFormattedProgressText(experience - start, end - start);
}

} // namespace vettle
