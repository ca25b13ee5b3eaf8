// How modules and skeletons are drawn.
#pragma once

#include "Platform/Engine/UI/FigureDrawing.h"
#include "Services/StaticData/StaticData.h"

namespace vettle {

class RobotFigure;

struct SkinData {
    Text skinName; // as modules name it
    MaterialData material;
    List<Text> torso, head, legs, leftHand, rightHand; // boxes, from back to front, as `FigureDrawing` reads them

    std::array<FigureDrawingPointer, kRobotModules> drawings; // of these; null where there are none

    void Draw();
    static void Describe(Record<SkinData>& record);
};

struct SkinsData {
    List<SkinData> skins;

    // Of one that is not listed, or not drawn, the figure shows what its build has there.
    void Equip(RobotFigure& figure, RobotModule module, const Text& skin, Color accent = {}) const;
    FigureDrawingPointer FindDrawing(RobotModule module, const Text& skin) const;

    static void Describe(Record<SkinsData>& record);
};

// A group of a skeleton's, or of an enemy's, who wears nothing and has boxes in all of them.
struct FigureGroupData {
    ModuleType module{};
    float x = 0, y = 0;          // its joint, from the ground below the figure's middle
    float width = 1, height = 1; // as shares of its drawing's
    List<Text> boxes;

    static void Describe(Record<FigureGroupData>& record);
};

struct FigureBuildData {
    List<FigureGroupData> groups; // from back to front
    float shadow = 260;

    FigureBuildPointer figure; // null if it has no groups

    void Draw();
    static void Describe(Record<FigureBuildData>& record);
};

inline RobotModule ToRobotModule(ModuleType type) { // of a real one
    return static_cast<RobotModule>(static_cast<int>(type) - static_cast<int>(ModuleType::Skeleton));
}

} // namespace vettle
