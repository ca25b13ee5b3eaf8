#pragma once

#include "Platform/Values/Enum.h"

namespace vettle {

// A window's id is the name of its class.
VETTLE_NAMED_ENUM(UIId, "UIService.UIId", None = 0, WorkshopHUD = 1, MainMapHUD = 3, SagaSelectionRobotWindow,
                  VictoryWindow, DefeatWindow, RetreatWindow, RobotWindow = 10, MiniUpgradeWindow,
                  SagaBattleHudWindow = 13, PlayerWindow = 21, TrophyRoadWindow, ShopWindow = 25, LoaderWindow,
                  UnitsInfoWindow = 29, RosterWindow = 32, FusionWindow, UnitInfoWindow, SettingsWindow,
                  RateUsWindow = 41, TournamentHUD = 44, TournamentBattleHudWindow, TournamentSelectionRobotWindow,
                  SeasonPassWindow, SeasonPassStartedWindow, SeasonPassEndedWindow, SquadWindow,
                  TrophyRoadPremiumRewardWindow, TournamentMatchmakingWindow, TournamentDefenceSelectionRobotWindow,
                  NewModuleRewardWindow, ScrollRewardsTransparentWindow, ScrollRewardsSolidWindow, NewItemRewardWindow,
                  TournamentVictoryWindow, TournamentDefeatWindow, HubWindow, TowerMenuWindow, DayByDayWindow,
                  TowerSelectionRobotWindow, TowerBattleHudWindow, TowerVictoryWindow, TowerDefeatWindow,
                  BossFightWindow, BossFightSelectionRobotWindow, BossFightBattleHudWindow, BossFightResultWindow = 71,
                  IdleIncomeWindow, IdleIncomeMoreRewardWindow, ProcessingPlantWindow);

} // namespace vettle
