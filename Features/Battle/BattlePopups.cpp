#include "Features/Battle/BattlePopups.h"

#include "Gameplay/Battles/Battle.h"
#include "Services/Events/EventService.h"
#include "Services/GameServices.h"
#include "Services/Robots/AbilitiesResourceProvider.h"
#include "Services/StaticData/CommonStaticData.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"

namespace vettle {

void OnBattleEnd(Behaviour& screen, const std::function<void()>& react) {
    const auto end = [react](const auto&) { react(); };
    screen.Listen(Services().events.On<EventType::OnVictory>(), end);
    screen.Listen(Services().events.On<EventType::OnDefeat>(), end);
    screen.Listen(Services().events.On<EventType::OnRetreat>(), end);
}

void LeaveBattlePopUp::DoInitialize() {
    // for example "Leave the battle? You will lose it."
    const std::string text = Translate(payload.question, payload.refund);
    const std::size_t end = std::min(text.find('?'), text.size() - 1) + 1;
    _question->text = text.substr(0, end);
    _consequence->text = text.substr(std::min(text.size(), end + 1));
    _retreatButton->OnClick([this] { OnRetreatBattleClick(); });
    _stayButton->OnClick([this] { OnStayBattleClick(); });
    PressOnBackKey(*_stayButton);
    OnBattleEnd(*this, [this] { CloseAsync(); });
}

void LeaveBattlePopUp::OnRetreatBattleClick() {
    GivePressFeedback(GameSound::ClickTab, HapticPreset::LightImpact);
    const LeaveBattlePayload chosen = payload; // a copy, since `payload` ends with this pop-up
    CloseAsync();
    if (chosen.onLeave)
        chosen.onLeave();
    else if (chosen.battle)
        chosen.battle->FinishStartedBattle(chosen.battle->GetLeaveBattleResult());
}

void LeaveBattlePopUp::OnStayBattleClick() {
    GivePressFeedback(GameSound::ClickBack, HapticPreset::LightImpact);
    if (payload.battle && payload.battle->currentRobot) {
        payload.battle->currentRobot->UpdateMarker(true);
        payload.battle->SelectAbility(payload.battle->player.ability); // marks its targets again
    }
    CloseAsync();
}

void BattleEffectsPopupEntry::Initialize(const SkillEffect& effect) {
    _effectEntry->Initialize({.effectConfig = effect.config,
                              .now = {effect.levelIndex, effect.chance},
                              .abilityDescriptionType = AbilityDescriptionType::White});
    _durationText->text = effect.GetDurationText();
    const auto* const abilities = Services().resourceContainer.GetResourceProvider<AbilitiesResourceProvider>();
    const auto* const look = abilities ? abilities->GetAbilityEffectStaticData(effect.config->effectId) : nullptr;
    if (look) _durationText->color = StaticData().colors->GetColorForEffect(look->type).ToColor();
}

void BattleEffectsPopupView::DoInitialize() {
    const std::vector<SkillEffectPtr>& effects = payload.unit->skills.GetSkillEffects();
    for (const SkillEffectPtr& effect : effects)
        _effectEntryTemplate.Instantiate(_effectsHolder->Content()).Initialize(*effect);
    _emptyText->SetActive(effects.empty());
    CloseOn(*_closeButton);
    OnBattleEnd(*this, [this] { CloseAsync(); });
}

} // namespace vettle
