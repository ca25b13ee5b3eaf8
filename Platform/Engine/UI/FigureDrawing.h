// The drawings of figures: groups of rounded boxes that are connected at joints.
#pragma once

#include "Platform/Engine/Scene/Transform.h"
#include "Platform/Values/Enum.h"

namespace vettle {

// The groups of a robot, in the order of its modules.
VETTLE_ENUM(RobotModule, Skeleton = 0, Torso, Head, Legs, LeftHand, RightHand);
inline constexpr std::size_t kRobotModules = 6;

enum class FigurePaint { Body, Trim, Edge, Shade, Light, Metal, Eye, Accent };

struct FigureBox {
    FigurePaint paint{};
    Vector2 middle; // relative to the group's joint; y points up
    Vector2 size;
    float corner = 0;
    float turn = 0; // degrees, counterclockwise

    Box Around() const;
    bool Contains(Vector2 point) const;
};

struct FigureDrawing {
    std::vector<FigureBox> boxes; // from back to front
    Box bounds;

    // Each line describes a box, such as "body 0 86 200 172 44 15": paint, x, y, width, height, corner and turn. The
    // last two are optional. "both" at the end adds a mirrored copy. Throws if a line is not valid.
    explicit FigureDrawing(const std::vector<std::string>& lines);
};
using FigureDrawingPointer = std::shared_ptr<const FigureDrawing>;

// Joints are relative to the point on the ground below the figure's centre. Legs stand on the ground, the head stands
// on its joint, and arms hang from theirs. The torso's joint is its centre.
struct FigureBuild {
    struct Group {
        RobotModule module{};
        Vector2 joint = {};
        Vector2 scale{1, 1};
        float turn = 0;
        FigureDrawingPointer drawing = nullptr; // shown if the module has no other drawing
    };
    std::vector<Group> groups; // from back to front; a module without a group is not visible
    float shadow = 260;        // width of the shadow

    // Shows only this module, without a shadow. Hands are tilted, because they are long.
    static std::shared_ptr<const FigureBuild> ForModule(RobotModule module);
};
using FigureBuildPointer = std::shared_ptr<const FigureBuild>;

} // namespace vettle
