#include "Gameplay/BattleViews/UnitInformationBar.h"

#include "Gameplay/Battles/RobotSkills.h"
#include "Platform/Engine/Core/Numbers.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/GameServices.h"
#include "Services/Robots/AbilitiesResourceProvider.h"
#include "Services/StaticData/CommonStaticData.h"
#include "Services/Texts/Amounts.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

using namespace std::chrono_literals;

// Effects

void SkillEffectIcon::Show(const SkillEffect& effect) {
    _effect = &effect;
    const auto* const abilities = Services().resourceContainer.GetResourceProvider<AbilitiesResourceProvider>();
    const SkillEffectStaticData* const look =
        abilities ? abilities->GetAbilityEffectStaticData(effect.config->effectId) : nullptr;
    _imagePreview->SetActive(look);
    if (look) _imagePreview->sprite = look->GetIcon(effect.levelIndex).String();
    if (look) _textTurn->color = StaticData().colors->GetColorForEffect(look->type).ToColor();
    _textTurn->text = effect.GetDurationText();
}

void SkillEffectIcon::Activate() {
    scale = Vector3(1.7f, 1.7f, 1);
    _activation.Start(ScaleTo(*this, 1, 0.5s));
}

// Elements

void UnitElement::UpdateElement(ElementType element) {
    _element->SetActive(element != ElementType::None);
    if (element == ElementType::None) return _weakness->SetActive(false);
    _element->sprite = "element_" + std::string(ColorOf(element));
}

// Hit points

void UnitInformationBar::Initialize(Team team, std::function<void()> onEffectsClicked) {
    _actual->color = Stage::Current().look.GetColor(team == Team::Enemy ? "bad" : "good");
    _effectsButton->OnClick(std::move(onEffectsClicked));
    _effectsButton->catchesTouches = false; // until there is an effect to explain
    _elementType->UpdateElement(ElementType::None);
}

void UnitInformationBar::UpdateHp(float current, float maximum, HpChange kind, Duration delay) {
    const float ratio = maximum > 0 ? std::clamp(current / maximum, 0.0f, 1.0f) : 0;
    _filling.Kill();
    _counting.Kill();
    _previewing.Kill();
    const auto showNumber = [this](float hp) {
        _savedHp = hp;
        _hpText->text = FormattedAmount(RoundedHalfToEven<int>(hp));
    };
    if (kind == HpChange::None) {
        _actual->fillAmount = _preview->fillAmount = ratio;
        return showNumber(maximum);
    }
    constexpr Duration kLength = 1s;
    _preview->group.alpha = kind == HpChange::Damage ? 1 : 0;
    if (kind == HpChange::Heal) _preview->fillAmount = ratio;
    const auto after = [delay](Motion motion) { return Sequence().Pause(delay).Append(std::move(motion)); };
    _filling.Start(after(Move(*_actual, _actual->fillAmount, ratio, kLength)), {.boundTo = TargetOf(*this)});
    _counting.Start(after(ChangeTo([this] { return _savedHp; }, current, kLength, showNumber).With(Ease::Linear)),
                    {.boundTo = TargetOf(*this)});
    if (kind == HpChange::Damage) // the lost part stays visible for a moment
        _previewing.Start(
            Sequence().Pause(delay + Duration(kLength)).Append(Move(*_preview, _preview->fillAmount, ratio, 0.35s)),
            {.boundTo = TargetOf(*this)});
}

void UnitInformationBar::SetProgressBarAndEffectsActive(bool state) {
    _progressBarParent->SetActive(state);
    _elementType->SetActive(state);
    _effectsButton->SetActive(state);
}

void UnitInformationBar::UpdateEffects(const RobotSkills& skills) {
    const auto& effects = skills.GetSkillEffects();
    _effectsButton->catchesTouches = !effects.empty();
    std::vector<SkillEffectIcon*> icons = _effectsHolder->FindAllBelow<SkillEffectIcon>();
    while (icons.size() < effects.size()) icons.push_back(&_effectIcon.Instantiate(*_effectsHolder));
    for (std::size_t i = 0; i < icons.size(); ++i) {
        icons[i]->SetActive(i < effects.size());
        if (i < effects.size()) icons[i]->Show(*effects[i]);
    }
    const float room = _effectsButton->Size().x; // the space beside it belongs to the next fighter
    const float factor = room / std::max(room, _effectsHolder->PreferredSize(room).x);
    _effectsHolder->scale = Vector3(factor, factor, 1);
}

void UnitInformationBar::ActivateEffect(const SkillEffect& effect) {
    for (SkillEffectIcon* icon : _effectsHolder->FindAllBelow<SkillEffectIcon>())
        if (icon->IsActiveSelf() && icon->Effect() == &effect) icon->Activate();
}

void UnitInformationBar::Fade(float alpha) { _fading.Start(FadeTo(*this, alpha, 0.2s)); }
void UnitInformationBar::Show() {
    group.alpha = 0; // while it was inactive, it kept its last opacity
    Fade(1);
}
void UnitInformationBar::Hide() { Fade(0); }

// Names

void UnitNameBar::Initialize(Team team, const std::string& name, ElementType element,
                             std::function<void()> onRemoveClicked) {
    SetBox(team == Team::Enemy ? "theirName" : "ourName");
    catchesTouches = false;
    _name->text = name;
    _element->UpdateElement(element);
    _element->SetActive(element != ElementType::None);
    _isOurs = team == Team::Player;
    _removeButton->ignoresLayout = true;
    _removeButton->OnClick(std::move(onRemoveClicked));
    SetRemoveButtonActive(false);
}

void UnitNameBar::SetRemoveButtonActive(bool state) {
    _removeButton->SetActive(state);
    _swapIcon->SetActive(_isOurs && !state);
}

} // namespace vettle
