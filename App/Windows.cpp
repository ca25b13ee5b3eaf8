#include "App/Windows.h"

#include "Features/Battle/SagaBattleHudWindow.h"
#include "Features/Battle/SagaSelectionRobotWindow.h"
#include "Features/Battle/UnitsInfoWindow.h"
#include "Features/Hub/HubWindow.h"
#include "Features/IdleIncome/IdleIncomeWindow.h"
#include "Features/League/TournamentBattleHudWindow.h"
#include "Features/League/TournamentHUD.h"
#include "Features/League/TournamentSelectionRobotWindow.h"
#include "Features/LiveEvents/BossFight/BossFightWindow.h"
#include "Features/Map/MainMapHUD.h"
#include "Features/ProcessingPlant/ProcessingPlantWindow.h"
#include "Features/Robots/RobotWindow.h"
#include "Features/Robots/RosterWindow.h"
#include "Features/Robots/SquadWindow.h"
#include "Features/SeasonPass/SeasonPassWindow.h"
#include "Features/Settings/SettingsWindow.h"
#include "Features/Tower/TowerMenuWindow.h"
#include "Features/TrophyRoad/TrophyRoadWindow.h"
#include "Features/Workshop/PlayerWindow.h"
#include "Platform/Engine/UI/NodeTemplate.h"

namespace vettle {

void AddWindows(Catalogue& catalogue) {
    AddTemplates<BossFightWindow, HubWindow, IdleIncomeWindow, MainMapHUD, PlayerWindow, ProcessingPlantWindow,
                 RobotWindow, RosterWindow, SagaBattleHudWindow, SagaSelectionRobotWindow, SeasonPassWindow,
                 SettingsWindow, SquadWindow, TournamentBattleHudWindow, TournamentDefenceSelectionRobotWindow,
                 TournamentHUD, TournamentSelectionRobotWindow, TowerMenuWindow, TrophyRoadWindow, UnitsInfoWindow>(
        catalogue);
}

} // namespace vettle
