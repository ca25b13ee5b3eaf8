// A robot or an enemy, drawn from rounded boxes. Each module has a group of boxes.
#pragma once

#include "Platform/Engine/Render/Material.h"
#include "Platform/Engine/UI/FigureDrawing.h"
#include "Platform/Engine/UI/View.h"
#include "Platform/Values/Enum.h"

namespace vettle {

// The movements of a figure. Their progress is from 0 to 1. At both ends the figure stands normally, except after
// `Fall`.
VETTLE_ENUM(RobotPose, Stand = 0, Strike, HeavyStrike, Shoot, Wave, Hit, Raise, Boost, Hop, Fall, Cheer, Slump, Ready);

// How a group is shown, apart from its drawing.
struct GroupLook {
    float opacity = 1;
    MaterialPointer material = {};
    Color outline{0, 0, 0, 0}; // around the group's boxes, or around the whole figure if all groups have an outline

    bool operator==(const GroupLook&) const = default;
};

class RobotFigure : public View {
public:
    static constexpr Vector2 fieldSize{300, 450};

    RobotFigure();

    Watched<Color> body;
    Watched<Color> trim;
    Watched<bool> isEnemy;              // looks to the left and has red eyes
    Watched<Color> tint;                // multiplies all colours
    Watched<Color> added{{0, 0, 0, 0}}; // mixed into all colours according to its opacity, such as for a flash
    Watched<float> dissolved;           // from 0 (complete) to 1 (invisible)
    Watched<MaterialPointer> material;
    // If true, the figure fills the node. If false, a field of `fieldSize` fills the node, so that robots side by side
    // keep their relative sizes.
    Watched<bool> fits;
    bool breathes = true;
    bool hasShadow = true;

    // "fire", "water", "earth" or another colour of the look that has a "Dark" variant
    void SetElement(std::string_view role);
    void SetBuild(FigureBuildPointer build); // null: the default build
    // Sets the drawing of a module; null restores that of the build. `accent` is the colour of the module's element.
    void SetDrawing(RobotModule module, FigureDrawingPointer drawing, MaterialPointer paint = {}, Color accent = {});
    void SetElementOf(RobotModule module, std::string_view role); // sets the element's colours for one module only
    // Sets eyes, antenna and chest mark; the same `id` gives the same face on every machine.
    void SetFace(std::string_view id);
    void SetPose(RobotPose pose, float share = 0);
    // For each frame of a movement: a new pose takes 0.1 s to replace the last one.
    void MoveToPose(RobotPose pose, float share);

    GroupLook GetLook(RobotModule module) const { return _looks[static_cast<std::size_t>(module)]; }
    void SetLook(RobotModule module, GroupLook look) { _looks[static_cast<std::size_t>(module)] = std::move(look); }
    void ClearLooks();

    // In the node's own units. Bounds are those of the standing figure; points follow the pose.
    Box Bounds() const;
    Box BoundsOf(RobotModule module) const;
    bool IsAt(Vector2 point) const; // false in a corner of `Bounds` that no module reaches
    // `bone` is "head", "torso", "legs", "left_hand", "right_hand" or "ground"
    Vector2 PointAt(std::string_view bone) const;
    float TurnAt(std::string_view bone) const; // rotation by the current pose, in degrees

    void Draw(Brush& brush) override;
    Vector2 PreferredSize(float) override { return fieldSize; }

protected:
    bool Set(const LayoutProperty& property) override;

private:
    struct ModuleAppearance {
        FigureDrawingPointer drawing;
        MaterialPointer paint;
        Color accent;
        std::optional<std::pair<Color, Color>> own = {}; // colours of body and trim; null: those of the figure

        bool operator==(const ModuleAppearance&) const = default;
    };
    using Group = FigureBuild::Group;

    void OnUpdate() override;
    const Group* FindGroup(RobotModule module) const;
    const FigureDrawing* DrawingOf(const Group& group) const;
    // Converts from figure coordinates to the node's; their origin is on the ground below the figure's centre.
    Transform FigureToNode() const;
    Transform PlaceOf(const Group& group) const; // in the current pose
    Transform PlaceOf(const Group& group, RobotPose pose, float share) const;
    Transform PlaceInFall(const Group& group, float share) const;
    Box BoundsAtRest() const;
    void DrawGroup(Brush& brush, const Group& group, bool isOutline) const;

    Watched<FigureBuildPointer> _build;
    std::array<Watched<ModuleAppearance>, kRobotModules> _appearances;
    std::array<Watched<GroupLook>, kRobotModules> _looks;
    Watched<std::uint32_t> _face;
    Watched<RobotPose> _pose;
    Watched<float> _share;
    std::pair<RobotPose, float> _lastPose; // with its share
    Watched<float> _lastPoseLeft;          // from 1 to 0, while the current pose replaces it
    Watched<float> _breath;                // displacement by breathing, in units
};

} // namespace vettle
