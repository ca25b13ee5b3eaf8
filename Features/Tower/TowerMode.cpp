#include "Features/Tower/TowerMode.h"

#include "Features/Battle/BattleResultWindow.h"
#include "Features/Hub/FeatureUnlockProgress.h"
#include "Features/Tower/TowerMenuWindow.h"
#include "Features/Tower/TowerService.h"
#include "Gameplay/BattleViews/TowerRooms.h"
#include "Gameplay/Battles/TowerBattle.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/GameServices.h"
#include "Services/Session/BackendClient.h"
#include "Services/Towers/Towers.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/PopUps/ErrorPopUp.h"
#include "UI/Windows/TransitionBackground.h"

namespace vettle {

WindowPayload TowerMode::Screen() {
    WindowPayload payload{.uiId = UIId::TowerMenuWindow};
    if (const auto& room = Towers().Selected()) {
        const int opening = GetTowerAvailability(Services().backend.Player(), room->towerId).unlockTrophyRoadLevel;
        payload.parameter =
            TowerMenuWindowParameters{room->towerId, room->roomIndex, 0, IsFeatureVisitPending(opening)};
    }
    return payload;
}

Task<std::optional<LevelContainer>> TowerMode::LoadBattleLevelAsync() { return Towers().LoadCurrentLevelAsync(); }

std::shared_ptr<Battle> TowerMode::Create(BattleSurroundings surroundings, LevelContainer level,
                                          const BattleStartParams& params) {
    surroundings.towers = &Towers();
    auto battle = std::make_shared<TowerBattle>(std::move(surroundings), std::move(level), params);
    Towers().battle = battle;
    return battle;
}

bool TowerMode::SetUp(Battle&) {
    if (auto* const scene = Stage::Current().FindFirst<BattleScene>())
        Towers().rooms = scene->Attach<TowerRooms>(Towers());
    return true;
}

Task<> TowerMode::ShowResultAsync(BattleEnd end) {
    if (end.rewards.rewards.IsNull()) { // null: the room's completion was refused
        co_await ShowErrorPopup().AwaitClosed();
        co_return Leave();
    }
    const TowerService& towers = Towers();
    const bool isBoss = towers.GetChallengedRoomType() == TowerRoomType::Boss;
    const BattlePlace room{std::to_string(towers.TryGetChallengeRoomNumber().value_or(1)),
                           isBoss ? "skull bad" : "office-building steel",
                           GetTowerLook(Services().backend.Player().Config(), towers.Selected()->towerId)};
    WindowPayload payload{.parameter = BattleResultParameters{end.progress, std::move(end.rewards.rewards), room}};
    payload.uiId = end.isVictory ? UIId::TowerVictoryWindow : UIId::TowerDefeatWindow;
    co_await Services().ui.OpenWindowWithLoadingScreenAsync<BattleResultWindow>(std::move(payload));
}

void TowerMode::Leave() { Towers().ReturnToMenu(TransitionBackgroundVisualType::Result); }

} // namespace vettle
