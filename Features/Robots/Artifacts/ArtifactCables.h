#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Image.h"

namespace vettle {

struct ArtifactSetStaticData;

// From a place beside the robot to his middle, in the colour of what is plugged in there.
struct ArtifactCable {
    Vector2 plug;
    Color color;
    bool isLit = false; // its set is awake
};

class CableBundle : public View {
public:
    void Show(std::vector<ArtifactCable> cables);
    void Draw(Brush& brush) override;

private:
    std::vector<ArtifactCable> _cables;
};

// What his artifacts do for a robot, behind him: their cables, and the sign of the set that is awake.
class ArtifactCables : public View {
public:
    void Show(std::vector<ArtifactCable> cables, const ArtifactSetStaticData* awake); // null: none is
    void Hide();

private:
    void OnCreated() override { SetActive(false); }

    LatestTween _motion;
    bool _isAwake = false;
    Part<Image> _glow{this, "glow"};
    Part<Image> _ring{this, "ring"};
    Part<Image> _sign{this, "sign"};
    Part<CableBundle> _cables{this, "cables"};
};

} // namespace vettle
