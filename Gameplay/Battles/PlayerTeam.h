#pragma once

#include "Gameplay/Battles/BattleTeam.h"

namespace vettle {

namespace EventType {
struct OnSelectUnit;
}

// The player's side. Before the fight it follows the choice of robots. In the player's turns it uses the chosen
// ability.
class PlayerTeam : public BattleTeam {
public:
    explicit PlayerTeam(Battle& battle);

    std::array<UnitPtr, MaxUnits> slots; // the formation while the player chooses robots; null: empty

    // Input of the player
    void OnUserSkillSelected(const AbilityPtr& selected);
    bool OnRobotClick(const UnitPtr& unit); // true if this has started the use of the ability
    void ResetAbilitySelection();
    void ResetElementsWeakness();

    void UpdateRobotPositions(); // call it after a change of the order
    const Units& GetDefeatedRobots() const { return _defeatedRobots; }

    void ApplyElementBonus() const; // uses the robots of this fight, which may differ from the saved squad
    int GetTeamPower() const override;
    bool IsDefeated() const override;
    void OnSpawnRobots() override;
    void RefreshUnits() override;
    void RemoveDestroyed(const UnitPtr& unit) override;
    void Turn(const UnitPtr& robot, bool isAutoMove) override;
    void SkipTurn() override;
    void Reset() override;

private:
    void OnSelectUnit(const EventType::OnSelectUnit& selection);
    std::shared_ptr<RobotContainer> FindRobot(const Text& id) const;
    void SpawnUnit(const EventType::OnSelectUnit& selection);
    void RemoveSelected(const Text& id, bool keepPositions);
    void ResetSlot(const Text& id);
    void ResetRobotsStates();
    void RemoveDefeated(const UnitPtr& unit);

    Units _defeatedRobots; // of this fight, each once
    Subscription _selection;
};

} // namespace vettle
