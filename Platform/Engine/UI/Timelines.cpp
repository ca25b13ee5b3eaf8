#include "Platform/Engine/UI/Timelines.h"

#include "Platform/Engine/Core/AnimationLibrary.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/ParticleEffect.h"

namespace vettle {
namespace {

// The distance that timelines have moved a node from its home position. If other code moves the node, its new position
// becomes the home position.
class Displacement : public Attachment {
public:
    explicit Displacement(Node& node) : Attachment(node), _home(node.anchoredPosition) {}

    static Displacement& Of(Node& node) {
        auto* const found = node.Find<Displacement>();
        return found ? *found : node.Attach<Displacement>();
    }
    float Get(float Vector3::* axis) {
        UpdateHomePosition();
        return _displacement.*axis;
    }
    void Set(float Vector3::* axis, float value) {
        UpdateHomePosition();
        _displacement.*axis = value;
        Owner().anchoredPosition = _home + _displacement;
    }

private:
    void UpdateHomePosition() {
        if (Owner().anchoredPosition == _home + _displacement) return;
        _home = Owner().anchoredPosition;
        _displacement = {};
    }

    Vector3 _home;
    Vector3 _displacement;
};

using Get = float (*)(Node& part);
using Set = void (*)(Node& part, float value);

template <float Vector3::* axis> float GetDisplacement(Node& part) { return Displacement::Of(part).Get(axis); }
template <float Vector3::* axis> void SetDisplacement(Node& part, float value) {
    Displacement::Of(part).Set(axis, value);
}

template <auto field, auto axis> float GetAxis(Node& part) { return (part.*field).Get().*axis; }
template <auto field, auto axis> void SetAxis(Node& part, float value) {
    auto all = (part.*field).Get();
    all.*axis = value;
    part.*field = all;
}

struct NumberProperty {
    std::string_view name;
    Get get;
    Set set;
};

constexpr std::array kNumbers{
    NumberProperty{"alpha", [](Node& part) { return part.group.alpha.Get(); },
                   [](Node& part, float value) { part.group.alpha = value; }},
    NumberProperty{"scale", GetAxis<&Node::scale, &Vector3::x>,
                   [](Node& part, float value) { part.scale = Vector3(value, value, 1); }},
    NumberProperty{"scaleX", GetAxis<&Node::scale, &Vector3::x>, SetAxis<&Node::scale, &Vector3::x>},
    NumberProperty{"scaleY", GetAxis<&Node::scale, &Vector3::y>, SetAxis<&Node::scale, &Vector3::y>},
    NumberProperty{"rotation", [](Node& part) { return part.rotation.Get(); },
                   [](Node& part, float value) { part.rotation = value; }},
    // Like `rotation`, but in steps too small to notice, so that a slow swing is not painted in each frame
    NumberProperty{"swing", [](Node& part) { return part.rotation.Get(); },
                   [](Node& part, float value) { part.rotation = std::round(value * 16) / 16; }},
    NumberProperty{"x", GetDisplacement<&Vector3::x>, SetDisplacement<&Vector3::x>},
    NumberProperty{"y", GetDisplacement<&Vector3::y>, SetDisplacement<&Vector3::y>},
    NumberProperty{"width", GetAxis<&Node::sizeDelta, &Vector2::x>, SetAxis<&Node::sizeDelta, &Vector2::x>},
    NumberProperty{"height", GetAxis<&Node::sizeDelta, &Vector2::y>, SetAxis<&Node::sizeDelta, &Vector2::y>},
    NumberProperty{"fill",
                   [](Node& part) {
                       const auto* const image = part.Find<Image>();
                       return image ? image->fillAmount.Get() : 0;
                   },
                   [](Node& part, float value) {
                       if (auto* const image = part.Find<Image>()) image->fillAmount = value;
                   }},
};

Watched<Color>* ColorOf(Node& part) {
    if (auto* const image = part.Find<Image>()) return &image->color;
    if (auto* const label = part.Find<Label>()) return &label->color;
    if (auto* const effect = part.Find<ParticleEffect>()) return &effect->color;
    return nullptr;
}

Motion AnimateNumber(Node& part, const NumberProperty& property, const TimelineRow& row) {
    const auto set = [&part, set = property.set](float value) { set(part, value); };
    if (row.numbers.size() > 1) return ChangeFrom(row.numbers[0], row.numbers[1], row.length, set);
    return ChangeTo([&part, get = property.get] { return get(part); }, row.numbers.at(0), row.length, set);
}

Motion AnimateColor(Watched<Color>& color, const TimelineRow& row) {
    const auto named = [](const std::string& name) { return Stage::Current().look.GetColor(name); };
    const auto set = [&color](Color now) { color = now; };
    if (row.names.size() > 1) return ChangeFrom(named(row.names[0]), named(row.names[1]), row.length, set);
    return ChangeTo([&color] { return color.Get(); }, named(row.names.at(0)), row.length, set);
}

Motion CallAtOnce(std::function<void()> call) {
    return {{}, [call = std::move(call)](double share) {
                if (share == 1) call();
            }};
}

std::optional<Motion> MotionOfRow(Node& part, const TimelineRow& row) {
    const auto number = std::ranges::find(kNumbers, row.property, &NumberProperty::name);
    if (number != kNumbers.end() && !row.numbers.empty()) return AnimateNumber(part, *number, row);
    if (row.property == "active" && !row.numbers.empty())
        return CallAtOnce([&part, isActive = row.numbers.back() != 0] { part.SetActive(isActive); });
    if (Watched<Color>* const color = ColorOf(part); color && row.property == "color" && !row.names.empty())
        return AnimateColor(*color, row);
    if (auto* const image = part.Find<Image>(); image && row.property == "sprite" && !row.names.empty())
        return CallAtOnce([image, sprite = row.names.back()] { image->sprite = sprite; });
    if (auto* const effect = part.Find<ParticleEffect>(); effect && row.property == "plays")
        return CallAtOnce([effect] { effect->Play(); });
    return std::nullopt;
}

// Returns the nearest one, since a part of a part may have the same name. Null if there is none.
Node* FindPart(Node& view, const std::string& path) {
    if (path.empty()) return &view;
    const std::vector<Node*> found = view.FindNodes(path);
    const auto depth = [](const Node* node) { return std::ranges::count(node->Path(), '/'); };
    const auto nearest = std::ranges::min_element(found, {}, depth);
    return nearest == found.end() ? nullptr : *nearest;
}

} // namespace

std::vector<std::string> TimelineProperties() {
    std::vector<std::string> names{"active", "color", "sprite", "plays"};
    for (const NumberProperty& property : kNumbers) names.emplace_back(property.name);
    return names;
}

Motion MotionOf(Node& view, const Timeline& rows) {
    Sequence all;
    for (const TimelineRow& row : rows) {
        Node* const part = FindPart(view, row.part);
        std::optional<Motion> motion = part ? MotionOfRow(*part, row) : std::nullopt;
        if (motion)
            all.Insert(row.start, std::move(*motion).With(row.ease).Of(TargetOf(*part)));
        else
            LogWarning(view.Path() + " has no " + row.part + " whose " + row.property + " a timeline could change");
    }
    return Motion(all).Of(TargetOf(view));
}

Motion MotionOf(Node& view, const std::string& timeline) {
    return MotionOf(view, *AnimationLibrary::Current().FindTimeline(timeline));
}

} // namespace vettle
