#include "App/Windows.h"

#include "Features/Battle/SagaBattleHudWindow.h"
#include "Features/Battle/SagaSelectionRobotWindow.h"
#include "Features/Battle/UnitsInfoWindow.h"
#include "Features/Hub/HubWindow.h"
#include "Features/LiveEvents/BossFight/BossFightWindow.h"
#include "Features/League/TournamentBattleHudWindow.h"
#include "Features/League/TournamentHUD.h"
#include "Features/League/TournamentSelectionRobotWindow.h"
#include "Features/IdleIncome/IdleIncomeWindow.h"
#include "Features/Map/MainMapHUD.h"
#include "Features/Robots/RobotWindow.h"
#include "Features/Robots/RosterWindow.h"
#include "Features/Robots/SquadWindow.h"
#include "Features/Tower/TowerMenuWindow.h"
#include "Features/TrophyRoad/TrophyRoadWindow.h"
#include "Features/Settings/SettingsWindow.h"
#include "Features/Workshop/PlayerWindow.h"
#include "Platform/Engine/UI/NodeTemplate.h"

namespace vettle {

// A window's id bears the name of its class.
template <class... Windows> static void AddAll(Catalogue& catalogue) {
    (AddTemplate<Windows>(catalogue, std::string(NodeKind::Of<Windows>().name)), ...);
}

void AddWindows(Catalogue& catalogue) {
    AddAll<BossFightWindow>(catalogue);
    AddAll<HubWindow, SagaSelectionRobotWindow, SagaBattleHudWindow, UnitsInfoWindow>(catalogue);
    AddAll<TowerMenuWindow>(catalogue);
    AddAll<TournamentHUD, TournamentBattleHudWindow, TournamentSelectionRobotWindow,
           TournamentDefenceSelectionRobotWindow>(catalogue);
    AddAll<MainMapHUD, PlayerWindow, RobotWindow, RosterWindow, SettingsWindow, SquadWindow>(catalogue);
    AddAll<MainMapHUD, PlayerWindow, RobotWindow, RosterWindow, SettingsWindow, SquadWindow, TrophyRoadWindow>(catalogue);
    AddAll<MainMapHUD, PlayerWindow, RobotWindow, RosterWindow, SettingsWindow, SquadWindow, TrophyRoadWindow, IdleIncomeWindow>(catalogue);
}

} // namespace vettle
