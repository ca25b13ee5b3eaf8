#pragma once

#include "Features/Battle/UITurnsSequenceElement.h"
#include "Platform/Values/Text.h"

namespace vettle {

struct TurnSequenceUnit {
    Text id; // of the unit in the battle
    std::shared_ptr<RobotContainer> robot;
    Team team{};
    bool isStunned = false;
};

// All robots of the wave, in the order of their turns.
class UITurnsSequenceComponent : public View {
public:
    void Show();
    void Hide();

    void SetupSequence(const std::vector<TurnSequenceUnit>& units);          // in the given order
    void UpdateUnits(const std::vector<TurnSequenceUnit>& units, Team team); // `units` are all that `team` has now
    void ActivateRobot(const Text& id);
    void SetStunned(const Text& id, bool isStunned);
    void Clear();

    std::vector<std::shared_ptr<RobotContainer>> GetActiveUnits() const; // of all robots in the bar

private:
    struct Entry : TurnSequenceUnit {
        UITurnsSequenceElement* element;
    };

    void OnCreated() override;
    Entry CreateEntry(const TurnSequenceUnit& unit) const;

    Part<View> _elements{this, "elements"};
    Template<UITurnsSequenceElement> _sequenceElement{this, "sequenceElement"};
    Setting<float> _hiddenY{this, "hiddenY", 160}; // offset from the visible position

    std::vector<Entry> _sequenceUnits;
    float _initialY = 0;
    LatestTween _slide;
};

} // namespace vettle
