#include "Gameplay/BattleViews/BattleViews.h"

#include "Gameplay/BattleViews/BattleScene.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/GameServices.h"
#include "Services/Sound/AudioService.h"

namespace vettle {
namespace {

class BattleViews : public BattlePresentation {
public:
    explicit BattleViews(BattleScene& scene) : _scene(scene) {}
    ~BattleViews() override {
        if (_scene) _scene->Destroy();
    }

    Task<> AnnounceSkillAsync(UnitPtr robot, AbilityPtr ability) override {
        return _scene ? _scene->AnnounceSkillAsync(std::move(robot), std::move(ability)) : Now();
    }
    Task<> ShowSkillAsync(SkillPresentation show) override {
        return _scene ? _scene->skill.ShowAsync(std::move(show)) : BattlePresentation::ShowSkillAsync(std::move(show));
    }
    Task<> ShowEffectAsync(UnitPtr robot, std::shared_ptr<const SkillEffect> effect, bool isTick) override {
        return _scene ? _scene->ShowEffectAsync(std::move(robot), std::move(effect), isTick) : Now();
    }
    Task<> ShowPassiveAsync(PassivePresentation show) override {
        return _scene ? _scene->ShowPassiveAsync(std::move(show)) : Now();
    }
    Task<> ShowDeathAsync(UnitPtr robot) override { return _scene ? _scene->ShowDeathAsync(std::move(robot)) : Now(); }
    Task<> ShowFallAndRiseAsync(PassivePresentation show) override {
        return _scene ? _scene->ShowFallAndRiseAsync(std::move(show)) : Now();
    }
    Task<> ShowWaveAsync(Units enemies) override { return _scene ? _scene->ShowWaveAsync(std::move(enemies)) : Now(); }
    Task<> WaitFramesAsync(int count) override { return _scene ? EndOfFrame(count) : Now(); }

    void OnUnitSpawned(const UnitPtr& unit) override {
        if (_scene) _scene->AddUnit(unit);
    }
    void OnUnitMoved(const UnitPtr& unit) override {
        if (_scene) _scene->MoveUnit(unit);
    }
    void OnUnitGone(const UnitPtr& unit) override {
        if (_scene) _scene->RemoveUnit(unit);
    }
    void OnStateChanged(const UnitPtr& unit) override {
        if (UnitView* const view = Find(unit)) view->RefreshState();
    }
    void OnEffectsChanged(const UnitPtr& unit) override {
        if (UnitView* const view = Find(unit)) view->RefreshEffects();
    }
    void OnHpChanged(const UnitPtr& unit, HpChange kind, float change) override {
        if (_scene) _scene->ShowHpChange(unit, kind, change);
    }
    void OnHit(const UnitPtr& victim, const DamageResult& damage) override {
        if (_scene) _scene->ShowHit(victim, damage);
    }
    void OnHealed(const UnitPtr& unit, float amount) override {
        if (_scene) _scene->ShowHeal(unit, amount);
    }
    void OnAbilityPrepared(const UnitPtr& robot, const AbilityPtr& ability) override {
        if (_scene) _scene->skill.Prepare(robot, ability);
    }
    void OnTurnSkipped(const UnitPtr&) override { Services().audio.PlaySound(GameSound::SkipTurn); }
    void OnBossPreview(const UnitLevelData* boss) override {
        if (_scene) _scene->ShowBossPreview(boss);
    }
    void OnBattleOver() override {
        if (_scene) _scene->StopAnimations();
    }

private:
    UnitView* Find(const UnitPtr& unit) const { return _scene ? _scene->Find(unit) : nullptr; }

    const Handle<BattleScene> _scene;
};

} // namespace

std::shared_ptr<BattlePresentation> CreateBattleViews(const TemplateId& environment) {
    auto& scene = Build<BattleScene>(Stage::Current().scenes.Active(), "BattleScene");
    scene.ShowBattleground(environment);
    return std::make_shared<BattleViews>(scene);
}

} // namespace vettle
