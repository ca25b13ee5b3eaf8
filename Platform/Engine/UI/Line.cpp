#include "Platform/Engine/UI/Line.h"

#include "Platform/Engine/UI/Brush.h"

namespace vettle {

void Line::Draw(Brush& brush) {
    const float share = *material ? (*material)->Get("_Draw_In", 1.0f) : 1;
    DrawShare(brush, share, width, color);
}

float Line::Length() const {
    float length = 0;
    for (std::size_t i = 1; i < points->size(); ++i) length += (points->at(i) - points->at(i - 1)).Length();
    return length;
}

Vector2 Line::PointAt(float share) const {
    float left = Length() * share;
    for (std::size_t i = 1; i < points->size(); ++i) {
        const Vector2 segment = points->at(i) - points->at(i - 1);
        if (left <= segment.Length() && left > 0) return points->at(i - 1) + segment * (left / segment.Length());
        left -= segment.Length();
    }
    return points->empty() ? Vector2() : share > 0 ? points->back() : points->front();
}

void Line::DrawShare(Brush& brush, float share, float lineWidth, Color lineColor) const {
    float left = Length() * share; // length that is still to be drawn
    for (std::size_t i = 1; i < points->size() && left > 0; ++i) {
        const Vector2 from = points->at(i - 1), to = points->at(i);
        const float length = (to - from).Length();
        brush.DrawLine(from, left < length ? from + (to - from) * (left / length) : to, lineWidth, lineColor);
        left -= length;
    }
}

bool Line::Set(const LayoutProperty& property) {
    const auto& [name, value] = property;
    if (name == "points") {
        std::vector<Vector2> read;
        for (std::size_t i = 0; i + 1 < value.numbers.size(); i += 2)
            read.push_back({value.Number(i), value.Number(i + 1)});
        points = std::move(read);
    } else if (name == "width")
        width = value.Number();
    else if (name == "color")
        color = value.ToColor();
    else
        return View::Set(property);
    return true;
}

} // namespace vettle
