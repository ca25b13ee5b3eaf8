// Tooltips about robots and their parts.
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
    float modulePower = 0; // without artifacts
    float artifactPower = 0;
    float teamElementBonusPower = 0;
    const char* modulePowerKey = "feature_tooltip_power_modules";
};

// The power that a module gives, or would give, to the robot.
struct ModulePowerSynergyTooltipPayload : PowerSynergyPayload {
    ModulePowerSynergyTooltipPayload(TooltipPayload text, std::shared_ptr<const ModuleContainer> module,
                                     const RobotContainer& robot);
};
struct RobotPowerSynergyTooltipPayload : PowerSynergyPayload {
    RobotPowerSynergyTooltipPayload(TooltipPayload text, const RobotContainer& robot);
};

// The sources of a robot's power. Sources that give none are hidden.
class UIPowerSynergyTooltip : public UITooltip<PowerSynergyPayload> {
    void Initialize() override;
    void ShowPower(Label& caption, const char* key, float power) const;

    Part<Label> _basePowerCaption{this, "basePowerCaption"};
    Part<Label> _artifactPowerCaption{this, "artifactPowerCaption"};
    Part<Label> _synergyPowerCaption{this, "synergyPowerCaption"};
};

struct RobotElementsPayload : TooltipPayload {
    std::string elementBonusTitle = {};
    int elementCount = 0; // number of modules of that element in the robot
};

// A row of marks. The first `lit` marks are bright.
class MarkRow : public View {
public:
    MarkRow();
    // `milestones` are the larger marks, counted from 1
    void Show(int lit, int count, const std::vector<int>& milestones = {});

private:
    Template<Image> _mark{this, "mark"};
};

// The bonus that a robot gets for modules of one element.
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
    std::string descriptionHighlight = {}; // a second sentence in a brighter colour
};

class UITooltipDescriptionHighlight : public UITooltip<DescriptionHighlightPayload> {
    void Initialize() override { _descriptionHighlight->text = payload.descriptionHighlight; }

    Part<Label> _descriptionHighlight{this, "descriptionHighlight"};
};

} // namespace vettle
