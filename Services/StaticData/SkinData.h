// What the modules that a robot wears are painted with.
#pragma once

#include "Services/StaticData/StaticData.h"

namespace vettle {

class RobotFigure;
enum class RobotModule;

struct SkinData {
    Text skinName; // as modules name it
    MaterialData material;

    static void Describe(Record<SkinData>& record);
};

struct SkinsData {
    List<SkinData> skins;

    // In the shape that goes with the skin's name. One that is not listed has no paint of its own.
    void Equip(RobotFigure& figure, RobotModule module, const Text& skin) const;

    static void Describe(Record<SkinsData>& record);
};

} // namespace vettle
