#include "Features/LiveEvents/BossFight/BossFightArena.h"

#include "Features/LiveEvents/BossFight/BossFightService.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"
#include "UI/Tooltips/UITooltipManager.h"

namespace vettle {
namespace {

struct ArenaEffect {
    const EffectConfig* config = nullptr;
    int level = 0;   // from 1
    float power = 0; // the effect's strength, as a share
};

std::optional<ArenaEffect> GetArenaEffect(int wave) {
    const BossFightEventController* const event = BossFights().GetCurrentEvent();
    if (!event) return {};
    const BossFightEventContent& content = event->Content();
    const EffectConfig* const config = Services().backend.Player().Config().effects.Find(content.arenaPassiveEffectId);
    const ArenaEffect effect{config, content.GetArenaPassiveEffectLevel(wave),
                             content.GetArenaPassiveEffectPower(config, wave).ToFloat()};
    return effect.config && effect.level > 0 ? std::optional(effect) : std::nullopt;
}

AbilityEffectPayload Describe(const EffectConfig& effect, int level, float power) {
    return {.effectConfig = &effect, .now = {.level = std::max(level - 1, 0), .chance = 1}, .value = power};
}

} // namespace

std::string BossWaveText(int wave) { return Translate("feature_battle_screen_wave", wave, "∞"); }

void BossFightArenaEffectHint::Initialize() {
    _effect->Initialize(Describe(*payload.effect, payload.level, payload.power));
}

void BossFightArenaEffectView::OnCreated() {
    _infoButton->OnClick([this] {
        GivePressFeedback(GameSound::ClickTab);
        const auto effect = GetArenaEffect(_wave);
        if (!effect) return;
        ArenaEffectPayload payload;
        payload.anchorPosition = TooltipAnchorPosition::MiddleTop;
        payload.effect = effect->config;
        payload.level = effect->level;
        payload.power = effect->power;
        Services().tooltips.ShowTooltipForRect<BossFightArenaEffectHint>(*_infoButton, payload);
    });
}

void BossFightArenaEffectView::Show(int wave) {
    _wave = wave;
    const auto effect = GetArenaEffect(wave);
    _waveText->text = BossWaveText(wave);
    _effect->SetActive(effect.has_value());
    _infoButton->SetActive(effect.has_value());
    if (effect) _effect->Initialize(Describe(*effect->config, effect->level, effect->power));
}

} // namespace vettle
