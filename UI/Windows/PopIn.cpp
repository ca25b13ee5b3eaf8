#include "UI/Windows/PopIn.h"

#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "SharedCode/Config/GameConfig.h"

namespace vettle {

Task<> PopInAsync(ByWaiter, std::vector<Handle<Node>> parts, const void* owner) {
    for (const Handle<Node>& part : parts)
        if (part) part->scale = Vector3(0, 0, 1);
    for (const Handle<Node>& part : parts) {
        co_await Delay(Seconds(GameConfig::WindowDurationAnim / static_cast<double>(parts.size())), Clock::Real);
        if (part)
            Play(ScaleTo(*part, 1, Seconds(0.3)).With(Ease::OutBack), {.clock = Clock::Real, .boundTo = {owner, {}}});
    }
}

Task<> PopOutAsync(ByWaiter, std::vector<Handle<Node>> parts, const void* owner) {
    for (const Handle<Node>& part : parts | std::views::reverse) {
        co_await EndOfFrame();
        if (part) Play(ScaleTo(*part, 0, Seconds(0.1)), {.clock = Clock::Real, .boundTo = {owner, {}}});
    }
}

} // namespace vettle
