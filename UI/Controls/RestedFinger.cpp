#include "UI/Controls/RestedFinger.h"

#include "Platform/Engine/Core/Loop.h"
#include "Platform/Engine/Scene/Node.h"
#include "Services/GameServices.h"
#include "Services/Scene/MobileInput.h"

namespace vettle {

constexpr Duration kRest = Seconds(0.6);

class RestedFinger : public Attachment {
public:
    using Attachment::Attachment;

    void Begin() {
        _restsSince = Loop::Current().clocks.Now(Clock::Real);
        Owner().group.interactable = false;
    }

private:
    void OnUpdate() override {
        if (Owner().group.interactable) return;
        const Duration now = Loop::Current().clocks.Now(Clock::Real);
        if (Services().input.IsTouchDown()) _restsSince = now;
        if (now - _restsSince > kRest) Owner().group.interactable = true;
    }

    Duration _restsSince{};
};

void AwaitRestedFinger(Node& button) {
    RestedFinger* const there = button.Find<RestedFinger>();
    (there ? *there : button.Attach<RestedFinger>()).Begin();
}

} // namespace vettle
