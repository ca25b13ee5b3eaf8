#include "Features/Robots/Artifacts/ArtifactCables.h"

#include "Platform/Engine/UI/Brush.h"
#include "Platform/Engine/UI/Timelines.h"
#include "Services/StaticData/ShopData.h"

namespace vettle {
namespace {

constexpr float kSag = 90;    // how far a cable hangs down
constexpr float kSocket = 70; // distance from the robot's middle

// The curve of a cable. It is horizontal at both ends.
std::vector<Vector2> GetCableCurve(Vector2 plug) {
    const Vector2 socket(plug.x > 0 ? kSocket : -kSocket, plug.y * 0.35f);
    const Vector2 bend((socket.x - plug.x) * 0.6f, 0);
    std::vector<Vector2> path;
    for (int i = 0; i <= 16; ++i) {
        const float t = static_cast<float>(i) / 16, s = 1 - t;
        path.push_back(plug * (s * s * s) + (plug + bend - Vector2(0, kSag * 0.4f)) * (3 * s * s * t) +
                       (socket - bend) * (3 * s * t * t) + socket * (t * t * t));
    }
    return path;
}

void DrawCurve(Brush& brush, const std::vector<Vector2>& path, float width, Color color) {
    for (std::size_t i = 1; i < path.size(); ++i) brush.DrawLine(path[i - 1], path[i], width, color);
}

} // namespace

void CableBundle::Show(std::vector<ArtifactCable> cables) {
    _cables = std::move(cables);
    NoteChange(Change::Picture);
}

void CableBundle::Draw(Brush& brush) {
    constexpr Color kDark(0.055f, 0.07f, 0.125f), kLight(1, 0.98f, 0.9f, 0.7f);
    for (const ArtifactCable& cable : _cables) {
        const std::vector<Vector2> path = GetCableCurve(cable.plug);
        DrawCurve(brush, path, 20, kDark);
        DrawCurve(brush, path, 12, cable.color);
        if (cable.isLit) DrawCurve(brush, path, 4, kLight);
    }
}

void ArtifactCables::Show(std::vector<ArtifactCable> cables, const ArtifactSetStaticData* activeSet) {
    SetActive(true);
    _cables->Show(std::move(cables));
    for (Image* const part : {&*_glow, &*_ring, &*_sign}) part->SetActive(activeSet);
    if (activeSet) {
        _glow->color = _ring->color = activeSet->bonusBackgroundColor.ToColor();
        _sign->sprite = activeSet->GetArtSprite(ArtifactSlotType::Chip).String();
    }
    if (std::exchange(_isSetActive, activeSet != nullptr) != _isSetActive && _isSetActive)
        _motion.Start(MotionOf(*this, "ArtifactSetWakes"));
}

void ArtifactCables::Hide() {
    _isSetActive = false;
    SetActive(false);
}

} // namespace vettle
