// A figure drawn from rounded boxes, a group for each of its modules: robots in what they wear, and their enemies.
#pragma once

#include "Platform/Engine/Render/Material.h"
#include "Platform/Engine/UI/FigureDrawing.h"
#include "Platform/Engine/UI/View.h"
#include "Platform/Values/Enum.h"

namespace vettle {

// How far a figure is in what it does; a share of 0 or 1 is its usual stance, but for `Fall`.
VETTLE_ENUM(RobotPose, Stand = 0, Strike, HeavyStrike, Shoot, Wave, Hit, Raise, Boost, Hop, Fall, Cheer, Slump);

// How one of its groups is shown, apart from what it wears.
struct GroupLook {
    float opacity = 1;
    MaterialPointer material = {};
    Color outline{0, 0, 0, 0}; // around all its boxes, or around the robot when all have one

    bool operator==(const GroupLook&) const = default;
};

class RobotFigure : public View {
public:
    static constexpr Vector2 fieldSize{300, 450};

    RobotFigure();

    Watched<Color> body;
    Watched<Color> trim;
    Watched<bool> isEnemy;              // looks to the left, with red eyes
    Watched<Color> tint;                // over everything
    Watched<Color> added{{0, 0, 0, 0}}; // covers its colours by its own opacity: a flash
    Watched<float> dissolved;           // from 0 to 1, when nothing is left
    Watched<MaterialPointer> material;
    // It stands on a field of `fieldSize`, so that robots beside each other keep their sizes, or fills its own box.
    Watched<bool> fits;
    bool breathes = true;
    bool hasShadow = true;

    void SetElement(std::string_view role);  // "fire", "water", "earth" or another colour with a dark one beside it
    void SetBuild(FigureBuildPointer build); // null: the usual one
    // What a module wears; null takes it off. The accent is that of the module's own element.
    void SetDrawing(RobotModule module, FigureDrawingPointer drawing, MaterialPointer paint = {}, Color accent = {});
    void SetElementOf(RobotModule module, std::string_view role); // of what it wears there, whatever the others have
    void SetFace(std::string_view id); // eyes, antenna and a mark on the chest, the same for an id on every machine
    void SetPose(RobotPose pose, float share = 0);

    GroupLook GetLook(RobotModule module) const { return _looks[static_cast<std::size_t>(module)]; }
    void SetLook(RobotModule module, GroupLook look) { _looks[static_cast<std::size_t>(module)] = std::move(look); }
    void ClearLooks();

    // In the figure's own units. Bounds are those of its usual stance, points move with the pose.
    Box Bounds() const;
    Box BoundsOf(RobotModule module) const;
    // "head", "torso", "legs", "left_hand", "right_hand" or "ground"
    Vector2 PointAt(std::string_view bone) const;
    float TurnAt(std::string_view bone) const; // degrees by which the pose has turned it

    void Draw(Brush& brush) override;
    Vector2 PreferredSize(float) override { return fieldSize; }

protected:
    bool Set(const LayoutProperty& property) override;

private:
    struct Worn {
        FigureDrawingPointer drawing;
        MaterialPointer paint;
        Color accent;
        std::optional<std::pair<Color, Color>> own = {}; // body and trim, if not the figure's

        bool operator==(const Worn&) const = default;
    };
    using Group = FigureBuild::Group;

    void OnUpdate() override;
    const Group* FindGroup(RobotModule module) const;
    const FigureDrawing* DrawingOf(const Group& group) const;
    Transform Whole() const; // from the ground below its middle to its own units
    Transform PlaceOf(const Group& group, RobotPose pose, float share) const;
    Transform PlaceInFall(const Group& group, float share) const;
    Box BoundsAtRest() const;
    void DrawGroup(Brush& brush, const Group& group, bool isOutline) const;

    Watched<FigureBuildPointer> _build;
    std::array<Watched<Worn>, kRobotModules> _worn;
    std::array<Watched<GroupLook>, kRobotModules> _looks;
    Watched<std::uint32_t> _face;
    Watched<RobotPose> _pose;
    Watched<float> _share;
    Watched<float> _breath; // units up
};

} // namespace vettle
