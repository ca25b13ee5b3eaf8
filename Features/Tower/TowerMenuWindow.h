#pragma once

#include "Features/Battle/BattleHudWidgets.h"
#include "Features/Tower/TowerRoomsList.h"
#include "Features/Tower/TowerService.h"
#include "Services/Events/EventType.h"
#include "Services/Towers/Towers.h"
#include "UI/Controls/TwoStatesButton.h"
#include "UI/Items/UICurrencyComponent.h"
#include "UI/Rewards/RewardItemViewBase.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

struct TowerMenuWindowParameters {
    TowerId towerId;
    int initialRoomIndex = 0;
    int initialWaveIndex = 0;
    bool isFeatureTutorialRequested = false;
};

// Shows a tower room by room: the enemies, the rewards for a victory and the price of the battle. The selected room is
// visible behind the window, and the battle takes place there.
class TowerMenuWindow : public WindowBase {
public:
    bool CatchesTouches() const override { return false; } // so that the player can tap the enemies behind the window

private:
    void OnStateOpening() override;
    void OnStateOpened() override;
    void OnButtonClose() override;
    void OnButtonCloseAll() override;

    // Rooms
    void SetUpRooms();
    void SelectRoom(int roomIndex, int wave = 0);

    // The selected room
    void OnInitializeHUD(const EventType::OnInitializeHUD& event);
    void OnClickedUnit(const EventType::OnClickedUnit& event);
    Task<> WatchRoomsAsync();
    Task<> PlayMusicAsync() const;
    void SwitchWave(int step);
    void NotifyRoomChanged(std::optional<int> wave) const;
    void ShowWave();
    void Refresh();
    void ShowPrice();
    bool AreEnemiesShown() const;
    Task<> ShowRewardsAsync(int roomIndex);
    const ITowerRoomConfig* Room() const; // null if there is none

    // The challenge
    void OnChallengeClicked();
    Task<> ChallengeAsync();
    Task<bool> OpenRobotSelectionAsync();

    // The first visit
    Task<> ShowFirstEntryAsync();
    void ShowInfo(bool isFirst) const;

    Part<TowerRoomsList> _rooms{this, "rooms"};
    Part<Label> _titleText{this, "titleText"};
    Part<Button> _infoButton{this, "infoButton"};
    Part<Button> _toCurrentRoomButton{this, "toCurrentRoomButton"};
    Part<Label> _roomText{this, "roomText"};
    Part<View> _power{this, "power"};
    Part<Label> _powerCounterText{this, "powerCounterText", Required, "power"};
    Part<View> _waves{this, "waves"};
    Part<ButtonSwitchUI> _prevWaveButton{this, "prevWaveButton", Required, "waves"};
    Part<UiWavesInfoComponent> _wavesInfo{this, "wavesInfo", Required, "waves"};
    Part<ButtonSwitchUI> _nextWaveButton{this, "nextWaveButton", Required, "waves"};
    Part<View> _rewards{this, "rewards"};
    Part<View> _rewardsPreviewHolder{this, "rewardsPreviewHolder", Required, "rewards"};
    Part<TwoStatesButton> _challengeButton{this, "challengeButton"};
    Part<View> _price{this, "price", Required, "challengeButton"};
    Part<Image> _challengePriceIcon{this, "challengePriceIcon", Required, "price"};
    Part<Label> _challengePriceText{this, "challengePriceText", Required, "price"};
    Part<Label> _challengePriceNotEnoughText{this, "challengePriceNotEnoughText", Required, "price"};
    Part<Label> _stateText{this, "stateText"}; // replaces the challenge button
    Part<UICurrencyComponent> _currencyComponent{this, "currencyComponent"};
    Setting<int> _maxPreviewRewards{this, "maxPreviewRewards", 5};

    TowerId _tower;
    int _roomIndex = -1;
    int _waveIndex = 0;
    bool _isTutorialRequested = false;
    Latest _showingRewards;
};

} // namespace vettle
