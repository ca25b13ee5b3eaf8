// How modules and skeletons are drawn.
#pragma once

#include "Platform/Engine/UI/FigureDrawing.h"
#include "Services/StaticData/StaticData.h"

namespace vettle {

class RobotFigure;

struct SkinData {
    Text skinName; // modules refer to this name
    MaterialData material;
    List<Text> torso, head, legs, leftHand, rightHand; // boxes from back to front, in the format of `FigureDrawing`

    std::array<FigureDrawingPointer, kRobotModules> drawings; // created from these boxes; null: there are none

    void CreateDrawings();
    static void Describe(Record<SkinData>& record);
};

struct SkinsData {
    List<SkinData> skins;

    // Draws a module of the figure in this skin. If the skin is unknown or has no drawing, the figure's build
    // determines the appearance.
    void Equip(RobotFigure& figure, RobotModule module, const Text& skin, Color accent = {}) const;
    FigureDrawingPointer FindDrawing(RobotModule module, const Text& skin) const;

    static void Describe(Record<SkinsData>& record);
};

// One group of a figure's build. Enemies have no modules, so each group of theirs has its own boxes.
struct FigureGroupData {
    ModuleType module{};
    float x = 0, y = 0;          // the position of its joint, relative to the ground below the figure's middle
    float width = 1, height = 1; // factors for the size of its drawing
    List<Text> boxes;

    static void Describe(Record<FigureGroupData>& record);
};

struct FigureBuildData {
    List<FigureGroupData> groups; // from back to front
    float shadow = 260;

    FigureBuildPointer figure; // null: there are no groups

    void CreateDrawings();
    static void Describe(Record<FigureBuildData>& record);
};

inline RobotModule ToRobotModule(ModuleType type) { // only for the type of a skeleton or of a module on it
    type = std::clamp(type, ModuleType::Skeleton, ModuleType::RightHand); // a saved game may hold any number
    return static_cast<RobotModule>(static_cast<int>(type) - static_cast<int>(ModuleType::Skeleton));
}

} // namespace vettle
