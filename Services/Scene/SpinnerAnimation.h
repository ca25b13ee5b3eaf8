#pragma once

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/UI/Image.h"

namespace vettle {

// A loading indicator that turns while it is active.
class SpinnerAnimation : public View {
public:
    void OnEnabled() override;
    void OnDisabled() override { _turning.Kill(); }

private:
    Part<Image> _transform{this, "transform"};
    Tween _turning;
};

} // namespace vettle
