#include "Features/Tower/TowerMenuWindow.h"

#include "Features/Battle/BackKey.h"
#include "Features/Battle/UnitsInfoWindow.h"
#include "Features/Tower/TowerModeInfoPopupView.h"
#include "Features/Tower/TowerSelectionRobotWindow.h"
#include "Features/Tower/TowerTransitionBackgroundView.h"
#include "Gameplay/BattleViews/BattleSounds.h"
#include "Gameplay/BattleViews/TowerRooms.h"
#include "Gameplay/Battles/TowerBattle.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Values/Letters.h"
#include "Services/Analytics/AnalyticsSenderService.h"
#include "Services/Events/EventService.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Player/CurrencyService.h"
#include "Services/Player/MetaRewardService.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Session/BackendClient.h"
#include "Services/Session/GameConfigStateHandler.h"
#include "Services/Texts/Amounts.h"
#include "Services/Texts/NameKeys.h"
#include "SharedCode/Battles/TowerBattleActions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrencyMessages.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Towers/TowerActions.h"
#include "SharedCode/Towers/TowerData.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/PopUps/ErrorPopUp.h"
#include "UI/Rewards/RewardCells.h"
#include "UI/Rewards/RewardLists.h"
#include "UI/Rewards/RewardScreens.h"
#include "UI/Shortage/Shortage.h"
#include "UI/Windows/HubRedirectWorkaround.h"
#include "UI/Windows/UIService.h"

namespace vettle {
namespace {

const PlayerModel& Player() { return Services().backend.Player(); }
const SharedGameConfig& Config() { return Player().Config(); }

} // namespace

void TowerMenuWindow::OnStateOpening() {
    TowerService& towers = Towers();
    const auto* const given = Parameter<TowerMenuWindowParameters>();
    const auto& selected = towers.Selected();
    _tower = given ? given->towerId : selected ? selected->towerId : TowerId("General");
    _isTutorialRequested = given && given->isFeatureTutorialRequested;
    towers.EndChallenge();
    towers.PrepareDoorsAsync();

    using Self = TowerMenuWindow;
    Listen<&Self::OnInitializeHUD>(Services().events.On<EventType::OnInitializeHUD>());
    Listen<&Self::OnClickedUnit>(Services().events.On<EventType::OnClickedUnit>());
    Listen(Services().currencies.onCurrencyUpdated, [this](const auto&) { Refresh(); }); // the battery recharges
    Listen<MetaResourceAmountUpdatedMessage, &Self::Refresh>(Services().hub);
    Listen(Services().gameConfigState.onGameConfigWasChanged,
           [] { Services().states.Enter<LoadLevelState>(SceneName::Workshop); });
    _infoButton->OnClick([this] {
        GivePressFeedback(GameSound::ClickInfoButton);
        ShowInfo(false);
    });
    _toCurrentRoomButton->OnClick([this] { _rooms->RideToCurrentRoom(); });
    _challengeButton->OnClick([this] { OnChallengeClicked(); });
    _prevWaveButton->onChange.Add([this](bool isOn) { SwitchWave(isOn ? -1 : 0); });
    _nextWaveButton->onChange.Add([this](bool isOn) { SwitchWave(isOn ? 1 : 0); });
    _titleText->text = Translate(GetTowerNameLocalizedKey(_tower));
    PlayMusicAsync();
    SetUpRooms();
}

// The result window has stopped the battle's music.
Task<> TowerMenuWindow::PlayMusicAsync() const {
    const auto level = co_await Towers().LoadLevelAsync({_tower, -1});
    if (level) Services().audio.PlayMusicAsync(level->music);
    Services().audio.PlayAmbienceAsync(GameSound::TowerMenusAmbience);
}

void TowerMenuWindow::OnStateOpened() {
    Services().analytics.HandleScreenShow("tower_" + ToLower(_tower.String()), "");
    ShowFirstEntryAsync();
}

// The workshop opens the hub again if the player came from there, but not after the home button.
void TowerMenuWindow::OnButtonClose() {
    if (!Services().input.GetInputState() || _rooms->isSelectionLocked) return;
    ButtonClick();
    Services().states.Enter<LoadLevelState>(SceneName::Workshop);
}
void TowerMenuWindow::OnButtonCloseAll() {
    if (!Services().input.GetInputState() || _rooms->isSelectionLocked) return;
    Services().hubRedirect.SetActive(false);
    OnButtonClose();
}

// Rooms

void TowerMenuWindow::SetUpRooms() {
    const int count = GetTowerRoomCount(Config(), _tower);
    if (count == 0) return Refresh();
    const auto* const given = Parameter<TowerMenuWindowParameters>();
    const auto& selected = Towers().Selected();
    const bool isSelected = selected && selected->towerId == _tower;
    const int room = given && given->initialRoomIndex >= 0 ? given->initialRoomIndex
                     : isSelected                          ? selected->roomIndex
                                                           : GetCurrentTowerRoom(Player(), _tower);
    const int wave = given ? given->initialWaveIndex : isSelected ? selected->waveIndex : 0;
    const int start = std::clamp(room, 0, count - 1);
    _rooms->Show(_tower, start);
    Listen(_rooms->onRoomChanged, [this](int changed) { SelectRoom(changed); });
    Listen(_rooms->onStopped, [this] { Refresh(); });
    SelectRoom(start, wave);
}

void TowerMenuWindow::SelectRoom(int roomIndex, int wave) {
    _roomIndex = roomIndex;
    const ITowerRoomConfig* const room = Room();
    if (!room) return;
    Towers().Select(_tower, roomIndex);
    _waveIndex = 0;
    NotifyRoomChanged({});
    if (wave > 0) {
        _waveIndex = std::min(wave, std::max(0, room->waves.Size() - 1));
        NotifyRoomChanged(_waveIndex);
    }
    _roomText->text = Translate("tower_room_title", room->RoomIdValue());
    _powerCounterText->text = FormattedAmount(room->power);
    _showingRewards.Start([&] { return ShowRewardsAsync(roomIndex); });
    ShowWave();
}

// The selected room

const ITowerRoomConfig* TowerMenuWindow::Room() const { return FindTowerRoom(Config(), _tower, _roomIndex); }

void TowerMenuWindow::NotifyRoomChanged(std::optional<int> wave) const {
    Towers().ShowWave(_waveIndex);
    Services().events.Raise(EventType::OnTowerRoomChanged{_tower, _roomIndex, _roomIndex + 1, wave});
}

void TowerMenuWindow::SwitchWave(int step) {
    const ITowerRoomConfig* const room = Room();
    const int wave = _waveIndex + step;
    if (_rooms->isSelectionLocked || step == 0 || !room || wave < 0 || wave >= room->waves.Size()) return;
    GivePressFeedback(GameSound::ClickTab, HapticPreset::MediumImpact);
    _waveIndex = wave;
    NotifyRoomChanged(wave);
    ShowWave();
}

void TowerMenuWindow::ShowWave() {
    const int waves = Room()->waves.Size();
    _waves->SetActive(waves > 1);
    _wavesInfo->SetWaveInfo(_waveIndex + 1, waves);
    const auto show = [](ButtonSwitchUI& button, bool isOn) {
        button.SetActive(isOn);
        button.UpdateState(isOn);
    };
    show(*_prevWaveButton, _waveIndex > 0);
    show(*_nextWaveButton, _waveIndex < waves - 1);
    Refresh();
}

void TowerMenuWindow::Refresh() {
    const TowerRoomState state = GetTowerRoomState(Player(), _tower, _roomIndex);
    const bool isAvailable = state == TowerRoomState::Available;
    _challengeButton->SetActive(isAvailable);
    _challengeButton->SetSubViewsState(isAvailable && (_rooms->isSelectionLocked || AreEnemiesShown()), true);
    _toCurrentRoomButton->SetActive(state == TowerRoomState::Locked || state == TowerRoomState::Completed);
    _stateText->SetActive(!isAvailable && state != TowerRoomState::None);
    _stateText->text = Translate(state == TowerRoomState::Locked      ? "tower_room_locked"
                                 : state == TowerRoomState::Completed ? "tower_room_completed"
                                                                      : "tower_all_rooms_completed");
    if (isAvailable) ShowPrice();
}

// Without a scene that shows the enemies, the battle alone is enough.
bool TowerMenuWindow::AreEnemiesShown() const {
    const TowerService& towers = Towers();
    return !towers.battle.expired() && (!towers.rooms || towers.rooms->AreEnemiesShown());
}

void TowerMenuWindow::ShowPrice() {
    const MetaResourcePrice* const price = FindChallengePrice(Config(), _tower);
    _price->SetActive(price);
    if (!price) return;
    const bool isEnough = price->IsEnough(Player());
    _challengePriceText->text = _challengePriceNotEnoughText->text = FormattedAmount(price->amount);
    _challengePriceText->SetActive(isEnough);
    _challengePriceNotEnoughText->SetActive(!isEnough);
    if (const CurrencyStaticData* const look = Services().metaRewards.GetStaticDataByResource(*price->resource))
        _challengePriceIcon->sprite = look->sprite.String();
}

// The old rewards fade out first. If the player selects another room meanwhile, only that room's rewards appear.
Task<> TowerMenuWindow::ShowRewardsAsync(int roomIndex) {
    if (_rewardsPreviewHolder->ChildCount() > 0) co_await Play(FadeTo(*_rewardsPreviewHolder, 0, Seconds(0.2))).Ended();
    const ITowerRoomConfig* const room = FindTowerRoom(Config(), _tower, roomIndex);
    List<Poly<PlayerReward>> rewards = GetResolvedRewardsToView(room->victoryRewards, Player());
    while (_maxPreviewRewards > 0 && rewards.Size() > _maxPreviewRewards) rewards.RemoveAt(rewards.Size() - 1);
    _rewards->SetActive(!rewards.IsEmpty());
    if (rewards.IsEmpty()) co_return;
    _rewardsPreviewHolder->group.alpha = 0;
    const bool isClaimed = IsTowerRoomRewardClaimed(Player(), _tower, roomIndex);
    for (RewardItemViewBase* cell : ReplaceRewardCells(rewards, *_rewardsPreviewHolder,
                                                       {.tooltipAnchorPosition = TooltipAnchorPosition::MiddleLeft}))
        cell->SetClaimedState(isClaimed ? RewardClaimState::Claimed : RewardClaimState::Idle);
    co_await Play(FadeTo(*_rewardsPreviewHolder, 1, Seconds(0.5))).Ended();
}

// The scene

// Raised once the battle is set up, and each time that the player returns to this menu.
void TowerMenuWindow::OnInitializeHUD(const EventType::OnInitializeHUD&) { WatchRoomsAsync(); }

// Waits until `TowerMode::SetUp` has created the rooms.
Task<> TowerMenuWindow::WatchRoomsAsync() {
    co_await NextFrame();
    if (const auto& rooms = Towers().rooms) Listen(rooms->changed, [this] { Refresh(); });
    Refresh();
}

void TowerMenuWindow::OnClickedUnit(const EventType::OnClickedUnit& event) {
    if (_rooms->isSelectionLocked || !Services().ui.IsTopWindow(*this) || Services().popups.HasActivePopup()) return;
    GivePressFeedback(GameSound::ClickTab);
    Services().ui.OpenWindowWithLoadingScreenAsync<UnitsInfoWindow>(
        {.parameter = UnitsInfoWindowParams{{event.robotContainer}}});
}

// The challenge

void TowerMenuWindow::OnChallengeClicked() {
    const bool isReady = !_rooms->isSelectionLocked && !_rooms->IsMoving() && AreEnemiesShown();
    if (!Services().input.GetInputState() || !isReady) return;
    if (GetTowerRoomState(Player(), _tower, _roomIndex) != TowerRoomState::Available) return;
    const MetaResourcePrice* const price = FindChallengePrice(Config(), _tower);
    if (price && !price->IsEnough(Player())) {
        AskForMissingAsync(*price, "TowerMenuWindow");
        return;
    }
    ChallengeAsync();
}

// If the battle can't start, the menu appears again with an error message.
Task<> TowerMenuWindow::ChallengeAsync() {
    TowerService& towers = Towers();
    towers.Challenge({_tower, _roomIndex, _waveIndex});
    _rooms->isSelectionLocked = true;
    Refresh();
    GivePressFeedback(GameSound::ClickPlayButton);
    towers.CloseDoors(TransitionBackgroundVisualType::Battle);
    bool isHandedOver = false;
    try {
        isHandedOver = co_await OpenRobotSelectionAsync();
    } catch (const std::exception&) {
        LogException(std::current_exception(), "the challenge of a tower");
    }
    if (isHandedOver) co_return Close();
    towers.OpenDoors();
    towers.EndChallenge();
    if (const auto battle = towers.battle.lock()) battle->enemy->DestroyPreview();
    _rooms->isSelectionLocked = false;
    SetActive(true);
    NotifyRoomChanged(_waveIndex);
    Refresh();
    ShowErrorPopup();
}

// Replaces the menu's enemies with those of the battle and opens the selection of robots. Returns false if that fails.
Task<bool> TowerMenuWindow::OpenRobotSelectionAsync() {
    TowerService& towers = Towers();
    const auto level = co_await towers.LoadLevelAsync(*towers.Challenged());
    const auto battle = towers.battle.lock();
    if (!battle || !level || level->waves.IsEmpty()) {
        LogError("Selected challenge room has no valid waves.");
        co_return false;
    }
    LoadBattleSoundsAsync(GetSoundsOf(*level));
    co_await Delay(TowerTransitionBackgroundView::closingLength, Clock::Real);
    if (towers.rooms) towers.rooms->HideEnemies(); // the battle shows its own
    battle->EnterRoom(*level);
    // The configuration or the battery may have changed during the delay.
    if (!TowerActiveBattle::IsStartPossible(Player(), _tower, _roomIndex + TowerActiveBattle::RoomIdOffset)) {
        LogError("Start is not possible for tower battle type. Ignoring attempt");
        co_return false;
    }
    SetActive(false);
    const auto selection = co_await Services().ui.OpenWindowWithLoadingScreenAsync<TowerSelectionRobotWindow>();
    if (!selection) {
        LogError("Failed to open TowerSelectionRobotWindow.");
        co_return false;
    }
    Services().audio.PlayMusicAsync(level->music);
    Services().audio.PlayAmbienceAsync(GameSound::TowerBattleAmbience);
    Services().events.Raise(EventType::OnInitializeHUD{battle, false});
    co_await selection->ShowSelectionRobotWindowAsync();
    if (selection) selection->AutoSetUpUnits();
    towers.OpenDoors();
    co_return true;
}

// The first visit

Task<> TowerMenuWindow::ShowFirstEntryAsync() {
    if (_isTutorialRequested) co_await ClaimUnlockRewardAsync({}, ClaimTowerUnlockRewardAction(_tower));
    if (Player().Towers().IsHowToPlayPopupShown(_tower)) co_return;
    ShowInfo(true);
    (void)Services().backend.ExecuteAction(SetTowerHowToPlayPopupShownAction(_tower));
}

void TowerMenuWindow::ShowInfo(bool isFirst) const {
    PopupService& popups = Services().popups;
    isFirst ? popups.EnqueueFirst<TowerModeInfoPopupView>({_tower})
            : popups.EnqueueLast<TowerModeInfoPopupView>({_tower});
}

} // namespace vettle
