#pragma once

#include "Platform/Engine/UI/Image.h"
#include "Services/Robots/RobotContainer.h"
#include "UI/Controls/CountingText.h"

namespace vettle {

// One thing that a rank changes, before and after it.
class RankUpStatLine : public View {
public:
    void Show(int before, int after); // not at all when nothing changes
    void CountUp(Duration length);    // to the second one, and says how much that was
    void SetIcon(const SpriteId& icon) { _icon->sprite = icon.String(); }

private:
    int _before = 0, _after = 0;
    Setting<bool> _tellsGain{this, "tellsGain", false}; // instead of the second value
    Part<Image> _icon{this, "icon"};
    Part<Label> _caption{this, "caption"};
    Part<TextValueTweener> _value{this, "value"};
    Part<Image> _arrow{this, "arrow"};
    Part<Label> _nextValue{this, "nextValue"};
};

// What a rank does to the robot's power, and to energy and level limit of the module.
class ModuleRankUpStatsHandler : public View {
public:
    void DisplayNextRankStats(const RobotContainer& robot, const ModuleContainer& module);
    void DisplayRankUpStats(const RobotContainer& robot, const ModuleContainer& module); // after it, to be counted up
    void CountUp(Duration length);

private:
    void Display(const RobotContainer& robot, const ModuleContainer& module, int from, int to);

    Part<RankUpStatLine> _power{this, "power"};
    Part<RankUpStatLine> _energy{this, "energy"};
    Part<RankUpStatLine> _levelLimit{this, "levelLimit"};
};

} // namespace vettle
