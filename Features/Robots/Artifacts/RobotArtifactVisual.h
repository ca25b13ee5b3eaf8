#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"
#include "SharedCode/Artifacts/ArtifactItem.h"

namespace vettle {

// The artifact that is looked at, large, beside the robot.
class RobotArtifactVisual : public View {
public:
    void Show(const ArtifactItem& artifact); // it appears anew when it looks different
    void Hide();
    void SetShown(bool state); // with its section

private:
    std::string _shown; // "": nothing
    Part<View> _item{this, "item"};
    Part<Image> _artifactImage{this, "artifactImage", Required, "item"};
    Part<Image> _slotTypeIcon{this, "slotTypeIcon", Required, "item"};
    Part<Label> _slotTypeName{this, "slotTypeName", Required, "item"};
    LatestTween _itemMotion, _motion;
};

} // namespace vettle
