#include "Features/Battle/UITurnsSequenceComponent.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/Robots/RobotContainer.h"
#include "SharedCode/Config/GameConfig.h"

namespace vettle {

constexpr Duration kSlideLength = Seconds(GameConfig::DurationAnim);

void UITurnsSequenceComponent::OnCreated() {
    _initialY = anchoredPosition->y;
    anchoredPosition = *anchoredPosition + Vector3(0, _hiddenY);
}

void UITurnsSequenceComponent::Show() {
    _slide.Start(MoveAxis(*this, anchoredPosition, &Vector3::y, _initialY, kSlideLength));
}

void UITurnsSequenceComponent::Hide() {
    _slide.Start(MoveAxis(*this, anchoredPosition, &Vector3::y, _initialY + _hiddenY, kSlideLength));
}

UITurnsSequenceComponent::Entry UITurnsSequenceComponent::CreateEntry(const TurnSequenceUnit& unit) const {
    UITurnsSequenceElement& element = _sequenceElement.Instantiate(*_elements);
    element.Initialize(*unit.robot, unit.team);
    element.SetStunned(unit.isStunned);
    return {unit, &element};
}

void UITurnsSequenceComponent::SetupSequence(const std::vector<TurnSequenceUnit>& units) {
    Clear();
    for (const TurnSequenceUnit& unit : units) _sequenceUnits.push_back(CreateEntry(unit));
}

// Robots that are already in the bar keep their places for this round, as in the battle. New ones are sorted in by
// initiative.
void UITurnsSequenceComponent::UpdateUnits(const std::vector<TurnSequenceUnit>& units, Team team) {
    const auto holds = [](const auto& list, const Text& id) { return HasItem(list, id, &TurnSequenceUnit::id); };
    const auto place = [](const Entry& entry) {
        return std::pair(-entry.robot->GetCharacteristics().initiative, entry.team);
    };
    for (const TurnSequenceUnit& unit : units) {
        if (holds(_sequenceUnits, unit.id)) continue;
        const Entry entry = CreateEntry(unit);
        entry.element->Appear();
        _sequenceUnits.insert(
            std::ranges::find_if(_sequenceUnits, [&](const Entry& other) { return place(other) > place(entry); }),
            entry);
    }
    for (int i = 0; i < std::ssize(_sequenceUnits); ++i) _sequenceUnits[i].element->SetSiblingIndex(i);
    const auto isGone = [&](const Entry& entry) { return entry.team == team && !holds(units, entry.id); };
    for (const Entry& entry : _sequenceUnits)
        if (isGone(entry)) entry.element->Leave();
    std::erase_if(_sequenceUnits, isGone);
}

void UITurnsSequenceComponent::ActivateRobot(const Text& id) {
    for (const Entry& entry : _sequenceUnits) entry.element->Activate(entry.id == id);
}

void UITurnsSequenceComponent::SetStunned(const Text& id, bool isStunned) {
    const auto entry = std::ranges::find(_sequenceUnits, id, &Entry::id);
    if (entry != _sequenceUnits.end()) entry->element->SetStunned(isStunned);
}

void UITurnsSequenceComponent::Clear() {
    // includes elements that are still disappearing
    for (Node* element : _elements->Children()) element->DestroyAtOnce();
    _sequenceUnits.clear();
}

std::vector<std::shared_ptr<RobotContainer>> UITurnsSequenceComponent::GetActiveUnits() const {
    std::vector<std::shared_ptr<RobotContainer>> robots;
    for (const Entry& entry : _sequenceUnits) robots.push_back(entry.robot);
    return robots;
}

} // namespace vettle
