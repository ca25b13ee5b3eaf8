// A robot drawn from rounded boxes, a group for each of its modules.
#pragma once

#include "Platform/Engine/Render/Material.h"
#include "Platform/Engine/UI/View.h"

namespace vettle {

enum class RobotModule { Torso, Head, Legs, LeftHand, RightHand }; // in the order in which their skins are combined

// How far a robot is in what it does; a share of 0 or 1 is its usual stance, but for `Fall`.
enum class RobotPose { Stand, Strike, Hit, Raise, Fall };

class RobotFigure : public View {
public:
    static constexpr Vector2 fieldSize{300, 450};

    RobotFigure();

    Watched<Color> body;
    Watched<Color> trim;
    Watched<bool> isEnemy; // looks to the left, with red eyes
    Watched<Color> tint;   // over everything
    Watched<MaterialPointer> material;
    bool breathes = true;

    void SetElement(std::string_view role); // "fire", "water", "earth" or another colour with a dark one beside it
    // Each skin gives its module a size, corners and eyes of its own. None takes the module away.
    void SetSkin(RobotModule module, std::string_view skin, MaterialPointer paint = {});
    void SetPose(RobotPose pose, float share = 0);

    void Draw(Brush& brush) override;
    Vector2 PreferredSize(float) override { return fieldSize; }

protected:
    bool Set(const LayoutProperty& property) override;

private:
    struct Shape {
        Vector2 scale{1, 1};
        float corner = 1;
        float eye = 1; // height of the eyes
        bool isThere = true;
        MaterialPointer paint = {};

        bool operator==(const Shape&) const = default;
    };
    struct Part;
    friend struct RobotParts;

    void OnUpdate() override;
    Transform PlaceOf(RobotModule module) const;

    std::array<Watched<Shape>, 5> _shapes;
    Watched<RobotPose> _pose;
    Watched<float> _share;
    Watched<float> _breath; // units up
};

} // namespace vettle
