#pragma once

#include "Platform/Engine/UI/Image.h"
#include "Services/Robots/RobotContainer.h"
#include "UI/Controls/CountingText.h"

namespace vettle {

// A value that a rank changes, before and after.
class RankUpStatLine : public View {
public:
    void Show(int before, int after); // hides the line if the values are equal
    void CountUp(Duration length);    // counts to `after` and shows the difference
    void SetIcon(const SpriteId& icon) { _icon->sprite = icon.String(); }

private:
    int _before = 0, _after = 0;
    Setting<bool> _tellsGain{this, "tellsGain", false}; // shows the difference instead of the value after
    Part<Image> _icon{this, "icon"};
    Part<Label> _caption{this, "caption"};
    Part<TextValueTweener> _value{this, "value"};
    Part<Image> _arrow{this, "arrow"};
    Part<Label> _nextValue{this, "nextValue"};
};

// Shows how a rank changes the robot's power, and the module's energy and level limit.
class ModuleRankUpStatsHandler : public View {
public:
    void DisplayNextRankStats(const RobotContainer& robot, const ModuleContainer& module);
    // for a rank that the module has just reached
    void DisplayRankUpStats(const RobotContainer& robot, const ModuleContainer& module);
    void CountUp(Duration length);

private:
    void Display(const RobotContainer& robot, const ModuleContainer& module, int from, int to);

    Part<RankUpStatLine> _power{this, "power"};
    Part<RankUpStatLine> _energy{this, "energy"};
    Part<RankUpStatLine> _levelLimit{this, "levelLimit"};
};

} // namespace vettle
