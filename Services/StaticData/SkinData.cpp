#include "Services/StaticData/SkinData.h"

#include "Platform/Engine/UI/RobotFigure.h"
#include "Platform/Records/DescribeByName.h"

namespace vettle {

static FigureDrawingPointer MakeDrawing(const List<Text>& boxes) {
    std::vector<std::string> lines;
    for (const Text& box : boxes) lines.push_back(box.String());
    return lines.empty() ? nullptr : std::make_shared<FigureDrawing>(lines);
}

void SkinData::CreateDrawings() {
    drawings = {nullptr,           MakeDrawing(torso),    MakeDrawing(head),
                MakeDrawing(legs), MakeDrawing(leftHand), MakeDrawing(rightHand)};
}

FigureDrawingPointer SkinsData::FindDrawing(RobotModule module, const Text& skin) const {
    const SkinData* const data = FindFirst(skins, &SkinData::skinName, skin);
    return data ? data->drawings[static_cast<std::size_t>(module)] : nullptr;
}

void SkinsData::Equip(RobotFigure& figure, RobotModule module, const Text& skin, Color accent) const {
    const SkinData* const data = FindFirst(skins, &SkinData::skinName, skin);
    figure.SetDrawing(module, FindDrawing(module, skin), data ? data->material.Make() : nullptr, accent);
}

void FigureBuildData::CreateDrawings() {
    if (groups.IsEmpty()) return;
    auto build = std::make_shared<FigureBuild>(FigureBuild{{}, shadow});
    for (const FigureGroupData& group : groups)
        build->groups.push_back({ToRobotModule(group.module),
                                 {group.x, group.y},
                                 {group.width, group.height},
                                 0,
                                 MakeDrawing(group.boxes)});
    figure = std::move(build);
}

void SkinData::Describe(Record<SkinData>& record) {
    record.Member("skinName", &SkinData::skinName);
    record.Member("material", &SkinData::material);
    record.Member("torso", &SkinData::torso);
    record.Member("head", &SkinData::head);
    record.Member("legs", &SkinData::legs);
    record.Member("leftHand", &SkinData::leftHand);
    record.Member("rightHand", &SkinData::rightHand);
    record.AfterRead(&SkinData::CreateDrawings);
}
void FigureBuildData::Describe(Record<FigureBuildData>& record) {
    record.Member("groups", &FigureBuildData::groups);
    record.Member("shadow", &FigureBuildData::shadow);
    record.AfterRead(&FigureBuildData::CreateDrawings);
}
VETTLE_DESCRIBE(SkinsData, skins);
VETTLE_DESCRIBE(FigureGroupData, module, x, y, width, height, boxes);

} // namespace vettle
