// Tooltips that explain robots and what they are built from.
#pragma once

#include "Platform/Engine/UI/LayoutGroup.h"
#include "UI/Items/AbilityInfo.h"
#include "UI/Tooltips/UITooltip.h"

namespace vettle {

class ModuleContainer;
class RobotContainer;

struct AbilityPayload : TooltipPayload {
    std::shared_ptr<const AbilityContainer> abilityContainer = {};
    bool showNextRankValues = false;
};

class UIAbilityTooltip : public UITooltip<AbilityPayload> {
    void Initialize() override;

    Part<UIAbilityInfoComponent> _abilityInfo{this, "abilityInfo"};
    Template<UIAbilityEffectEntryComponent> _effect{this, "effect"};
};

struct PowerSynergyPayload : TooltipPayload {
    float modulePower = 0; // without the artifacts
    float artifactPower = 0;
    float teamElementBonusPower = 0;
    const char* modulePowerKey = "feature_tooltip_power_modules";
};

// What a module brings to the robot that wears it, or would wear it.
struct ModulePowerSynergyTooltipPayload : PowerSynergyPayload {
    ModulePowerSynergyTooltipPayload(TooltipPayload text, std::shared_ptr<const ModuleContainer> module,
                                     const RobotContainer& robot);
};
struct RobotPowerSynergyTooltipPayload : PowerSynergyPayload {
    RobotPowerSynergyTooltipPayload(TooltipPayload text, const RobotContainer& robot);
};

// Where a robot's power comes from. What gives none is not named.
class UIPowerSynergyTooltip : public UITooltip<PowerSynergyPayload> {
    void Initialize() override;
    void ShowPower(Label& caption, const char* key, float power) const;

    Part<Label> _basePowerCaption{this, "basePowerCaption"};
    Part<Label> _artifactPowerCaption{this, "artifactPowerCaption"};
    Part<Label> _synergyPowerCaption{this, "synergyPowerCaption"};
};

struct RobotElementsPayload : TooltipPayload {
    std::string elementBonusTitle = {};
    int elementCount = 0; // modules of that element in the robot
};

// A row of marks, of which the first ones are lit.
class MarkRow : public View {
public:
    MarkRow();
    void Show(int lit, int count, const std::vector<int>& milestones = {}); // counted from 1, worth more

private:
    Template<Image> _mark{this, "mark"};
};

// What a robot gains from modules of one element.
class RobotElementsTooltip : public UITooltip<RobotElementsPayload> {
    void Initialize() override;

    Part<Label> _elementTitle{this, "elementTitle"};
    Part<Label> _lvl1BonusText{this, "lvl1BonusText"};
    Part<MarkRow> _lvl1BonusMarks{this, "lvl1BonusMarks"};
    Part<Label> _lvl2BonusText{this, "lvl2BonusText"};
    Part<MarkRow> _lvl2BonusMarks{this, "lvl2BonusMarks"};
};

struct ArtifactSetBonusLevel {
    int requiredCount = 0;
    std::string description;
};
struct ArtifactSetBonusPayload : TooltipPayload {
    int equippedCount = 0;
    std::vector<ArtifactSetBonusLevel> levels = {};
};

class ArtifactSetBonusLevelView : public View {
public:
    void Show(int level, const ArtifactSetBonusLevel& bonus, int equippedCount);

private:
    Part<Label> _levelText{this, "levelText"};
    Part<MarkRow> _cells{this, "cells"};
    Part<Label> _descriptionText{this, "descriptionText"};
};

class ArtifactSetBonusTooltip : public UITooltip<ArtifactSetBonusPayload> {
    void Initialize() override;

    Template<ArtifactSetBonusLevelView> _level{this, "level"};
};

struct ActivationHintPayload : TooltipPayload {
    bool isActivated = false;
};

class ArtifactActivationHint : public UITooltip<ActivationHintPayload> {
    void Initialize() override { _activatedHolder->SetActive(payload.isActivated); }

    Part<Image> _activatedHolder{this, "activatedHolder"};
};

struct DescriptionHighlightPayload : TooltipPayload {
    std::string descriptionHighlight = {}; // a second, brighter sentence
};

class UITooltipDescriptionHighlight : public UITooltip<DescriptionHighlightPayload> {
    void Initialize() override { _descriptionHighlight->text = payload.descriptionHighlight; }

    Part<Label> _descriptionHighlight{this, "descriptionHighlight"};
};

} // namespace vettle
