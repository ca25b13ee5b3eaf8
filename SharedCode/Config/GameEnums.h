#pragma once

#include "Platform/Values/Enum.h"

namespace vettle {

VETTLE_NAMED_ENUM(Rarity, "GameConfig.Rarity", Common = 0, Uncommon, Rare, Epic, Legendary);
VETTLE_NAMED_ENUM(ModuleType, "GameConfig.ModuleType", None = 0, Skeleton, Torso, Head, Legs, LeftHand, RightHand);
VETTLE_NAMED_ENUM(ElementType, "GameConfig.ElementType", None = 0, Fire, Water, Earth);
VETTLE_NAMED_ENUM(CurrenciesType, "GameConfig.CurrenciesType", None = -1, Vettle, Vuvo, RealMoney = 18, Adaptatron,
                  Mechium, Didivar, XP, TreasureHuntTicket, CopperKey, SilverKey, GoldenKey, TournamentTicket = 28,
                  PrintKey, Free, Battergy, ScrapDust);
VETTLE_NAMED_ENUM(ProfileFrameType, "GameConfig.ProfileFrameType", DefaultFrame = 0, BetaPlayerFrame);
VETTLE_NAMED_ENUM(TargetType, "GameConfig.TargetType", Single = 0, AOE);
VETTLE_NAMED_ENUM(SkillType, "GameConfig.SkillType", None = 0, Attack, Heal, Buff);
VETTLE_NAMED_ENUM(SkillEffectName, "GameConfig.SkillEffectName", None = 0, Toxic, Stun, Pump, Nerfing, IncreaseCrit,
                  Targeting, HpRegen, Burning, Discharge);
VETTLE_NAMED_ENUM(TargetBaseParam, "GameConfig.TargetBaseParam", none = 0, self, target, attacker);
VETTLE_NAMED_ENUM(MapSectorType, "GameConfig.MapSectorType", None = 0, Junkyard, GarageSales, Downtown, Dungeon0,
                  Junkyard1, Junkyard2, Junkyard3, GarageSales1, GarageSales2, GarageSales3, Dungeon1, Downtown1,
                  Downtown2, Downtown3, Underwater1, Underwater2, Underwater3, Dungeon2);
VETTLE_ENUM(ElementComparisonResult, Same = 0, TargetIsWeaker, TargetIsStronger, TargetIsNoElement);
VETTLE_NAMED_ENUM(TrophyRoadRewardType, "GameConfig.TrophyRoadRewardType", None = -1, General, TournamentPremium,
                  SeasonPassPremium, ModuleClassPremium, TowerPremium, IdleIncome, BossFightPremium, ArtifactsPremium,
                  ProcessingPlantPremium);
VETTLE_NAMED_ENUM(RecipeConditionType, "GameConfig.RecipeConditionType", SameModule = 0, RarityType, RarityTypeElement);
VETTLE_NAMED_ENUM(MissionType, "GameConfig.MissionType", KillXEnemies = 0, CompleteXChapters,
                  CompleteXChaptersPerfectly, HealXTimes, HealXHealth, LaunchGameXDays, ClaimDailyReward,
                  CompleteAllDaily, CompleteXDaily, DealXDamage, KillXBosses = 11, LevelUpModuleXTimes,
                  MakeXPurchases = 14, OpenXLootboxes, SpendXVettle = 17);
VETTLE_NAMED_ENUM(ConsentFlowMode, "GameConfig.ConsentFlowMode", EnforceDeny = 0, Normal, EnforceAllow);
VETTLE_ENUM(RewardProgressionTypes, None = 0, Daily, Level);
VETTLE_ENUM(NpcUnitSize, General = 1, Large, Boss);
VETTLE_NAMED_ENUM(MapSectorsGroupType, "GameConfig.MapSectorsGroupType", None = 0, JunkyardInitial, GarageSalesInitial,
                  DowntownInitial, JunkyardMain, GarageSalesMain, DowntownMain, Underwater, MilitaryBase, SpaceShip);
VETTLE_NAMED_ENUM(RewardType, "GameConfig.RewardType", Module = 0, Currency);
VETTLE_NAMED_ENUM(RobotAttributesType, "GameConfig.RobotAttributesType", None = 0, Attack, Health, Defense, Initiative,
                  Piercing, CritRate, CritAvoidance, CritDamage, Dodge, Accuracy, Resistance, Tenacity, ToxicImmunity,
                  DischargeImmunity, BurningImmunity);
VETTLE_NAMED_ENUM(SceneName, "GameConfig.SceneName", None = 1, Initial, Workshop = 4, Map = 8, Battle = 16, Core = 65);
VETTLE_NAMED_ENUM(SkillEffectType, "GameConfig.SkillEffectType", Buff = 0, Debuff);
VETTLE_NAMED_ENUM(SortingLayerName, "GameConfig.SortingLayerName", Unit = 0, Background, Effects, UI, Tutorial);
VETTLE_NAMED_ENUM(Team, "GameConfig.Team", Player = 0, Enemy);

} // namespace vettle
