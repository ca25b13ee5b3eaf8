#pragma once

#include "Platform/Engine/Scene/Vector.h"

namespace vettle {

// A path through anchors. Two control points between each two anchors bend the path:
//     anchor, control, control, anchor, control, control, anchor ...
// A closed path ends with the control points of the way back to its first anchor.
class CurvePath {
public:
    explicit CurvePath(Vector2 centre);

    Vector2 operator[](int index) const { return _points.at(static_cast<std::size_t>(index)); }
    int NumPoints() const { return static_cast<int>(_points.size()); }
    int NumSegments() const { return NumPoints() / 3; }
    std::array<Vector2, 4> GetPointsInSegment(int segment) const;

    bool IsClosed() const { return _isClosed; }
    void SetClosed(bool isClosed);
    bool AutoSetsControlPoints() const { return _autoSetsControlPoints; }
    void SetAutoSetControlPoints(bool isOn); // then the control points follow the anchors, and the path has no corners

    void AddSegment(Vector2 anchor);
    void SplitSegment(Vector2 anchor, int segment);
    void DeleteSegment(int anchor);              // the last segment can't be deleted
    void MovePoint(int index, Vector2 position); // the control points of an anchor move with it

    // Points along the path from its start, all at the same distance. A higher resolution follows the bends more
    // closely.
    std::vector<Vector2> CalculateEvenlySpacedPoints(float spacing, float resolution = 1) const;

private:
    Vector2& At(int index) { return _points[Looped(index)]; }
    const Vector2& At(int index) const { return _points[Looped(index)]; }
    std::size_t Looped(int index) const { return static_cast<std::size_t>((index + NumPoints()) % NumPoints()); }
    bool Exists(int index) const { return _isClosed || (index >= 0 && index < NumPoints()); }

    void AutoSetAround(int anchor);
    void AutoSetAnchor(int anchor);
    void AutoSetEnds();

    std::vector<Vector2> _points;
    bool _isClosed = false;
    bool _autoSetsControlPoints = false;
};

Vector2 EvaluateCubic(const std::array<Vector2, 4>& points, float share);

} // namespace vettle
