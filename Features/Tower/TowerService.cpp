#include "Features/Tower/TowerService.h"

#include "Features/Tower/TowerMenuWindow.h"
#include "Features/Tower/TowerTransitionBackgroundView.h"
#include "Gameplay/BattleViews/TowerRooms.h"
#include "Gameplay/Battles/TowerBattle.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Records/TypeOf.h"
#include "Services/Assets/AssetLoaderService.h"
#include "Services/Events/EventService.h"
#include "Services/Map/MapService.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Session/BackendClient.h"
#include "Services/Sound/AudioService.h"
#include "Services/Towers/Towers.h"
#include "SharedCode/Battles/TowerBattleActions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Towers/TowerMessages.h"
#include "UI/Windows/UIService.h"

namespace vettle {

static const SharedGameConfig& ConfigNow() { return Services().backend.Player().Config(); }

TowerService::TowerService(EventService& events)
    : _doors(std::make_shared<TransitionBackgroundController>(ViewKey::Of<TowerTransitionBackgroundView>())),
      _sceneLoaded(events.On<EventType::OnSceneLoaded>().Listen<&TowerService::OnSceneLoaded>(*this)) {}
TowerService::~TowerService() = default;

// The visit to a tower ends when any other scene loads.
void TowerService::OnSceneLoaded(const EventType::OnSceneLoaded& loaded) {
    if (loaded.sceneName == SceneName::Battle) return;
    _selected.reset();
    _challenged.reset();
    _doors->Dispose();
}

std::optional<TowerSelection> TowerService::TryGetCurrentSelection() const {
    if (!_selected) return std::nullopt;
    return TowerSelection{_selected->towerId.String(), _selected->roomIndex};
}

std::optional<int> TowerService::TryGetChallengeRoomNumber() const {
    if (!_challenged) return std::nullopt;
    return GetTowerRoomNumber(ConfigNow(), _challenged->towerId, _challenged->roomIndex);
}

TowerRoomType TowerService::GetChallengedRoomType() const {
    const ITowerRoomConfig* const room =
        _challenged ? FindTowerRoom(ConfigNow(), _challenged->towerId, _challenged->roomIndex) : nullptr;
    return room ? room->type : TowerRoomType::General;
}

void TowerService::Select(const TowerId& tower, int roomIndex) {
    EndChallenge();
    const bool isSame = _selected && _selected->towerId == tower && _selected->roomIndex == roomIndex;
    if (!isSame) _selected = TowerRoomChoice{tower, roomIndex};
}

// The menu selects the next room, while the result window still shows the number of the completed one.
void TowerService::ApplyRoomCompletion(const TowerRoomCompletedMessage& completed) {
    Select(completed.towerId, GetCurrentTowerRoom(Services().backend.Player(), completed.towerId));
    _challenged = TowerRoomChoice{completed.towerId, completed.roomIndex};
}

// Levels

Task<std::optional<LevelContainer>> TowerService::LoadLevelAsync(TowerRoomChoice choice) const {
    const auto environment = co_await Services().assetLoader.LoadAsync<TowerEnvironmentStaticData>(
        TypeName<TowerEnvironmentStaticData>() + "/" + choice.towerId.String());
    if (!environment) co_return std::nullopt;
    const ITowerRoomConfig* const room = FindTowerRoom(ConfigNow(), choice.towerId, choice.roomIndex);
    const bool isBoss = room && room->type == TowerRoomType::Boss;
    LevelContainer level;
    level.levelEnvironment =
        GetTowerRoomTemplate(choice.towerId, isBoss ? TowerRoomType::Boss : TowerRoomType::General);
    const AudioContainer& special = isBoss ? environment->musicBoss : environment->musicMenu;
    level.music = (isBoss || !room) && !special.name.IsEmpty() ? special : environment->music;
    level.waves = Empty;
    if (!room) co_return level;
    level.power = room->power;
    for (const Owned<TowerWave>& wave : room->waves) {
        LevelWaveStaticData entities;
        if (wave)
            for (const Owned<TowerEnemy>& enemy : wave->enemies)
                if (auto entry = enemy ? co_await LoadTowerEnemyAsync(&*enemy) : std::nullopt)
                    entities.entities.Add(*entry);
        if (!entities.entities.IsEmpty()) level.waves.Add(std::move(entities));
    }
    co_return level;
}

Task<std::optional<LevelContainer>> TowerService::LoadCurrentLevelAsync() const {
    if (_challenged) return LoadLevelAsync(*_challenged);
    if (_selected) return LoadLevelAsync(*_selected);
    const TowerId first("General");
    return LoadLevelAsync({first, GetCurrentTowerRoom(Services().backend.Player(), first)});
}

// The doors

Task<> TowerService::PrepareDoorsAsync() const { return _doors->PreloadAsync(); }

void TowerService::CloseDoors(TransitionBackgroundVisualType visual) const {
    const bool isBoss =
        visual == TransitionBackgroundVisualType::Battle && GetChallengedRoomType() == TowerRoomType::Boss;
    Services().audio.PlaySound(GameSound::Transition);
    _doors->Show(TryGetChallengeRoomNumber().value_or(1), visual,
                 isBoss ? TransitionBackgroundIconType::Boss : TransitionBackgroundIconType::Default);
}

void TowerService::OpenDoors() const {
    Services().audio.PlaySound(GameSound::Transition);
    _doors->Hide();
}

void TowerService::ReturnToMenu(TransitionBackgroundVisualType visual) {
    _returning.Start([&] { return ReturnToMenuAsync(visual); });
}

Task<> TowerService::ReturnToMenuAsync(TransitionBackgroundVisualType visual) {
    UIService& ui = Services().ui;
    CloseDoors(visual);
    EndChallenge();
    co_await Delay(TowerTransitionBackgroundView::closingLength, Clock::Real).With(ui.WindowsLifetimeToken());
    for (const UIId id : {UIId::TowerSelectionRobotWindow, UIId::TowerBattleHudWindow, UIId::TowerVictoryWindow,
                          UIId::TowerDefeatWindow})
        if (WindowBase* const window = ui.GetOpenedWindow(id);
            window && window->GetState() != UIStateType::UIStateClosing)
            window->Close();
    if (const auto fought = battle.lock()) fought->CleanupSession();
    const auto menu = co_await ui.OpenWindowWithLoadingScreenAsync<TowerMenuWindow>();
    if (!menu) {
        LogError("Failed to open TowerMenuWindow. Redirecting to workshop");
        co_return Services().states.Enter<LoadLevelState>(SceneName::Workshop);
    }
    if (const auto next = battle.lock()) Services().events.Raise(EventType::OnInitializeHUD{next, false});
    OpenDoors();
}

} // namespace vettle
