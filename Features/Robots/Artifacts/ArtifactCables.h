#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Image.h"

namespace vettle {

struct ArtifactSetStaticData;

// A cable from an artifact slot to the robot's middle, in the colour of the artifact's set.
struct ArtifactCable {
    Vector2 plug;
    Color color;
    bool isLit = false; // the set's bonus is active
};

class CableBundle : public View {
public:
    void Show(std::vector<ArtifactCable> cables);
    void Draw(Brush& brush) override;

private:
    std::vector<ArtifactCable> _cables;
};

// The cables of a robot's artifacts, and the sign of the set whose bonus is active. Drawn behind the robot.
class ArtifactCables : public View {
public:
    void Show(std::vector<ArtifactCable> cables, const ArtifactSetStaticData* activeSet); // null: no bonus is active
    void Hide();

private:
    void OnCreated() override { SetActive(false); }

    LatestTween _motion;
    bool _isSetActive = false;
    Part<Image> _glow{this, "glow"};
    Part<Image> _ring{this, "ring"};
    Part<Image> _sign{this, "sign"};
    Part<CableBundle> _cables{this, "cables"};
};

} // namespace vettle
