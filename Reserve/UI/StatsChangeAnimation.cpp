#include "Reserve/UI/StatsChangeAnimation.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/Sound/AudioService.h"
#include "UI/Controls/Translate.h"

namespace vettle {

struct ShownAttribute {
    int CharacteristicsData::* value;
    const char* title;
};
constexpr std::array kAttributes{
    ShownAttribute{&CharacteristicsData::health, "common_core_stats_title_health"},
    ShownAttribute{&CharacteristicsData::critRate, "common_core_stats_title_critical_rate"},
    ShownAttribute{&CharacteristicsData::defense, "common_core_stats_title_armor"},
    ShownAttribute{&CharacteristicsData::initiative, "common_core_stats_title_initiative"},
    ShownAttribute{&CharacteristicsData::attack, "common_core_stats_title_bonus_damage"},
};

StatsChange::StatsChange(const CharacteristicsData& before, const CharacteristicsData& after) {
    for (const auto& [value, title] : kAttributes)
        if (const int change = after.*value - before.*value) attributesChanged.emplace_back(title, change);
}

StatsChangeType StatsChange::Type() const {
    const auto hasRisen = [](const auto& attribute) { return attribute.second > 0; };
    if (attributesChanged.empty()) return StatsChangeType::Unchanged;
    if (std::ranges::all_of(attributesChanged, hasRisen)) return StatsChangeType::Increased;
    return std::ranges::none_of(attributesChanged, hasRisen) ? StatsChangeType::Decreased : StatsChangeType::Mixed;
}

void AttributeChangeElement::Setup(const std::string& title, int change) {
    _attributeText->text = title;
    _valueText->text = (change > 0 ? "+" : "") + std::to_string(change);
    _valueText->color = change > 0 ? _increaseColor : _decreaseColor;
}

void StatsChangeAnimation::OnCreated() {
    for (AttributeChangeElement* element : _attributeElements) element->group.alpha = 0;
}

void StatsChangeAnimation::OnDisabled() {
    _arrowsUp->Stop();
    _arrowsDown->Stop();
    for (const LatestTween& sequence : _sequences) sequence.Complete();
}

void StatsChangeAnimation::Play(const CharacteristicsData& before, const CharacteristicsData& after, bool withSound) {
    const StatsChange change(before, after);
    OnDisabled();
    const StatsChangeType type = change.Type();
    if (type == StatsChangeType::Unchanged || type == StatsChangeType::Mixed) return;
    const bool isRising = type == StatsChangeType::Increased;
    (isRising ? *_arrowsUp : *_arrowsDown).PlayAnimation({}, isRising, Seconds(_initialDelay));
    AnimateAttributes(change);
    if (withSound) Services().audio.PlaySound(GameSound::RollingStats);
}

void StatsChangeAnimation::AnimateAttributes(const StatsChange& change) {
    constexpr double kLength = GameConfig::DurationAnim + 1;
    const auto& attributes = change.attributesChanged;
    const std::size_t count = std::min<std::size_t>(attributes.size(), _attributeElements.Count());
    _sequences.resize(std::max(_sequences.size(), count));
    for (std::size_t i = 0; i < count; ++i) {
        AttributeChangeElement& element = _attributeElements[static_cast<int>(i)];
        const auto& [title, value] = attributes[i];
        element.Setup(Translate(title), value);
        const float x = element.LocalPosition().x;
        const float low = 0, high = _attributeDistance;
        element.SetLocalPosition({x, value > 0 ? low : high});
        const Duration start =
            Seconds(kLength / static_cast<double>(attributes.size() + 1) * static_cast<double>(i) + _initialDelay);
        Sequence flight;
        flight.Insert(start, MoveLocalTo(element, {x, value > 0 ? high : low}, Seconds(kLength)).With(Ease::Linear));
        flight.Insert(start, FadeTo(element, 1, Seconds(kLength / 2)));
        flight.Insert(start + Seconds(kLength / 2), FadeTo(element, 0, Seconds(kLength)));
        _sequences[i].Start(flight);
    }
}

} // namespace vettle
