#include "Platform/Engine/Scene/Path.h"

#include "Platform/Engine/Scene/NodeMotions.h"

namespace vettle {
namespace {

Vector2 CatmullRom(Vector2 before, Vector2 from, Vector2 to, Vector2 after, float share) {
    const float square = share * share, cube = square * share;
    return (from * 2 + (to - before) * share + (before * 2 - from * 5 + to * 4 - after) * square +
            (from * 3 - before - to * 3 + after) * cube) *
           0.5f;
}

Vector2 PointAfter(const std::vector<Vector2>& path, float distance) {
    for (std::size_t i = 1; i < path.size(); ++i) {
        const float length = (path[i] - path[i - 1]).Length();
        if (distance <= length) return path[i - 1] + (path[i] - path[i - 1]) * (length > 0 ? distance / length : 1);
        distance -= length;
    }
    return path.back();
}

} // namespace

std::vector<Vector2> SmoothPath(const std::vector<Vector2>& through, int resolution) {
    if (through.size() < 3) return through;
    const int last = static_cast<int>(through.size()) - 1;
    const auto at = [&](int index) { return through[static_cast<std::size_t>(std::clamp(index, 0, last))]; };
    std::vector<Vector2> path{through.front()};
    for (int i = 0; i < last; ++i)
        for (int step = 1; step <= resolution; ++step)
            path.push_back(CatmullRom(at(i - 1), at(i), at(i + 1), at(i + 2),
                                      static_cast<float>(step) / static_cast<float>(resolution)));
    return path;
}

Motion MoveAlong(Node& node, const std::vector<Vector2>& path, Duration length) {
    float whole = 0;
    for (std::size_t i = 1; i < path.size(); ++i) whole += (path[i] - path[i - 1]).Length();
    return Motion(length,
                  [&node, path, whole](double share) {
                      node.SetLocalPosition(PointAfter(path, whole * static_cast<float>(share)));
                  })
        .Of(TargetOf(node));
}

} // namespace vettle
