// What figures are drawn from: rounded boxes in groups, and how the groups hang together.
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
    Vector2 middle; // from the group's joint, y upwards
    Vector2 size;
    float corner = 0;
    float turn = 0; // degrees to the left

    Box Around() const;
};

struct FigureDrawing {
    std::vector<FigureBox> boxes; // from back to front
    Box bounds;

    // Each line is a box, "body 0 86 200 172 44 15": paint, x, y, width, height, corner and turn; the last two may be
    // left out. With "both" at its end it stands on the other side, too. Anything else throws.
    explicit FigureDrawing(const std::vector<std::string>& lines);
};
using FigureDrawingPointer = std::shared_ptr<const FigureDrawing>;

// Joints are told from the ground below the figure's middle. Legs stand on the ground and a head on its joint, arms
// hang from theirs, and a torso has it in its middle.
struct FigureBuild {
    struct Group {
        RobotModule module{};
        Vector2 joint = {};
        Vector2 scale{1, 1};
        float turn = 0;
        FigureDrawingPointer drawing = nullptr; // what it shows until it wears something
    };
    std::vector<Group> groups; // from back to front; a module without one is not seen
    float shadow = 260;        // its width

    // Nothing else, without a shadow. Hands lie aslant: they are long.
    static std::shared_ptr<const FigureBuild> OfOne(RobotModule module);
};
using FigureBuildPointer = std::shared_ptr<const FigureBuild>;

} // namespace vettle
