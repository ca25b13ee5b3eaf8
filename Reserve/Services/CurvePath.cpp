#include "Reserve/Services/CurvePath.h"

namespace vettle {
namespace {

Vector2 Direction(Vector2 direction) { // zero if `direction` has no length
    const float length = direction.Length();
    return length > 0.00001f ? direction * (1 / length) : Vector2();
}
Vector2 Middle(Vector2 a, Vector2 b) { return (a + b) * 0.5f; }
Vector2 Mirrored(Vector2 point, Vector2 centre) { return centre * 2 - point; }

} // namespace

Vector2 EvaluateCubic(const std::array<Vector2, 4>& points, float share) {
    const float at = std::clamp(share, 0.0f, 1.0f);
    const auto mix = [at](Vector2 a, Vector2 b) { return a + (b - a) * at; };
    const Vector2 middle = mix(points[1], points[2]);
    return mix(mix(mix(points[0], points[1]), middle), mix(middle, mix(points[2], points[3])));
}

CurvePath::CurvePath(Vector2 centre)
    : _points{centre + Vector2{-1, 0}, centre + Vector2{-0.5f, 0.5f}, centre + Vector2{0.5f, -0.5f},
              centre + Vector2{1, 0}} {}

std::array<Vector2, 4> CurvePath::GetPointsInSegment(int segment) const {
    const int first = segment * 3;
    return {At(first), At(first + 1), At(first + 2), At(first + 3)};
}

void CurvePath::SetClosed(bool isClosed) {
    if (std::exchange(_isClosed, isClosed) == isClosed) return;
    if (isClosed) {
        const Vector2 leaving = Mirrored(_points[_points.size() - 2], _points.back());
        _points.insert(_points.end(), {leaving, Mirrored(_points[1], _points[0])});
        if (!_autoSetsControlPoints) return;
        AutoSetAnchor(0);
        AutoSetAnchor(NumPoints() - 3);
    } else {
        _points.resize(_points.size() - 2);
        if (_autoSetsControlPoints) AutoSetEnds();
    }
}

void CurvePath::SetAutoSetControlPoints(bool isOn) {
    if (std::exchange(_autoSetsControlPoints, isOn) == isOn || !isOn) return;
    for (int anchor = 0; anchor < NumPoints(); anchor += 3) AutoSetAnchor(anchor);
    AutoSetEnds();
}

void CurvePath::AddSegment(Vector2 anchor) {
    const Vector2 leaving = Mirrored(_points[_points.size() - 2], _points.back());
    _points.insert(_points.end(), {leaving, Middle(leaving, anchor), anchor});
    if (_autoSetsControlPoints) AutoSetAround(NumPoints() - 1);
}

void CurvePath::SplitSegment(Vector2 anchor, int segment) {
    _points.insert(_points.begin() + segment * 3 + 2, {Vector2(), anchor, Vector2()});
    if (_autoSetsControlPoints)
        AutoSetAround(segment * 3 + 3);
    else
        AutoSetAnchor(segment * 3 + 3);
}

void CurvePath::DeleteSegment(int anchor) {
    if (NumSegments() <= (_isClosed ? 2 : 1)) return;
    if (anchor == 0 && _isClosed) _points.back() = _points[2];
    const int first = anchor == 0 ? 0 : anchor == NumPoints() - 1 && !_isClosed ? anchor - 2 : anchor - 1;
    _points.erase(_points.begin() + first, _points.begin() + first + 3);
}

void CurvePath::MovePoint(int index, Vector2 position) {
    const bool isAnchor = index % 3 == 0;
    if (!isAnchor && _autoSetsControlPoints) return;
    const Vector2 direction = position - At(index);
    At(index) = position;
    if (_autoSetsControlPoints) return AutoSetAround(index);
    if (isAnchor) {
        for (const int control : {index + 1, index - 1})
            if (Exists(control)) At(control) = At(control) + direction;
        return;
    }
    const bool isBeforeAnchor = (index + 1) % 3 == 0;
    const int opposite = isBeforeAnchor ? index + 2 : index - 2;
    if (!Exists(opposite)) return;
    const Vector2 anchor = At(isBeforeAnchor ? index + 1 : index - 1);
    At(opposite) = anchor + Direction(anchor - position) * (anchor - At(opposite)).Length();
}

void CurvePath::AutoSetAround(int anchor) {
    for (const int near : {anchor - 3, anchor, anchor + 3})
        if (Exists(near)) AutoSetAnchor(static_cast<int>(Looped(near)));
    AutoSetEnds();
}

// Places both control points on one line through the anchor, each at half the distance to the next anchor on its side.
void CurvePath::AutoSetAnchor(int anchor) {
    const Vector2 place = At(anchor);
    const Vector2 before = Exists(anchor - 3) ? At(anchor - 3) - place : Vector2();
    const Vector2 after = Exists(anchor + 3) ? At(anchor + 3) - place : Vector2();
    const Vector2 line = Direction(Direction(before) - Direction(after));
    if (Exists(anchor - 1)) At(anchor - 1) = place + line * (before.Length() * 0.5f);
    if (Exists(anchor + 1)) At(anchor + 1) = place - line * (after.Length() * 0.5f);
}

void CurvePath::AutoSetEnds() {
    if (_isClosed) return;
    _points[1] = Middle(_points[0], _points[2]);
    const std::size_t last = _points.size() - 1;
    _points[last - 1] = Middle(_points[last], _points[last - 2]);
}

std::vector<Vector2> CurvePath::CalculateEvenlySpacedPoints(float spacing, float resolution) const {
    std::vector<Vector2> points{_points[0]};
    if (spacing <= 0) return points; // there would be infinitely many
    Vector2 previous = _points[0];
    float passed = 0; // since the last point
    for (int segment = 0; segment < NumSegments(); ++segment) {
        const std::array<Vector2, 4> curve = GetPointsInSegment(segment);
        const float net =
            (curve[1] - curve[0]).Length() + (curve[2] - curve[1]).Length() + (curve[3] - curve[2]).Length();
        const float length = (curve[3] - curve[0]).Length() + net / 2;
        const float divisions = std::ceil(length * resolution * 10);
        if (divisions < 1) continue; // all points of this segment are the same
        float share = 0;
        while (share <= 1) {
            share += 1 / divisions;
            const Vector2 now = EvaluateCubic(curve, share);
            passed += (previous - now).Length();
            while (passed >= spacing) {
                passed -= spacing;
                previous = now + Direction(previous - now) * passed;
                points.push_back(previous);
            }
            previous = now;
        }
    }
    return points;
}

} // namespace vettle
