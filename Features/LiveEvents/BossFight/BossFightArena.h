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

// The wave, and what the boss's hall does to everybody but him, if anything, and how strongly by now.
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

std::string BossWaveText(int wave); // it is never the last

} // namespace vettle
