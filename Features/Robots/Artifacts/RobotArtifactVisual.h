#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"
#include "SharedCode/Artifacts/ArtifactItem.h"

namespace vettle {

// A large picture of the selected artifact, beside the robot.
class RobotArtifactVisual : public View {
public:
    void Show(const ArtifactItem& artifact); // plays the animation only if the picture changes
    void Hide();
    void SetShown(bool state); // called when the section opens or closes

private:
    std::string _shown; // identifies the current picture; empty: none
    Part<View> _item{this, "item"};
    Part<Image> _artifactImage{this, "artifactImage", Required, "item"};
    Part<Image> _slotTypeIcon{this, "slotTypeIcon", Required, "item"};
    Part<Label> _slotTypeName{this, "slotTypeName", Required, "item"};
    LatestTween _itemMotion, _motion;
};

} // namespace vettle
