#include "Platform/Engine/UI/RobotFigure.h"

#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Engine/UI/Brush.h"

namespace vettle {
namespace {

constexpr float kRound = 1e3f;

constexpr Box At(float x, float y, float width, float height) { return {{x, y}, {x + width, y + height}}; }

// Of each module: its middle on the field, y downwards, and where it comes to lie when the robot falls apart.
constexpr std::array kMiddles{Vector2{150, 236}, Vector2{150, 87}, Vector2{151, 368}, Vector2{34, 260},
                              Vector2{266, 260}};
constexpr std::array kFalls{Vector2{20, 90}, Vector2{-90, 60}, Vector2{0, 68}, Vector2{-60, 40}, Vector2{70, 40}};

enum class Paint { Body, Trim, Edge, Shade, Shadow, Eye };

} // namespace

struct RobotFigure::Part {
    std::optional<RobotModule> module; // none: the shadow on the ground
    Box box;                           // y downwards, as the whole figure was drawn
    float corner;
    Paint paint;
    bool isEye = false;
};

// From back to front.
struct RobotParts {
    using enum RobotModule;
    using enum Paint;
    static constexpr std::array<RobotFigure::Part, 19> all{{
        {std::nullopt, At(20, 418, 260, 36), kRound, Shadow},
        {Legs, At(78, 300, 54, 130), 18, Edge},
        {Legs, At(168, 300, 54, 130), 18, Edge},
        {Legs, At(58, 402, 92, 34), 14, Trim},
        {Legs, At(152, 402, 92, 34), 14, Trim},
        {LeftHand, At(6, 168, 56, 150), 26, Trim},
        {RightHand, At(238, 168, 56, 150), 26, Trim},
        {LeftHand, At(0, 290, 68, 62), 22, Edge},
        {RightHand, At(232, 290, 68, 62), 22, Edge},
        {Torso, At(50, 150, 200, 172), 44, Body},
        {Torso, At(50, 286, 200, 36), 20, Shade},
        {Torso, At(118, 204, 64, 64), kRound, Edge},
        {Torso, At(130, 216, 40, 40), kRound, Eye},
        {Head, At(128, 6, 12, 34), 6, Edge},
        {Head, At(118, 0, 32, 20), 10, Trim},
        {Head, At(82, 34, 136, 106), 36, Body},
        {Head, At(100, 66, 100, 42), 20, Edge},
        {Head, At(116, 76, 22, 22), kRound, Eye, true},
        {Head, At(164, 76, 22, 22), kRound, Eye, true},
    }};
};

RobotFigure::RobotFigure() {
    SetElement("fire");
    SetSize(fieldSize);
}

void RobotFigure::SetElement(std::string_view role) {
    const Look& look = Stage::Current().look;
    body = look.GetColor(role);
    trim = look.GetColor(std::string(role) + "Dark");
}

void RobotFigure::SetSkin(RobotModule module, std::string_view skin, MaterialPointer paint) {
    std::uint32_t mix = 2166136261u; // the same skin looks the same on every machine
    for (const char letter : skin) mix = (mix ^ static_cast<unsigned char>(letter)) * 16777619u;
    const auto pick = [&](float from, float to) {
        mix = mix * 1664525u + 1013904223u;
        return from + (to - from) * static_cast<float>(mix >> 28) / 15;
    };
    const Vector2 scale{pick(0.86f, 1.12f), module == RobotModule::Legs ? 1 : pick(0.94f, 1.05f)};
    _shapes[static_cast<std::size_t>(module)] =
        Shape{scale, pick(0.35f, 1.3f), pick(0.35f, 1.1f), !skin.empty(), std::move(paint)};
}

void RobotFigure::SetPose(RobotPose pose, float share) {
    _pose = pose;
    _share = share;
}

void RobotFigure::OnUpdate() {
    if (!breathes) return;
    const float time = Loop::Current().clocks.Time();
    _breath = std::round(std::sin(time * 3.14159265f) * 8) / 4; // by 4 in 2 s, in steps too small to be seen
}

// Of a module: its own zero is its middle.
Transform RobotFigure::PlaceOf(RobotModule module) const {
    const auto index = static_cast<std::size_t>(module);
    const Vector2 middle = kMiddles[index];
    Vector2 place{middle.x - fieldSize.x / 2, fieldSize.y / 2 - middle.y};
    const bool isAbove = module == RobotModule::Torso || module == RobotModule::Head;
    place.y += isAbove ? _breath : 0;
    const float height = fieldSize.y - middle.y;
    const float there = std::sin(_share * 3.14159265f); // and back
    float angle = 0;
    switch (_pose) {
    case RobotPose::Stand: break;
    case RobotPose::Strike:
        place.x += there * height * 0.3f;
        angle = module == RobotModule::Legs ? 0 : there * -8;
        break;
    case RobotPose::Hit: place.x += there * std::sin(_share * 40) * 12; break;
    case RobotPose::Raise: place.y += module == RobotModule::Legs ? 0 : there * 18; break;
    case RobotPose::Fall: // up a little, then to the ground
        place.x += kFalls[index].x * _share;
        place.y = std::lerp(place.y, kFalls[index].y - fieldSize.y / 2, _share * _share) + there * 40;
        angle = kFalls[index].x * 0.6f * _share;
    }
    return Transform::Of(place, angle, {1, 1});
}

void RobotFigure::Draw(Brush& brush) {
    const Look& look = brush.GetLook();
    const std::array colors{body.Get(),
                            trim.Get(),
                            look.GetColor("edge"),
                            Color{0, 0, 0, 0.22f},
                            Color{0, 0, 0, 0.35f},
                            look.GetColor(isEnemy ? "redEye" : "warmEye")};
    const Vector2 size = Size() * Vector2{(isEnemy ? -1 : 1) / fieldSize.x, 1 / fieldSize.y};
    const Brush::Turn whole(brush, Transform::Of(Rectangle().Centre(), 0, size));
    for (const Part& part : RobotParts::all) {
        const std::size_t index = part.module ? static_cast<std::size_t>(*part.module) : 0;
        const Shape shape = part.module ? _shapes[index].Get() : Shape();
        if (!shape.isThere) continue;
        const Vector2 middle = part.module ? kMiddles[index] : fieldSize * 0.5f;
        const Vector2 centre = (part.box.Centre() - middle) * Vector2{1, -1} * shape.scale;
        const bool isRound = part.corner == kRound;
        const Vector2 half = part.box.Size() * (isRound ? Vector2{0.5f, 0.5f} : shape.scale * 0.5f) *
                             Vector2{1, part.isEye ? shape.eye : 1};
        const Color unpainted = colors[static_cast<std::size_t>(part.paint)] * tint;
        const bool isPainted = shape.paint && part.paint != Paint::Eye; // eyes glow through
        const Color color = isPainted ? shape.paint->Apply(unpainted) : unpainted;
        const Brush::Turn own(brush, part.module ? PlaceOf(*part.module) : Transform());
        brush.FillBox({centre - half, centre + half}, isRound ? kRound : part.corner * shape.corner,
                      *material ? (*material)->Apply(color) : color);
    }
}

bool RobotFigure::Set(const LayoutProperty& property) {
    const auto& [name, value] = property;
    if (name == "element")
        SetElement(value.Text());
    else if (name == "enemy")
        isEnemy = value.IsTrue();
    else
        return View::Set(property);
    return true;
}

} // namespace vettle
