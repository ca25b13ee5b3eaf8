#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Services/Scene/SpinnerAnimation.h"

namespace vettle {

using InputBlock = std::shared_ptr<const void>; // input is blocked while a copy of this pointer exists

// Takes all touches above windows and pop-ups. The player sees it only if it stays for a while.
class LoaderWindow : public View {
public:
    void Show(bool hasDelay);
    void Hide();

    // Can be called several times: the loader appears with the first block and disappears when the last one is
    // released.
    InputBlock Block();
    void EndBlocks(); // also ends blocks that callers still hold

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
