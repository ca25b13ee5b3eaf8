// Every sound of the game by its occasion. Several clips for one are variants of it.
#pragma once

#include "Platform/Values/OrderedMap.h"
#include "Services/StaticData/StaticData.h"

namespace vettle {

VETTLE_ENUM(GameSound, ClickBack = 0, Error, ClickInfoButton, ClickInactiveButton, ClickSplitButton, ClickFuseButton,
            ClickBoostButton, ClickRepairButton, ClickActiveButton, ClickPlayButton, ClickItem, ClickTab, ClickDefault,
            ChestAppear, ChestOpen, UnitAppearanceSequence, ClickAbility, AttackMiss, UnitChangePosition, SkipTurn,
            ChargerIdle, ScreenVFX, ShowTooltip, HideTooltip, HidePopUp, ShowPopUp, Flip, Transition, Claim,
            CurrencyFly, PremiumModules, PremiumModulesAmbience, PremiumQuests, PremiumQuestsAmbience,
            PremiumTournament, PremiumTournamentAmbience, PremiumSeasonPass, PremiumSeasonPassAmbience,
            TrophyRoadLvlUpAppear, PremiumTower, PremiumArtifacts, PremiumProcessingPlant, PremiumBossFight,
            AwesomeReward, CommonReward, GachaModule, GachaOpeningRarityCommon, GachaOpeningRarityUncommon,
            GachaOpeningRarityRare, GachaOpeningRarityEpic, GachaOpeningRarityLegendary, TrophyRoadProgressBarAppear,
            TrophyRoadProgressBarLoop, RobotLevelUp, ModuleMilestone, RobotMilestone, Equip, RollingStats, FuseItem,
            PurchaseSuccessful, CurrencyPurchaseSuccessful, FreeOfferClaim, ClickShopNavigation, ClickBuyLootBox,
            ClickClaimLootBox, ClickBuy, InstallRobot, UninstallRobot, CharacteristicsUp, CharacteristicsDown, LevelUp,
            RankUp, ModuleEquipped, ModuleUnequipped, ArtifactEquipped, ArtifactUnequipped, RobotCreated, MarketSounds,
            PurchaseForInGameCurrency, FormationBroken, FormationRestored, Defeat, Victory, Retreat, PlayerLevelUp,
            TournamentVictory, TournamentDefeat, TournamentMovesOut, MenuMusics, BattleMusics, TournamentBattleMusics,
            BossFightMenuMusics, BossFightBattleMusics, MenuAmbience, BattleAmbience, TournamentMenusAmbience,
            TournamentBattleAmbience, TowerMenusAmbience, TowerBattleAmbience, FrameEffect, GachaChestsContainer,
            ScrollToCurrentRoom, ScrollDone, UiLevelUpAppear, UiLevelUpAnimation, UiIdleIncomeUnlockScreen,
            ClickEntryPointButton, ClickButton, ArtifactLevelUpgraded, ArtifactSwoosh, ArtifactLevelHighlight,
            ArtifactLevelHighlightLoop, ArtifactMainStatIncreased, ArtifactMainStatValue, ArtifactNewStatsUnlocked,
            ArtifactAdditionalStatsUpgraded, ArtifactUpgradeResult, Notice, ShopMusics, IdleIncomeMusics, SeasonMusics,
            RivalMusics);

struct AudioStaticData {
    OrderedMap<GameSound, List<AudioContainer>> sounds;
    List<Text> greatMoments; // clips to which the music steps back

    const List<AudioContainer>& operator[](GameSound sound) const; // empty if nothing is heard then
    const AudioContainer* First(GameSound sound) const;            // null in that case

    static void Describe(Record<AudioStaticData>& record);
};

} // namespace vettle
