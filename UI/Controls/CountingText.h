#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Label.h"

namespace vettle {

// A number that counts to its new value. Its colour is different while it counts.
class TextValueTweener : public Label {
public:
    void AnimateText(int newValue, Duration length);
    void ShowAtOnce(std::string shown); // stops the counting
    void ShowAtOnce(int value);

private:
    void Stop();
    void ShowNumber(int value);
    int ShownNumber() const; // 0 if the text is not a number

    LatestTween _counting;
    int _lastNumber = 0;
    std::optional<Color> _usualColor; // set while it counts
    Setting<Color> _targetColorUpgrade{this, "targetColorUpgrade", {0.37f, 0.82f, 0.6f, 1}};
    Setting<Color> _targetColorDegrade{this, "targetColorDegrade", {0.94f, 0.39f, 0.38f, 1}};
    // in seconds; replaces the caller's duration if positive
    Setting<float> _durationOverride{this, "durationOverride", -1};
};

} // namespace vettle
