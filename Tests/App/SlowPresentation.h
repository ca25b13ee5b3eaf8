#pragma once

#include "Gameplay/Battles/BattlePresentation.h"
#include "Platform/Engine/Core/Waits.h"

namespace vettle {

// Delays every animation, so that a test can interrupt the battle meanwhile.
struct SlowPresentation : BattlePresentation {
    Task<> AnnounceSkillAsync(UnitPtr, AbilityPtr) override { return Delay(Seconds(0.1)); }
    Task<> ShowSkillAsync(SkillPresentation show) override { return HitLater(std::move(show.hit)); }
    static Task<> HitLater(std::function<void()> hit) {
        co_await Delay(Seconds(0.1));
        hit();
        co_await Delay(Seconds(0.1));
    }
    Task<> ShowEffectAsync(UnitPtr, std::shared_ptr<const SkillEffect>, bool) override { return Delay(Seconds(0.05)); }
    Task<> ShowDeathAsync(UnitPtr) override { return Delay(Seconds(0.1)); }
    Task<> ShowFallAndRiseAsync(PassivePresentation) override { return Delay(Seconds(0.1)); }
    Task<> ShowWaveAsync(Units) override { return Delay(Seconds(0.2)); }
    Task<> WaitFramesAsync(int count) override { return Delay(Seconds(count * 0.017)); }
};

} // namespace vettle
