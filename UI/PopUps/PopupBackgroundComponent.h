#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Image.h"

namespace vettle {

// The dark background behind all pop-ups of the queue.
class PopupBackgroundComponent : public Image {
public:
    void Show(); // continues from the current opacity
    void Hide();
    void HideImmediate();

    bool IsVisible() const { return IsActive() && !_isHiding; }

private:
    void OnBuilt() override;

    LatestTween _tween;
    bool _isHiding = false;
};

} // namespace vettle
