#include "Features/Accounts/AccountsConflictPopup.h"

#include "Services/GameServices.h"
#include "Services/Map/MapService.h"
#include "Services/Robots/RobotAssembly.h"
#include "Services/Session/BackendClient.h"
#include "Services/Sound/AudioService.h"
#include "Services/StaticData/CommonStaticData.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/League/FullSquadData.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerProgress.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "UI/Controls/ShareOf.h"
#include "UI/Controls/Translate.h"

namespace vettle {
namespace {

int CountArtifacts(const PlayerProgress& progress) {
    int count = progress.artifactsData->CountAllUnequipped();
    for (const auto& robot : progress.robotsData->robots) count += std::ssize(robot->EquippedArtifacts());
    return count;
}

int CountBlueprints(const InventoryData& inventory) {
    int count = 0;
    for (const auto& blueprint : inventory.blueprints) count += blueprint->count;
    return count;
}

// The robots of the first squad, or all robots if it is empty.
std::vector<const RobotSaveData*> RobotsToShow(const PlayerProgress& progress) {
    std::vector<const RobotSaveData*> robots;
    if (!progress.squadData->squads.IsEmpty())
        for (const Text& id : progress.squadData->squads[0]->robots)
            if (const RobotSaveData* const robot = progress.robotsData->TryGetRobot(id)) robots.push_back(robot);
    if (robots.empty())
        for (const auto& robot : progress.robotsData->robots) robots.push_back(&*robot);
    return robots;
}

std::shared_ptr<RobotContainer> CreateShownRobot(const RobotSaveData& robot) {
    PlayerFullSquadRobotData data;
    data.skeletonModule = PlayerFullSquadModuleData{robot.skeletonModuleId};
    for (const ModuleTemplateId& id :
         {robot.torsoModuleId, robot.headModuleId, robot.legsModuleId, robot.leftHandModuleId, robot.rightHandModuleId})
        if (!id.IsNull()) data.modules.Add(PlayerFullSquadModuleData{id});
    return CreateRobotContainer(data, Services().modules, Services().backend.Player().Config());
}

} // namespace

void AccountsConflictPlayerItem::OnCreated() {
    _selectButton->OnClick([this] { selected.Raise(); });
}

void AccountsConflictPlayerItem::Initialize(const PlayerModel& player, int totalStars) {
    _level = player.TrophyRoad().playerLevel;
    _profileLevel->text = std::to_string(_level);
    _playerId->text = std::to_string(player.playerId.value);
    const int stars = player.Map().GetProgressByStars();
    _mapProgression->fillAmount = ShareOf(stars, totalStars);
    _mapProgressionText->text = Translate("conflict_popup_color_amount", stars, totalStars);
    ShowLastSession(player);
    ShowRobots(player);
    ShowSignIns(player);
    ShowInventory(player);
}

void AccountsConflictPlayerItem::ShowLastSession(const PlayerModel& player) {
    _lastSessionTime->SetActive(!player.isOnline && !player.loginHistory.IsEmpty());
    if (!_lastSessionTime->IsActive()) return;
    const ModelDuration since = Services().backend.Player().Now() - player.loginHistory.Last()->timestamp;
    const ModelDuration away = std::max(since, ModelDuration()); // the clock of the other account may be ahead
    _lastSessionTime->text = Translate("feature_social_login_conflicting_accounts_last_session",
                                       GetFormattedTimeDuration(Services().localization, away.ToChrono()));
}

void AccountsConflictPlayerItem::ShowRobots(const PlayerModel& player) {
    const std::vector<const RobotSaveData*> robots = RobotsToShow(*player.playerProgress);
    for (int i = 0; i < _robots.Count(); ++i) {
        const auto robot = i < std::ssize(robots) ? CreateShownRobot(*robots[i]) : nullptr;
        _robots[i].SetActive(static_cast<bool>(robot));
        if (robot) _robots[i].UpdateSkins(*robot);
    }
}

// Shows each platform once, in the order in which the player linked them.
void AccountsConflictPlayerItem::ShowSignIns(const PlayerModel& player) {
    std::vector<std::pair<EpochTime, AuthenticationPlatform>> signIns;
    for (const auto& [key, entry] : player.attachedAuthMethods) signIns.emplace_back(entry->attachedAt, key->platform);
    std::ranges::stable_sort(signIns, {}, &std::pair<EpochTime, AuthenticationPlatform>::first);
    std::set<AuthenticationPlatform> shown;
    for (const auto& [time, platform] : signIns) {
        const SocialPlatformStaticData* const data = StaticData().socialLogin->GetPlatformData(platform);
        if (!data || !shown.insert(platform).second) continue;
        _socialIcon.Instantiate(*_socials).sprite = data->iconSprite.String();
    }
    _emptySocials->SetActive(shown.empty());
}

void AccountsConflictPlayerItem::ShowInventory(const PlayerModel& player) {
    const PlayerProgress& progress = *player.playerProgress;
    const auto amountOf = [&](CurrenciesType type) {
        return FormattedAmount(progress.currenciesData->GetAmount(type));
    };
    const std::array<std::string, 7> amounts{amountOf(CurrenciesType::Vettle),
                                             amountOf(CurrenciesType::Vuvo),
                                             amountOf(CurrenciesType::Didivar),
                                             std::to_string(progress.robotsData->robots.Size()),
                                             std::to_string(progress.inventoryData->modules.Size()),
                                             std::to_string(CountBlueprints(*progress.inventoryData)),
                                             std::to_string(CountArtifacts(progress))};
    for (int i = 0; i < std::ssize(amounts); ++i) _amounts[i].text = amounts[i];
}

void AccountsConflictPlayerItem::SetSelected(bool isSelected, bool isOtherSelected) {
    _selectedHighlight->SetActive(isSelected);
    _light->SetActive(isSelected);
    _veil->SetActive(isOtherSelected);
}

void AccountsConflictPopup::DoInitialize() {
    const int totalStars = Services().map.GetMaxPossibleProgress();
    _otherPlayerItem->Initialize(payload.conflict->Other(), totalStars);
    _currentPlayerItem->Initialize(Services().backend.Player(), totalStars);
    for (AccountsConflictPlayerItem* const item : {&*_otherPlayerItem, &*_currentPlayerItem}) {
        item->SetSelected(false, false);
        item->selected.Add([this, item] { Select(*item); });
    }
    _confirmButton->interactable = false;
    _confirmButton->text = Translate("conflict_popup_btn_choose");
    _confirmButton->OnClick([this] { Confirm(); });
    _closeButton->SetActive(payload.conflict->isDeclineAvailable);
    _closeButton->OnClick([this] {
        Services().audio.PlaySound(GameSound::ClickDefault);
        CloseWithResultAsync(ConflictResolution::Declined);
    });
    if (payload.conflict->isDeclineAvailable) PressOnBackKey(*_closeButton);
}

void AccountsConflictPopup::Select(const AccountsConflictPlayerItem& item) {
    Services().audio.PlaySound(GameSound::ClickDefault);
    const bool isOther = &item == &*_otherPlayerItem;
    _choice = isOther ? ConflictResolution::UseOther : ConflictResolution::UseCurrent;
    _otherPlayerItem->SetSelected(isOther, !isOther);
    _currentPlayerItem->SetSelected(!isOther, isOther);
    _confirmButton->interactable = true;
    _confirmButton->text = Translate("conflict_popup_btn_keep", item.Level());
}

void AccountsConflictPopup::Confirm() {
    Services().audio.PlaySound(GameSound::ClickDefault);
    CloseWithResultAsync(_choice);
}

} // namespace vettle
