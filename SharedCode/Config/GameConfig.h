// Constants of the game that are not in the configuration. Times are in seconds.
#pragma once

namespace vettle::GameConfig {

// Rules
inline constexpr int MinPlayerLevel = 1;
inline constexpr int MaxUnitsInTeam = 3;
inline constexpr int MaxRobotsPerSquad = MaxUnitsInTeam;
inline constexpr int DefaultSquadIndex = 0;
inline constexpr int MaxModulesNumber = 5; // of a robot, without its skeleton
inline constexpr int MaxModulesForBonus = 10;
inline constexpr int ElementBonusItemsRequirement = 2;
inline constexpr int ElementKindsCount = 4;
inline constexpr int EffectLevels = 3;
inline constexpr int StarsPerRank = 5;

// Animations and delays
inline constexpr int MaxFrameRate = 60;
inline constexpr float DurationAnim = 0.25f;
inline constexpr float HoverDurationAnim = 0.5f;
inline constexpr float WindowDurationAnim = 0.25f;
inline constexpr float TooltipDurationAnim = 0.5f;
inline constexpr float LongPressDuration = 0.5f;
inline constexpr float IntervalBetween = 0.1f; // between vibrations
inline constexpr float LoadingScreenShowDuration = 0.25f;
inline constexpr float DelayHideCurtainLevel = 0.2f;
inline constexpr float StoryFadeDuration = 1.0f;
inline constexpr float PostBattleDialogueDelay = 0.5f;
inline constexpr float OpenedLootBoxItemSize = 1.4f;
inline constexpr std::string_view TutorialHighlightMaskTag = "TutorialHighlight";

// Effects in battles
inline constexpr float BattleEffectDuration = 0.2f;
inline constexpr float BattleEndEffectDuration = 0.5f;
inline constexpr float RobotChangeDuration = 0.5f;
inline constexpr float WaveChangeTransitionDuration = 2.0f;
inline constexpr int NextWaveDelayFrames = 10;
inline constexpr float ProgressbarDurationDamage = 0.5f;
inline constexpr float SkillEffectsPopUpDelay = 0.5f;
inline constexpr float DelayDestroyEffect = 5.0f;
inline constexpr float DelayUnitDestroyEffect = 1.0f;
inline constexpr float CameraAmplitudeGain = 30.0f;
inline constexpr int BasePowerIconIndex = 14;
inline constexpr int GeneralPowerIconIndex = 31;
inline constexpr int IDLength = 7; // of the units in the tutorial's battle

} // namespace vettle::GameConfig
