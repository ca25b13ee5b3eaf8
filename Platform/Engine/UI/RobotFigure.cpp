#include "Platform/Engine/UI/RobotFigure.h"

#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Engine/UI/Brush.h"

namespace vettle {
namespace {

using enum RobotModule;
using Lines = std::vector<std::string>;

constexpr float kPi = std::numbers::pi_v<float>;
constexpr float kOutlineWidth = 7;

FigureDrawingPointer Read(const Lines& lines) { return std::make_shared<FigureDrawing>(lines); }

// A robot without modules, such as on the loading screen and where a robot is only hinted at.
const FigureBuildPointer& DefaultBuild() {
    static const FigureBuildPointer build = std::make_shared<FigureBuild>(FigureBuild{{
        {Legs, {}, {1, 1}, 0, Read({"edge 45 85 54 130 18 both", "trim 47 31 92 34 14 both"})},
        {LeftHand, {-116, 256}, {1, 1}, 0, Read({"trim 0 -49 56 150 26", "edge 0 -127 68 62 22"})},
        {RightHand, {116, 256}, {1, 1}, 0, Read({"trim 0 -49 56 150 26", "edge 0 -127 68 62 22"})},
        {Torso,
         {0, 214},
         {1, 1},
         0,
         Read({"body 0 0 200 172 44", "shade 0 -68 200 36 20", "edge 0 0 64 64 32", "eye 0 0 40 40 20"})},
        {Head,
         {0, 310},
         {1, 1},
         0,
         Read({"edge -16 117 12 34 6", "trim -16 130 32 20 10", "body 0 53 136 106 36", "edge 0 53 100 42 20",
               "eye 24 53 22 22 11 both"})},
    }});
    return build;
}

// The parts that a face can add to the top of the head and to the chest.
const std::array<FigureDrawing, 7>& Antennas() {
    static const std::array all{
        FigureDrawing(Lines{}),
        FigureDrawing(Lines{"edge 0 12 10 40 5", "trim 0 32 26 22 11"}),
        FigureDrawing(Lines{"edge 0 8 10 30 5", "trim 0 24 44 12 6"}),
        FigureDrawing(Lines{"edge -12 12 9 40 4 -18", "edge 12 12 9 40 4 18"}),
        FigureDrawing(Lines{"edge 8 12 10 44 5 -24", "trim 18 32 20 20 10"}),
        FigureDrawing(Lines{"edge 0 16 8 48 4", "trim 12 31 26 18 3"}),
        FigureDrawing(Lines{"trim -14 6 10 24 4", "trim 0 12 10 36 4", "trim 14 6 10 24 4"}),
    };
    return all;
}
const std::array<FigureDrawing, 7>& Marks() {
    static const std::array all{
        FigureDrawing(Lines{}),
        FigureDrawing(Lines{"light 0 0 22 22 11"}),
        FigureDrawing(Lines{"light -8 0 10 24 3", "light 8 0 10 24 3"}),
        FigureDrawing(Lines{"light 0 0 26 9 3", "light 0 0 9 26 3"}),
        FigureDrawing(Lines{"light 0 0 20 20 3 45"}),
        FigureDrawing(Lines{"light 0 9 28 8 3", "light 0 -5 28 8 3"}),
        FigureDrawing(Lines{"light -9 6 12 12 6", "light 9 6 12 12 6", "light 0 -9 12 12 6"}),
    };
    return all;
}

struct Face {
    const FigureDrawing& antenna;
    float antennaAt; // position of the antenna: distance from the head's centre as a share of the head's width
    const FigureDrawing& mark;
    Vector2 eyes;

    explicit Face(std::uint32_t mix)
        : antenna(Antennas()[mix ? 1 + mix / 7 % 6 : 0]), antennaAt(mix / 5 % 2 ? 0.27f : -0.27f),
          mark(Marks()[mix ? 1 + mix / 11 % 6 : 0]),
          eyes{0.85f + static_cast<float>(mix / 13 % 4) * 0.12f, 0.5f + static_cast<float>(mix / 17 % 4) * 0.22f} {
        if (!mix) eyes = {1, 1};
    }
};

float TopAt(const FigureDrawing& drawing, float x) {
    float top = 0;
    for (const FigureBox& box : drawing.boxes) {
        const Box around = box.Around();
        if (around.min.x <= x && around.max.x >= x) top = std::max(top, around.max.y);
    }
    return top;
}

// How a group lies on the ground after a fall: its horizontal displacement and its rotation.
struct FallenGroup {
    float aside;
    float turn;
};
constexpr std::array<FallenGroup, kRobotModules> kFallenGroups{
    {{10, 12}, {24, 14}, {-95, 54}, {30, -84}, {-40, -78}, {60, 70}}};

// How a pose moves the groups. Lengths are in units. Angles are counterclockwise degrees for a figure that looks to the
// right.
struct Stance {
    float lean = 0;  // 1: far forward, -1: far back
    float aside = 0; // horizontal displacement of the whole figure
    float rise = 0;  // raises all groups above the legs
    float jump = 0;  // raises all groups, including the legs
    float rightHand = 0, leftHand = 0;
    float head = 0; // rotation relative to the body
    float eyesOpen = 1;
};

// Interpolates smoothly between points. x is the share of the time, y the value.
float Interpolate(std::initializer_list<Vector2> steps, float share) {
    const Vector2* from = steps.begin();
    for (const Vector2& to : steps) {
        if (to.x >= share && to.x > from->x) {
            const float part = std::clamp((share - from->x) / (to.x - from->x), 0.0f, 1.0f);
            return std::lerp(from->y, to.y, part * part * (3 - 2 * part));
        }
        from = &to;
    }
    return from->y;
}

Stance StanceOf(RobotPose pose, float share) {
    const float arc = std::sin(share * kPi); // rises from 0 to 1 and returns to 0
    switch (pose) {
    case RobotPose::Strike: {
        const float swing = Interpolate({{0, 0}, {0.25f, -0.5f}, {0.44f, 1}, {0.65f, 1}, {1, 0}}, share);
        return {.lean = swing, .rightHand = swing * 88, .leftHand = swing * -25};
    }
    case RobotPose::HeavyStrike: {
        const float lean = Interpolate({{0, 0}, {0.38f, -0.8f}, {0.54f, 1.25f}, {0.72f, 1.2f}, {1, 0}}, share);
        const float arms = Interpolate({{0, 0}, {0.38f, 185}, {0.54f, 62}, {0.72f, 58}, {1, 0}}, share);
        const float rise = Interpolate({{0, 0}, {0.38f, 22}, {0.54f, -16}, {0.72f, -14}, {1, 0}}, share);
        return {.lean = lean, .rise = rise, .rightHand = arms, .leftHand = arms};
    }
    case RobotPose::Shoot: {
        const float arm = Interpolate({{0, 0}, {0.3f, 88}, {0.43f, 88}, {0.5f, 112}, {0.75f, 88}, {1, 0}}, share);
        const float recoil =
            Interpolate({{0, 0}, {0.3f, 0.25f}, {0.43f, 0.3f}, {0.5f, -0.45f}, {0.75f, 0}, {1, 0}}, share);
        return {.lean = recoil, .rightHand = arm, .leftHand = arm * -0.2f};
    }
    case RobotPose::Wave: {
        const float lean = Interpolate({{0, 0}, {0.42f, -0.6f}, {0.55f, 0.9f}, {0.75f, 0.8f}, {1, 0}}, share);
        const float arms = Interpolate({{0, 0}, {0.42f, 165}, {0.55f, 82}, {0.75f, 82}, {1, 0}}, share);
        return {.lean = lean, .rise = lean * -10, .rightHand = arms, .leftHand = arms * 0.92f};
    }
    case RobotPose::Hit: // starts fully thrown back
        return {.lean = (share - 1) * 0.9f,
                .aside = std::sin(share * 60) * 12 * (1 - share),
                .rightHand = (1 - share) * -35,
                .leftHand = (1 - share) * 40};
    case RobotPose::Raise: return {.rise = arc * 18, .rightHand = arc * 130, .leftHand = arc * -130};
    case RobotPose::Boost:
        return {.rise = Interpolate({{0, 0}, {0.3f, -16}, {0.5f, 22}, {0.8f, 10}, {1, 0}}, share),
                .rightHand = arc * 62,
                .leftHand = arc * -62};
    case RobotPose::Hop: return {.jump = arc * 34, .rightHand = arc * 40, .leftHand = arc * -40};
    case RobotPose::Cheer: {
        const float up = Interpolate({{0, 0}, {0.22f, 1}, {0.78f, 1}, {1, 0}}, share);
        return {.lean = up * -0.12f, .jump = arc * 38, .rightHand = up * 158, .leftHand = up * -154, .head = up * 9};
    }
    case RobotPose::Slump:
        return {.lean = arc * 0.4f,
                .rise = arc * -10,
                .rightHand = arc * 14,
                .leftHand = arc * 8,
                .head = arc * -15,
                .eyesOpen = 1 - arc * 0.5f};
    case RobotPose::Ready: {
        const float up = Interpolate({{0, 0}, {0.12f, 1}, {0.88f, 1}, {1, 0}}, share);
        return {.lean = up * 0.14f, .rise = up * -8, .rightHand = up * 42, .leftHand = up * -16};
    }
    case RobotPose::Stand:
    case RobotPose::Fall: break;
    }
    return {};
}

Color Mix(Color color, Color added) {
    const auto part = [&](float Color::* channel) { return std::lerp(color.*channel, added.*channel, added.a); };
    return {part(&Color::r), part(&Color::g), part(&Color::b), color.a};
}

// Returns the remaining size of a box while the figure dissolves. The boxes shrink one after another.
float GetRemainingSize(const FigureBox& box, float dissolved) {
    const float mixed = std::sin(box.middle.x * 12.99f + box.middle.y * 78.23f + box.size.x) * 43758.5f;
    const float turn = mixed - std::floor(mixed);
    return std::clamp(1 - (dissolved * 1.7f - turn * 0.7f), 0.0f, 1.0f);
}

struct Bone {
    std::string_view name;
    RobotModule module;
    Vector2 share; // position within the bounds of the group
};
constexpr std::array kBones{
    Bone{"torso", Torso, {0.5f, 0.5f}},
    Bone{"head", Head, {0.5f, 0.5f}},
    Bone{"legs", Legs, {0.5f, 0.5f}},
    Bone{"left_hand", LeftHand, {0.5f, 0.15f}},
    Bone{"right_hand", RightHand, {0.5f, 0.15f}},
};
const Bone& FindBone(std::string_view name) { // returns the torso for an unknown name
    const auto found = std::ranges::find(kBones, name, &Bone::name);
    return found == kBones.end() ? kBones.front() : *found;
}

} // namespace

RobotFigure::RobotFigure() : _build(DefaultBuild()) {
    SetElement("fire");
    SetSize(fieldSize);
}

static std::pair<Color, Color> ColorsOf(std::string_view role) {
    const Look& look = Stage::Current().look;
    return {look.GetColor(role), look.GetColor(std::string(role) + "Dark")};
}

void RobotFigure::SetElement(std::string_view role) { std::tie(body, trim) = ColorsOf(role); }

void RobotFigure::SetElementOf(RobotModule module, std::string_view role) {
    Watched<ModuleAppearance>& worn = _appearances[static_cast<std::size_t>(module)];
    ModuleAppearance changed = *worn;
    changed.own = ColorsOf(role);
    worn = std::move(changed);
}

void RobotFigure::SetBuild(FigureBuildPointer build) { _build = build ? std::move(build) : DefaultBuild(); }

void RobotFigure::SetDrawing(RobotModule module, FigureDrawingPointer drawing, MaterialPointer paint, Color accent) {
    _appearances[static_cast<std::size_t>(module)] = ModuleAppearance{std::move(drawing), std::move(paint), accent};
}

void RobotFigure::SetFace(std::string_view id) {
    std::uint32_t mix = 2166136261u;
    for (const char letter : id) mix = (mix ^ static_cast<unsigned char>(letter)) * 16777619u;
    _face = id.empty() ? 0 : (mix ^ mix >> 15) | 1;
}

void RobotFigure::SetPose(RobotPose pose, float share) {
    _pose = pose;
    _share = pose == RobotPose::Stand ? 0 : share; // otherwise each frame of a standing robot would be drawn
}

void RobotFigure::MoveToPose(RobotPose pose, float share) {
    if (pose != _pose) {
        _lastPose = {_pose, _share};
        _lastPoseLeft = pose == RobotPose::Hit ? 0 : 1; // a hit throws the figure back at once
    }
    _lastPoseLeft = std::max(0.0f, _lastPoseLeft - Loop::Current().clocks.Delta() / 0.1f);
    SetPose(pose, share);
}

void RobotFigure::ClearLooks() { std::ranges::fill(_looks, GroupLook()); }

void RobotFigure::OnUpdate() {
    if (!breathes) return;
    const double time = Loop::Current().clocks.Time();
    _breath = std::round(std::sin(time * kPi) * 8) / 4; // moves by 4 units in 2 s, in steps too small to notice
}

const FigureBuild::Group* RobotFigure::FindGroup(RobotModule module) const {
    const auto found = std::ranges::find(_build.Get()->groups, module, &Group::module);
    return found == _build.Get()->groups.end() ? nullptr : &*found;
}

const FigureDrawing* RobotFigure::DrawingOf(const Group& group) const {
    const FigureDrawingPointer& worn = _appearances[static_cast<std::size_t>(group.module)]->drawing;
    return worn ? worn.get() : group.drawing.get();
}

Transform RobotFigure::FigureToNode() const {
    const Box own = Rectangle();
    const Box shown = fits ? BoundsAtRest() : Box{{fieldSize.x / -2, -16}, {fieldSize.x / 2, fieldSize.y - 16}};
    const Vector2 room = own.Size(), size = shown.Size();
    const float scale = std::min(room.x / std::max(size.x, 1.0f), room.y / std::max(size.y, 1.0f));
    const float side = isEnemy ? -scale : scale;
    Vector2 place = own.Centre() - shown.Centre() * Vector2{side, scale};
    // The figure stands on the node's lower edge.
    if (fits && hasShadow && _build.Get()->shadow > 0) place.y = own.min.y - shown.min.y * scale;
    return Transform::Of(place, 0, {side, scale});
}

// Converts from the coordinates of a group, whose origin is its joint, to those of the figure.
Transform RobotFigure::PlaceOf(const Group& group, RobotPose pose, float share) const {
    if (pose == RobotPose::Fall) return PlaceInFall(group, share);
    const Stance stance = StanceOf(pose, share);
    const Vector2 moved{stance.aside, stance.jump};
    if (group.module == Legs) return Transform::Of(group.joint + moved, group.turn, group.scale);
    // Everything above the hips leans together, so that the head stays on the neck.
    const Group* const torso = FindGroup(Torso);
    const Vector2 hips{0, torso ? torso->joint.y * 0.6f : 0};
    const float lean = stance.lean * -14;
    const Vector2 place = Transform::Of(hips + moved + Vector2{0, stance.rise}, lean, {1, 1})(group.joint - hips);
    const float turn = group.module == RightHand  ? stance.rightHand
                       : group.module == LeftHand ? stance.leftHand
                       : group.module == Head     ? stance.lean * -8 + stance.head
                                                  : lean;
    return Transform::Of(place, group.turn + turn, group.scale);
}

Transform RobotFigure::PlaceOf(const Group& group) const {
    const Transform now = PlaceOf(group, _pose, _share);
    if (_lastPoseLeft == 0) return now;
    const Transform last = PlaceOf(group, _lastPose.first, _lastPose.second);
    const auto mix = [&](Vector2 to, Vector2 from) { return to + (from - to) * _lastPoseLeft; };
    return {mix(now.right, last.right), mix(now.up, last.up), mix(now.origin, last.origin)};
}

// The group first rises a little, then falls to the ground.
Transform RobotFigure::PlaceInFall(const Group& group, float share) const {
    const FallenGroup& fallen = kFallenGroups[static_cast<std::size_t>(group.module)];
    const FigureDrawing* const drawing = DrawingOf(group);
    const float below = drawing ? Around(Transform::Of({}, fallen.turn, group.scale), drawing->bounds).min.y : 0;
    const Vector2 place{group.joint.x + fallen.aside * share,
                        std::lerp(group.joint.y, -below, share * share) + std::sin(share * kPi) * 40};
    return Transform::Of(place, group.turn + fallen.turn * share, group.scale);
}

Box RobotFigure::BoundsAtRest() const {
    std::optional<Box> bounds;
    for (const Group& group : _build.Get()->groups) {
        const FigureDrawing* const drawing = DrawingOf(group);
        if (!drawing || drawing->boxes.empty()) continue;
        const Box box = Around(PlaceOf(group, RobotPose::Stand, 0), drawing->bounds);
        bounds = bounds ? Join(*bounds, box) : box;
    }
    return bounds.value_or(Box{{fieldSize.x / -2, 0}, {fieldSize.x / 2, fieldSize.y}});
}

Box RobotFigure::Bounds() const { return Around(FigureToNode(), BoundsAtRest()); }

Box RobotFigure::BoundsOf(RobotModule module) const {
    const Group* const group = FindGroup(module);
    const FigureDrawing* const drawing = group ? DrawingOf(*group) : nullptr;
    return drawing ? Around(FigureToNode() * PlaceOf(*group, RobotPose::Stand, 0), drawing->bounds) : Bounds();
}

bool RobotFigure::IsAt(Vector2 point) const {
    return std::ranges::any_of(_build.Get()->groups, [&](const Group& group) {
        const FigureDrawing* const drawing = DrawingOf(group);
        const Vector2 own = (FigureToNode() * PlaceOf(group)).Inverse()(point);
        return drawing &&
               std::ranges::any_of(drawing->boxes, [own](const FigureBox& box) { return box.Contains(own); });
    });
}

Vector2 RobotFigure::PointAt(std::string_view bone) const {
    if (bone == "ground") return FigureToNode()({});
    const Bone& found = FindBone(bone);
    const Group* const group = FindGroup(found.module);
    const FigureDrawing* const drawing = group ? DrawingOf(*group) : nullptr;
    if (!drawing) return Bounds().Centre();
    return (FigureToNode() * PlaceOf(*group))(drawing->bounds.min + drawing->bounds.Size() * found.share);
}

float RobotFigure::TurnAt(std::string_view bone) const {
    const Group* const group = bone == "ground" ? nullptr : FindGroup(FindBone(bone).module);
    if (!group) return 0;
    const auto angle = [&](const Transform& place) { return (FigureToNode() * place).right.Angle(); };
    return std::remainder(angle(PlaceOf(*group)) - angle(PlaceOf(*group, RobotPose::Stand, 0)), 360.0f);
}

void RobotFigure::Draw(Brush& brush) {
    const FigureBuild& build = *_build.Get();
    const Brush::Turn whole(brush, FigureToNode());
    const float half = build.shadow / 2;
    const Color dark{0, 0, 0, 0.35f * (1 - dissolved) * GetLook(Legs).opacity};
    if (half > 0 && hasShadow) brush.FillBox({{-half, -4}, {half, 32}}, {half, 18}, dark, dark);
    const auto isOutlined = [&](const Group& group) { return GetLook(group.module).outline.a > 0; };
    const bool isWhole = std::ranges::all_of(build.groups, isOutlined);
    if (isWhole)
        for (const Group& group : build.groups) DrawGroup(brush, group, true);
    for (const Group& group : build.groups) {
        if (!isWhole && isOutlined(group)) DrawGroup(brush, group, true); // covers the groups behind this one
        DrawGroup(brush, group, false);
    }
}

void RobotFigure::DrawGroup(Brush& brush, const Group& group, bool isOutline) const {
    const FigureDrawing* const drawing = DrawingOf(group);
    if (!drawing) return;
    const Look& look = brush.GetLook();
    const ModuleAppearance& worn = *_appearances[static_cast<std::size_t>(group.module)];
    const GroupLook own = GetLook(group.module);
    const auto [ownBody, ownTrim] = worn.own.value_or(std::pair(body.Get(), trim.Get()));
    const std::array colors{ownBody,
                            ownTrim,
                            look.GetColor("edge"),
                            Color{0, 0, 0, 0.22f},
                            Color{1, 1, 1, 0.3f},
                            look.GetColor("metal"),
                            look.GetColor(isEnemy ? "redEye" : "warmEye"),
                            worn.accent};
    const auto draw = [&](const FigureBox& box, Vector2 size) {
        if (dissolved > 0) size = size * GetRemainingSize(box, dissolved);
        if (isOutline) size = size + Vector2{2 * kOutlineWidth, 2 * kOutlineWidth};
        Color color = isOutline ? own.outline : colors[static_cast<std::size_t>(box.paint)] * tint;
        // The eyes keep their colour, because they glow.
        if (worn.paint && !isOutline && box.paint != FigurePaint::Eye) color = worn.paint->Apply(color);
        if (own.material && !isOutline) color = own.material->Apply(color);
        if (*material) color = (*material)->Apply(color);
        if (added->a > 0 && !isOutline) color = Mix(color, added);
        const Brush::Turn turn(brush, Transform::Of(box.middle, box.turn, {1, 1}));
        brush.FillBox({size * -0.5f, size * 0.5f}, box.corner + (isOutline ? kOutlineWidth : 0),
                      color.WithAlpha(color.a * own.opacity));
    };
    const Transform place = PlaceOf(group);
    const Vector2 breath{0, group.module == Legs ? 0 : _breath.Get()};
    const Brush::Turn turn(brush, Transform::Of(breath, 0, {1, 1}) * place);
    const Face face(_face);
    const Vector2 eyes = face.eyes * Vector2{1, StanceOf(_pose, _share).eyesOpen};
    if (group.module == Head) {
        const float x = face.antennaAt * drawing->bounds.Size().x;
        const Brush::Turn top(brush, Transform::Of({x, TopAt(*drawing, x) - 4}, 0, {1, 1}));
        for (const FigureBox& box : face.antenna.boxes) draw(box, box.size);
    }
    for (const FigureBox& box : drawing->boxes)
        draw(box, box.paint == FigurePaint::Eye && group.module == Head ? box.size * eyes : box.size);
    if (group.module == Torso && !isOutline) {
        const Vector2 chest = drawing->bounds.Centre() + drawing->bounds.Size() * Vector2{-0.26f, 0.27f};
        const Brush::Turn mark(brush, Transform::Of(chest, 0, {1, 1}));
        for (const FigureBox& box : face.mark.boxes) draw(box, box.size);
    }
}

bool RobotFigure::Set(const LayoutProperty& property) {
    const auto& [name, value] = property;
    if (name == "element")
        SetElement(value.Text());
    else if (name == "enemy")
        isEnemy = value.IsTrue();
    else if (name == "fits")
        fits = value.IsTrue();
    else if (name == "wears") { // ["skeleton_dd_rare", "fire", "ember"] or ["enemy_junk_baron", "water"]
        if (const auto& dress = Stage::Current().dress) dress(*this, value.texts);
    } else if (name == "face")
        SetFace(value.Text());
    else if (name == "pose") // the middle of the movement, which differs most from standing
        SetPose(value.As<RobotPose>(), 0.5f);
    else if (name == "tint")
        tint = value.ToColor();
    else if (name == "only") { // hides all other modules
        for (const RobotModule module : ValuesOf<RobotModule>())
            if (module != value.As<RobotModule>()) SetLook(module, {.opacity = 0});
    } else if (name == "outline") // ["Head", "brass"]
        SetLook(FromName<RobotModule>(value.Text()).value(),
                {.outline = Stage::Current().look.GetColor(value.texts.at(1))});
    else
        return View::Set(property);
    return true;
}

} // namespace vettle
