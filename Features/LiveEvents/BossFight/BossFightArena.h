#pragma once

#include "Platform/Engine/UI/Button.h"
#include "UI/Items/AbilityInfo.h"
#include "UI/Tooltips/UITooltip.h"

namespace vettle {

struct ArenaEffectPayload : TooltipPayload {
    const EffectConfig* effect = nullptr;
    int level = 1;
    float power = 0;
};

class BossFightArenaEffectHint : public UITooltip<ArenaEffectPayload> {
    void Initialize() override;

    Part<UIAbilityEffectEntryComponent> _effect{this, "effect"};
};

// Shows the wave and the arena's effect on all fighters except the boss. The effect grows with the waves. Some arenas
// have no effect.
class BossFightArenaEffectView : public View {
public:
    void Show(int wave);

private:
    void OnCreated() override;

    Part<Label> _waveText{this, "waveText"};
    Part<UIAbilityEffectEntryComponent> _effect{this, "effect"};
    Part<Button> _infoButton{this, "infoButton"};

    int _wave = 1;
};

std::string BossWaveText(int wave); // with an infinity sign, since there is no last wave

} // namespace vettle
