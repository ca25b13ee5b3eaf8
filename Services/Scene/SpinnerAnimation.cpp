#include "Services/Scene/SpinnerAnimation.h"

namespace vettle {

void SpinnerAnimation::OnEnabled() {
    const auto turn = [this](double share) { _transform->rotation = static_cast<float>(-360 * share); };
    _turning = Play(Motion(Seconds(0.3), turn).With(Ease::Linear), {.isEndless = true});
}

} // namespace vettle
