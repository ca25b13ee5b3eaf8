#include "Gameplay/BattleViews/StagedSkill.h"

#include "Gameplay/BattleViews/BattleLooks.h"
#include "Gameplay/BattleViews/BattleMode.h"
#include "Gameplay/BattleViews/BattleScene.h"
#include "Gameplay/BattleViews/BattleTemplates.h"
#include "Gameplay/Battles/Battle.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/Sorting.h"
#include "Services/Device/VibrationService.h"
#include "Services/GameServices.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/Robots/RobotContainer.h"
#include "Services/Sound/AudioService.h"
#include "Services/Utils/Chance.h"

namespace vettle {
namespace {

constexpr float kPopUpSpace = 1.9f; // space above a fighter for its pop-up texts, in metres

template <class T> T GetOrDefault(const List<T>& list, int index, T defaultValue) {
    return index < list.Size() ? list[index] : list.IsEmpty() ? defaultValue : list[list.Size() - 1];
}

void MoveToPose(UnitView& view, Vector2 metres, Vector2 offset, float size, Duration length) {
    const Unit& unit = *view.GetUnit();
    const float own = GetFigureScale(unit.size);
    view.SetBarVisible(false);
    view.MoveTo(GetPosedPlace(metres, size * own), {});
    view.DriftBy(offset * kUnitsPerMetre, length);
}

Box PlaceOf(const UnitView& view) { // in metres, with space for pop-up texts
    const Vector2 centre = view.CentrePoint().Position(), reach{view.Radius(), view.Radius()};
    return {centre - reach, centre + reach + Vector2{0, kPopUpSpace}};
}

Vector2 PlaceOf(const UnitView& view, std::string_view bone) { // the bone's position in the scene
    return Vector2(view.LocalPosition()) + view.Figure().PointAt(bone);
}

// Returns the camera's offset from the middle of the fighters, which the weights in the ability's data cause. Zero if
// all weights are equal.
Vector2 CalculateCameraShift(const AbilityStaticData& look, const UnitView& robot,
                             const std::vector<UnitView*>& victims) {
    const auto middle = [](const UnitView& view) { return Vector2(view.CentrePoint().Position()); };
    Vector2 plain = middle(robot), weighed = plain * look.unitWeight;
    float count = 1, weight = look.unitWeight;
    for (int i = 0; i < static_cast<int>(victims.size()); ++i) {
        const float own = GetOrDefault(look.enemyUnitWeight, i, 1.0f);
        plain = plain + middle(*victims[i]);
        weighed = weighed + middle(*victims[i]) * own;
        ++count;
        weight += own;
    }
    return weight > 0 ? weighed * (1 / weight) - plain * (1 / count) : Vector2();
}

void ShowParticlesOn(UnitView& victim, const AbilityStaticData& look) {
    for (const AbilityParticlesStaticData& particles : look.onVictimParticles)
        victim.ShowEffect(particles, UnitView::effectLife);
}

} // namespace

StagedSkill::StagedSkill(Node& scene) : Attachment(scene), _scene(static_cast<BattleScene&>(scene)) {}

Task<> StagedSkill::ShowAsync(SkillPresentation show) {
    const bool isAttack = show.ability->Config().skillType == SkillType::Attack;
    return _show.Start([&] { return isAttack ? ShowAttackAsync(show) : ShowSupportAsync(show); });
}

void StagedSkill::Prepare(const UnitPtr& robot, const AbilityPtr& ability) {
    for (const auto& [effect, isOver] : std::exchange(_preparation, {}))
        if (effect) effect->Destroy();
    UnitView* const view = ability && ability->staticData ? _scene.Find(robot) : nullptr;
    UnitView* const last = std::exchange(_preparing, {}).Get();
    if (last && last != view) last->Prepare("");
    if (!view) return;
    PlaySoundIfSet(ability->staticData->preparationSound);
    view->Prepare(ability->staticData->prepareToActionAnimation.View());
    _preparing = *view;
    for (const AbilityParticlesStaticData& particles : ability->staticData->preparationParticles)
        if (View* const effect = view->ShowEffect(particles))
            _preparation.emplace_back(*effect, particles.destroyBeforeAction);
}

// Some effects of the preparation end when the robot starts to move, the others when it strikes.
void StagedSkill::ShowAction(UnitView& robot, const AbilityStaticData& look) {
    for (const auto& [effect, isBeforeAction] : _preparation)
        if (effect && isBeforeAction) effect->Destroy();
    for (const AbilityParticlesStaticData& particles : look.actionParticles)
        if (View* const effect = robot.ShowEffect(particles, UnitView::effectLife)) _particles.emplace_back(*effect);
}

// Some abilities lower the music until the blow is over. The end of the sound can't restore it, since a muted sound
// never reports its end.
void StagedSkill::PlayExecuteSound(const AbilityStaticData& look) {
    PlaySoundIfSet(GetRandomElement(look.executeSound));
    if (!look.fadeMusicWhileSkill) return;
    _musicFade = Seconds(look.fadeDuration);
    Services().audio.MusicVolume(look.fadeValue, *_musicFade);
}
void StagedSkill::RestoreMusicVolume() {
    if (const auto fade = std::exchange(_musicFade, std::nullopt)) Services().audio.MusicVolume(1, *fade);
}

Task<> StagedSkill::ShowAttackAsync(SkillPresentation show) {
    const AbilityStaticData* const look = show.ability->staticData;
    UnitView* const robot = _scene.Find(show.robot);
    if (!look || !robot) {
        LogError("no appearance data or view for the ability " + std::string(show.ability->Config().abilityId.View()));
        co_return;
    }
    SetAttackInProgress(true);
    ShowAction(*robot, *look);
    co_await robot->PlayUntilAsync(look->animationName.String(), "Attack");
    Prepare(nullptr, nullptr);
    if (show.robot->battle.IsBattleFinished()) co_return SetAttackInProgress(false); // the player left during the swing
    PlayExecuteSound(*look);
    co_await ShowFrozenHitAsync(show);
    co_await ReturnAsync(show.robot, show.victims);
}

Task<> StagedSkill::ShowFrozenHitAsync(SkillPresentation show) {
    const AbilityStaticData& look = *show.ability->staticData;
    UnitView* const robot = _scene.Find(show.robot);
    if (!robot) co_return; // the robot left the battle during its animation
    std::vector<UnitView*> victims = _scene.FindAll(show.victims);
    std::erase(victims, robot);
    const BattleMode* const mode = Services().battleModes.Current();
    if (mode && mode->IsNearestVictimFirst())
        std::ranges::stable_sort(victims, std::less(), [x = robot->LocalPosition().x](const UnitView* victim) {
            return std::abs(victim->LocalPosition().x - x);
        });
    _scene.camera.isHeld = true;
    HideOthers(show);
    if (Battleground* const place = _scene.GetBattleground(); place && !look.backgroundMaterial.color.IsNull())
        place->SetMaterial(look.backgroundMaterial.Make());
    MoveAllToPoses(show, *robot, victims);
    _missedVictims.clear();
    show.hit();
    for (UnitView* victim : victims) ShowHitReaction(*victim, *robot, look);
    std::erase_if(victims, [this](UnitView* victim) { return HasItem(_missedVictims, victim); });
    ShowParticles(look, *robot, victims);
    Services().vibration.Vibrate();
    co_await Delay(Seconds(look.duration));
}

void StagedSkill::MoveAllToPoses(const SkillPresentation& show, UnitView& robot,
                                 const std::vector<UnitView*>& victims) {
    const AbilityStaticData& look = *show.ability->staticData;
    const Duration length = Seconds(look.duration);
    // The data of the player's robots describes them on the left side.
    const bool isMirrored = show.robot->team == Team::Enemy && !show.robot->container->IsEnemy();
    const Vector2 side{isMirrored ? -1.0f : 1.0f, 1};
    const int count = static_cast<int>(victims.size());
    MoveToPose(robot, Vector2(look.unitPosition) * side, Vector2(look.unitOffset) * side, look.unitSize, length);
    robot.SetInFront(count + 2);
    robot.RemovePopUps();
    robot.SetTimeScale(0.04f);
    for (int i = 0; i < count; ++i) {
        MoveToPose(*victims[i], Vector2(GetOrDefault(look.enemyUnitPosition, i, {})) * side,
                   Vector2(GetOrDefault(look.enemyUnitOffset, i, {})) * side, GetOrDefault(look.enemyUnitSize, i, 1.0f),
                   length);
        victims[i]->SetInFront(count - i + 1);
        victims[i]->RemovePopUps(); // so that only the texts of this blow are visible
    }
    Box all = PlaceOf(robot);
    for (const UnitView* victim : victims) all = Join(all, PlaceOf(*victim));
    _scene.camera.ZoomTo(all, all.Centre() + CalculateCameraShift(look, robot, victims), look);
}

void StagedSkill::ShowHitReaction(UnitView& victim, const UnitView& robot, const AbilityStaticData& look) {
    const SkeletonStaticData* const skeleton = victim.Skeleton();
    if (HasItem(_missedVictims, &victim)) {
        victim.Play("Dodge");
        victim.DriftBy({victim.LocalPosition().x < robot.LocalPosition().x ? -130.0f : 130.0f, 0}, Seconds(0.25));
    } else
        victim.Play(skeleton && !skeleton->damageAnimation.IsEmpty() ? skeleton->damageAnimation.View() : "Hit");
    victim.SetTimeScale(0.4f / std::max(0.1f, look.duration));
}

void StagedSkill::ShowParticles(const AbilityStaticData& look, UnitView& robot, const std::vector<UnitView*>& victims) {
    const auto show = [&](const TemplateId& id, Vector2 place, float rotation = 0) {
        View* const effect = InstantiateBattleTemplate<View>(id, _scene);
        if (!effect) return;
        SetSorting(*effect, SortingLayer::Effects, 50);
        effect->anchoredPosition = Vector3(place);
        effect->rotation = rotation;
        if (robot.GetUnit()->team == Team::Enemy) effect->scale = Vector3(-1, 1, 1);
        _particles.emplace_back(*effect);
    };
    // Effects for a single target fly from the robot's hand to the target. Effects for all targets cover the whole
    // scene.
    Vector2 place;
    float rotation = 0;
    if (look.targets == 1) {
        place = PlaceOf(robot, "right_hand");
        const Vector2 direction = victims.empty() ? Vector2{1, 0} : PlaceOf(*victims[0], "torso") - place;
        // Not atan2: effects that fly to the left are mirrored.
        rotation = ToDegrees(std::atan(direction.y / direction.x));
    }
    for (const TemplateId& id : look.particleTemplates) show(id, place, rotation);
    show(GetBattleEffect().fullScreenEffect, {});
    for (UnitView* victim : victims) ShowParticlesOn(*victim, look);
}

Task<> StagedSkill::ReturnAsync(UnitPtr robot, Units victims) {
    const Duration length = Seconds(GetBattleEffect().durationback);
    Units all = victims;
    if (!HasItem(all, robot)) all.push_back(robot);
    for (UnitView* view : _scene.FindAll(all)) {
        view->SetTimeScale(1);
        view->ReturnHome(length);
    }
    for (UnitView* view : _scene.Fighters()) view->SetShown(true, length);
    SetAttackInProgress(false);
    RestoreMusicVolume();
    if (Battleground* const place = _scene.GetBattleground()) place->SetMaterial({});
    RemoveParticles();
    _scene.camera.Return(length);
    co_await Delay(length);
    _scene.camera.isHeld = false;
    for (UnitView* view : _scene.FindAll(all)) {
        view->SetBehind();
        view->SetBarVisible(true);
        if (view->GetUnit()->GetState() != UnitState::ReadyForDestroy || view->GetUnit() == robot) view->Idle();
    }
    for (const auto& [view, kind] : std::exchange(_delayedHpChanges, {}))
        if (view) ShowHpChange(*view, kind);
    co_await Delay(Seconds(0.15)); // so that the player sees the damage
}

void StagedSkill::ShowHpChange(UnitView& view, HpChange kind) {
    if (kind != HpChange::None && _scene.camera.isHeld) {
        _delayedHpChanges.emplace_back(view, kind);
        return;
    }
    const UnitHp& hp = view.GetUnit()->hp;
    view.ActiveBar().UpdateHp(hp.GetCurrentHp(), hp.GetDefaultHp(), kind);
}

Task<> StagedSkill::ShowSupportAsync(SkillPresentation show) {
    const AbilityStaticData* const look = show.ability->staticData;
    UnitView* const robot = _scene.Find(show.robot);
    if (!look || !robot) co_return;
    ShowAction(*robot, *look);
    co_await robot->PlayUntilAsync(look->animationName.String(), "Buff");
    Prepare(nullptr, nullptr);
    if (show.robot->battle.IsBattleFinished()) co_return;
    PlayExecuteSound(*look);
    for (UnitView* target : _scene.FindAll(show.victims)) {
        ShowParticlesOn(*target, *look);
        if (target != _scene.Find(show.robot)) target->Play(look->targetActionAnimation.View());
    }
    show.hit();
    Services().vibration.Vibrate();
    if (UnitView* const own = _scene.Find(show.robot)) co_await own->WaitForAnimationEndAsync();
    for (const UnitPtr& each : show.victims)
        if (UnitView* const target = _scene.Find(each)) co_await target->WaitForAnimationEndAsync();
    RestoreMusicVolume();
    for (UnitView* target : _scene.FindAll(show.victims)) target->Idle();
    if (UnitView* const own = _scene.Find(show.robot)) own->Idle();
}

void StagedSkill::HideOthers(const SkillPresentation& show) {
    for (UnitView* view : _scene.Fighters()) {
        const bool isConcerned = view->GetUnit() == show.robot || HasItem(show.victims, view->GetUnit());
        if (!isConcerned) view->SetShown(false, {});
    }
}

void StagedSkill::SetAttackInProgress(bool state) {
    for (UnitView* view : _scene.Fighters()) view->SetAttackInProgress(state);
}

void StagedSkill::RemoveParticles() {
    for (const Handle<View>& effect : std::exchange(_particles, {}))
        if (effect) effect->Destroy();
}

void StagedSkill::StopAnimations() {
    _show.End();
    _delayedHpChanges.clear();
    RestoreMusicVolume();
    RemoveParticles();
    Prepare(nullptr, nullptr);
    SetAttackInProgress(false);
    if (Battleground* const place = _scene.GetBattleground()) place->SetMaterial({});
    _scene.camera.ReturnImmediately();
}

} // namespace vettle
