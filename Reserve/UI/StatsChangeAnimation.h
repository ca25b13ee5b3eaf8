#pragma once

#include "Reserve/UI/UpgradeAnimations.h"
#include "SharedCode/Robots/CharacteristicsData.h"

namespace vettle {

VETTLE_ENUM(StatsChangeType, Unchanged = 0, Increased, Decreased, Mixed);

struct StatsChange {
    std::vector<std::pair<const char*, int>> attributesChanged; // the key of its title, and the change

    StatsChange(const CharacteristicsData& before, const CharacteristicsData& after);
    StatsChangeType Type() const;
};

class AttributeChangeElement : public View {
public:
    void Setup(const std::string& title, int change);

private:
    Setting<Color> _increaseColor{this, "increaseColor", {0.37f, 0.82f, 0.6f, 1}};
    Setting<Color> _decreaseColor{this, "decreaseColor", {0.94f, 0.39f, 0.38f, 1}};
    Part<Label> _attributeText{this, "attributeText"};
    Part<Label> _valueText{this, "valueText"};
};

// Shows beside a robot that all changed values have risen, or that all have fallen. Shows nothing if they are mixed.
class StatsChangeAnimation : public View {
public:
    void Play(const CharacteristicsData& before, const CharacteristicsData& after, bool withSound);

private:
    void OnCreated() override;
    void OnDisabled() override;
    void AnimateAttributes(const StatsChange& change);

    std::vector<LatestTween> _sequences;
    Setting<float> _initialDelay{this, "initialDelay", 1}; // in seconds
    Setting<float> _attributeDistance{this, "attributeDistance", 160};
    Part<ArrowsUpgradeAnimation> _arrowsUp{this, "arrowsUp"};
    Part<ArrowsUpgradeAnimation> _arrowsDown{this, "arrowsDown"};
    PartList<AttributeChangeElement> _attributeElements{this, "attributeElements", 5};
};

} // namespace vettle
