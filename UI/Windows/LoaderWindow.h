#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Services/Scene/SpinnerAnimation.h"

namespace vettle {

using InputBlock = std::shared_ptr<const void>; // lasts as long as somebody holds it

// Stands over windows and pop-ups and takes all touches, at once; the player sees it when that lasts.
class LoaderWindow : public View {
public:
    void Show(bool hasDelay);
    void Hide();

    // Any number at the same time: shown with the first one, hidden with the last.
    InputBlock Block();
    void EndBlocks(); // also those that are still held

    bool CatchesTouches() const override { return true; }

private:
    struct Blocks;

    Part<SpinnerAnimation> _spinner{this, "spinner"};
    Setting<float> _fadeDuration{this, "fadeDuration", 0.3f};
    Setting<float> _delayBeforeFade{this, "delayBeforeFade", 0.5f};
    LatestTween _fade;
    std::weak_ptr<const void> _blocks;
};

} // namespace vettle
