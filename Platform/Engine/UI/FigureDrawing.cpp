#include "Platform/Engine/UI/FigureDrawing.h"

#include "Platform/Values/SuggestNames.h"

namespace vettle {
namespace {

constexpr std::array<std::string_view, 8> kPaints{"body", "trim", "edge", "shade", "light", "metal", "eye", "accent"};

std::vector<float> ReadNumbers(std::istringstream& words) {
    std::vector<float> numbers;
    for (float number = 0; words >> number;) numbers.push_back(number);
    words.clear(); // reading stops with an error at a word or at the end
    return numbers;
}

FigureBox ReadBox(const std::string& line, bool& isOnBothSides) {
    std::istringstream words(line);
    std::string paint, both, more;
    words >> paint;
    std::vector<float> numbers = ReadNumbers(words);
    words >> both >> more;
    const auto found = std::ranges::find(kPaints, paint);
    isOnBothSides = both == "both";
    const bool isBox = found != kPaints.end() && numbers.size() >= 4 && numbers.size() <= 6;
    if (!isBox || !(both.empty() || isOnBothSides) || !more.empty())
        throw std::runtime_error("\"" + line + "\" is no box of a drawing" +
                                 (found == kPaints.end() ? SuggestNames(paint, {kPaints.begin(), kPaints.end()}) : ""));
    numbers.resize(6);
    return {static_cast<FigurePaint>(found - kPaints.begin()),
            {numbers[0], numbers[1]},
            {numbers[2], numbers[3]},
            numbers[4],
            numbers[5]};
}

} // namespace

FigureDrawing::FigureDrawing(const std::vector<std::string>& lines) {
    for (const std::string& line : lines) {
        bool isOnBothSides = false;
        FigureBox box = ReadBox(line, isOnBothSides);
        boxes.push_back(box);
        if (!isOnBothSides) continue;
        box.middle.x *= -1;
        box.turn *= -1;
        boxes.push_back(box);
    }
    for (const FigureBox& box : boxes) bounds = &box == boxes.data() ? box.Around() : Join(bounds, box.Around());
}

Box FigureBox::Around() const {
    return vettle::Around(Transform::Of(middle, turn, {1, 1}), {size * -0.5f, size * 0.5f});
}

bool FigureBox::Contains(Vector2 point) const {
    return Box{size * -0.5f, size * 0.5f}.Contains(Transform::Of(middle, turn, {1, 1}).Inverse()(point));
}

FigureBuildPointer FigureBuild::ForModule(RobotModule module) {
    const float turn = module == RobotModule::LeftHand ? -40 : module == RobotModule::RightHand ? 40 : 0;
    return std::make_shared<FigureBuild>(FigureBuild{{{.module = module, .turn = turn}}, 0});
}

} // namespace vettle
