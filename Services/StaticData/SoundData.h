// The occasions on which the game plays a sound. If an occasion has several clips, a random one is played.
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
    List<Text> greatMoments; // the music is softer while one of these clips plays

    const List<AudioContainer>& operator[](GameSound sound) const; // empty: the occasion has no sound
    const AudioContainer* First(GameSound sound) const;            // null: the occasion has no sound

    static void Describe(Record<AudioStaticData>& record);
};

} // namespace vettle
