#include "Gameplay/BattleViews/BattleScene.h"

#include "Gameplay/BattleViews/BattleTemplates.h"
#include "Gameplay/Battles/Battle.h"
#include "Gameplay/Battles/SkillExecution.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/UI/Screen.h"
#include "Services/Battles/BattleResourceProvider.h"
#include "Services/Device/VibrationService.h"
#include "Services/Events/EventService.h"
#include "Services/GameServices.h"
#include "Services/Map/MapService.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Robots/AbilitiesResourceProvider.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/Robots/RobotContainer.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Scene/TimeScaleService.h"
#include "Services/Scene/VirtualCamerasService.h"
#include "Services/Sound/AudioService.h"
#include "Services/StaticData/CommonStaticData.h"
#include "Services/StaticData/LookData.h"
#include "Services/Utils/Chance.h"
#include "SharedCode/Abilities/PassiveAbilityConfigs.h"
#include "SharedCode/Config/GameConfig.h"
#include "UI/Controls/Translate.h"
#include "UI/Tooltips/UITooltipManager.h"

namespace vettle {
namespace {

using namespace std::chrono_literals;

constexpr float kCameraDistance = 10; // metres
constexpr Vector2 kSeen{8.9f, 5};     // metres from the middle to the edges of the usual screen
constexpr float kHeadroom = 1.9f;     // metres
constexpr float kPunch = 4;           // degrees by which the camera is too near when a blow lands
constexpr Duration kEffectLife = 5s;

const BattleResourceProvider* Resources() {
    return Services().resourceContainer.GetResourceProvider<BattleResourceProvider>();
}
const BattleEffectStaticData& BattleEffect() {
    static const BattleEffectStaticData usual;
    const BattleResourceProvider* const resources = Resources();
    return resources && resources->battleEffect ? *resources->battleEffect : usual;
}
const PopUpsStaticData& PopUps() {
    static const PopUpsStaticData none;
    const BattleResourceProvider* const resources = Resources();
    return resources && resources->popUps ? *resources->popUps : none;
}
const SkillEffectStaticData* LookOf(const SkillEffect& effect) {
    const auto* const abilities = Services().resourceContainer.GetResourceProvider<AbilitiesResourceProvider>();
    return abilities ? abilities->GetAbilityEffectStaticData(effect.config->effectId) : nullptr;
}

void PlaySound(const AudioContainer& sound) {
    if (!sound.name.IsEmpty()) Services().audio.PlaySound(sound);
}

// Its name, whom it harms or helps, and whether it reaches one or all.
TextPopUpPayload AnnouncementOf(const AbilityContainer& ability) {
    const AbilityConfig& config = ability.Config();
    const auto* const resources = Services().resourceContainer.GetResourceProvider<AbilitiesResourceProvider>();
    return {.text = Translate(ability.staticData->nameLocalizationKey),
            .icon = ability.staticData->sprite.String(),
            .kind = resources->abilitySprites->GetSkillTypeIcon(config.skillType, config.target).String(),
            .kindColor = StaticData().colors->GetColorForSkillType(config.skillType).ToColor()};
}

std::string Signed(char sign, float value) { return sign + std::to_string(static_cast<int>(value)); }

float AngleOf(float halfHeight) { return 2 * std::atan(halfHeight / kCameraDistance) * 57.2957795f; }
float ScreenAspect() {
    const Vector2 pixels = Screen::Current().Pixels();
    return pixels.x / pixels.y;
}

template <class T> T At(const List<T>& list, int index, T usual) {
    return index < list.Size() ? list[index] : list.IsEmpty() ? usual : list[list.Size() - 1];
}

} // namespace

BattleScene::BattleScene() {
    _placesParts = true;
    scale = Vector3(1 / kMetre, 1 / kMetre, 1);
}

void BattleScene::OnCreated() {
    Listen(Services().events.On<EventType::OnVictory>(), [this](const auto&) { LetCheer(Team::Player); });
    Listen(Services().events.On<EventType::OnDefeat>(), [this](const auto&) { LetCheer(Team::Enemy); });
    if (Screen::Current().MainCamera()) return FitCamera();
    auto& camera = Build<Camera>(*Parent(), "Camera");
    camera.tag = Camera::mainTag;
    camera.orthographicSize = kSeen.y;
    FitCamera();
}

void BattleScene::ShowBattleground(const TemplateId& environment) {
    if (_battleground) _battleground->Destroy();
    Battleground* place = InstantiateBattleTemplate<Battleground>(environment, *this);
    if (!place) place = InstantiateBattleTemplate<Battleground>(TemplateId("Battleground/Junkyard"), *this);
    _battleground = place ? Handle<Battleground>(*place) : Handle<Battleground>();
}

void BattleScene::ShowBossPreview(const UnitLevelData* boss) {
    if (boss) SendWinnersHome();
    if (_bossPreview) _bossPreview->Destroy();
    _bossPreview = {};
    if (!boss) return;
    auto& preview = Build<BossFightNpcPreview>(*this, "BossFightNpcPreview");
    preview.Initialize(*boss);
    _bossPreview = preview;
}

// The camera

// Everybody is seen on a screen of any shape.
void BattleScene::FitCamera() {
    VirtualCamera* const camera = Services().cameras.GetCurrentVirtualCamera();
    if (!camera || _isFrozen || _zoom.IsPlaying()) return;
    camera->lens.isOrthographic = false;
    camera->lens.fieldOfView = AngleOf(std::max(kSeen.y, kSeen.x / ScreenAspect()));
}

void BattleScene::OnLateUpdate() {
    FitCamera();
    const Camera* const camera = Screen::Current().MainCamera();
    if (_battleground && camera) _battleground->Follow(Vector2(camera->Position()) * kMetre);
}

// Fighters

UnitView* BattleScene::Find(const Unit& unit) const {
    const auto found = std::ranges::find(_views, &unit, &decltype(_views)::value_type::first);
    return found == _views.end() ? nullptr : found->second.Get();
}

std::vector<UnitView*> BattleScene::FindAll(const Units& units) const {
    std::vector<UnitView*> found;
    for (const UnitPtr& unit : units)
        if (UnitView* const view = Find(unit)) found.push_back(view);
    return found;
}

UnitPlace BattleScene::PlaceOf(const Unit& unit) const {
    UnitPlace place = GetUnitPlace(unit.team, unit.spawnPoint, unit.size, unit.battle.enemy->layout);
    place.scale *= unit.scale;
    return place;
}

// The lower somebody stands, the nearer he is.
static int OrderOf(const UnitPlace& place) { return static_cast<int>(-place.feet.y / 10); }

void BattleScene::SendWinnersHome() {
    for (const Handle<UnitView>& winner : std::exchange(_winners, {}))
        if (winner) winner->Destroy();
}

void BattleScene::LetCheer(Team winner) {
    _cheering = winner;
    for (const auto& [unit, view] : _views)
        if (view && !unit->hp.IsDeath()) Rest(*view);
}

void BattleScene::Rest(UnitView& view) const { _cheering == view.GetUnit()->team ? view.Cheer() : view.Idle(); }

void BattleScene::AddUnit(const UnitPtr& unit) {
    _cheering.reset();
    SendWinnersHome();
    const char* const name = unit->team == Team::Enemy ? "EnemyRobot_" : "PlayerRobot_";
    auto& view = Build<UnitView>(*this, name + std::to_string(unit->positionIndex));
    _views.emplace_back(unit.get(), view);
    const UnitPlace place = PlaceOf(*unit);
    view.Initialize(unit, place, OrderOf(place));
    Listen(view.clicked, [](const UnitPtr& tapped) {
        if (!Services().tooltips.IsToolTipHiddenDuringCurrentTouch()) // that was all he wanted
            tapped->battle.ClickUnit(tapped, Services().input.IsLongTouch());
    });
    Listen(view.effectsBarClicked, [](const UnitPtr& tapped) {
        if (!tapped->skills.GetSkillEffects().empty())
            tapped->battle.events.Raise(EventType::OnClickedUnitEffectsBar{tapped});
    });
    Listen(view.removeClicked,
           [](const UnitPtr& tapped) { tapped->battle.events.Raise(EventType::OnClickedUnitRemove{tapped}); });
}

void BattleScene::MoveUnit(const UnitPtr& unit) {
    const UnitPlace place = PlaceOf(*unit);
    const Duration length = unit->team == Team::Player && unit->battle.IsBattleStarted() ? 0.5s : 0s;
    if (UnitView* const view = Find(unit)) view->MoveHome(place, OrderOf(place), length);
}

void BattleScene::RemoveUnit(const UnitPtr& unit) {
    UnitView* const view = Find(unit);
    std::erase_if(_views, [&](const auto& entry) { return entry.first == unit.get(); });
    if (!view) return;
    const bool isFallen = unit->hp.IsDeath() && unit->battle.IsBattleStarted();
    if (isFallen)
        view->DestroyAfter(1s); // its parts are still lying there
    else if (unit->battle.IsBattleFinished())
        _winners.emplace_back(*view);
    else
        view->Destroy();
}

Task<> BattleScene::ShowWaveAsync(Units enemies) {
    const bool isAnnounced = !enemies.empty() && enemies.front()->battle.IsBattleStarted();
    const Task<> words = Delay(isAnnounced ? Seconds(GameConfig::WaveChangeTransitionDuration) : Duration());
    for (UnitView* view : FindAll(enemies)) view->group.alpha = 0;
    for (std::size_t i = 0; i < enemies.size(); ++i) {
        UnitView* const view = Find(enemies[i]);
        if (!view) continue;
        view->SetShown(true, 0.15s);
        const UnitPlace place = PlaceOf(*enemies[i]);
        view->MoveTo({place.feet + Vector2{120, 0}, place.scale}, {});
        view->ReturnHome(0.3s);
        if (const SkeletonStaticData* const skeleton = view->Skeleton())
            view->ShowEffect(skeleton->showEffect, "ground", kEffectLife);
        if (enemies[i]->enemy && !enemies[i]->enemy->music.name.IsEmpty())
            PlaySound(enemies[i]->enemy->music);
        else
            Services().audio.PlaySound(GameSound::UnitAppearanceSequence);
        co_await Delay(0.2s);
    }
    co_await Delay(0.3s);
    co_await words; // nobody strikes behind them
}

// Hits

void BattleScene::ShowHpChange(const UnitPtr& unit, HpChange kind, float change) {
    UnitView* const view = Find(unit);
    if (!view) return;
    if (kind != HpChange::None && _isFrozen)
        _waitingBars.emplace_back(*view, kind);
    else
        view->ActiveBar().UpdateHp(unit->hp.GetCurrentHp(), unit->hp.GetDefaultHp(), kind);
    if (change < 0) view->PlayDamageSound();
}

void BattleScene::ShowHit(const UnitPtr& victim, const DamageResult& damage) {
    UnitView* const view = Find(victim);
    if (!view) return;
    const float amount = static_cast<float>(damage.finalDamage.totalDamage);
    const bool isTold = damage.elementType != ElementType::None &&
                        Services().tutorial.IsTutorialCompleted(TutorialType::Tutorial_Phase_1);
    const std::string element = !isTold                             ? ""
                                : damage.elementBonusMultiplier > 1 ? Translate("txt_common_weakness")
                                                                    : Translate("txt_common_resist");
    if (damage.isCrit && amount > 0) // a miss may be a critical one
        view->ShowPopUp(PopUps().criticalHit, {Signed('-', amount)});
    else if (amount > 0)
        view->ShowPopUp(PopUps().damage, {Signed('-', amount), element});
    else
        view->ShowPopUp(PopUps().dodge, {});
    if (amount <= 0) {
        _missed.push_back(view);
        return Services().audio.PlaySound(GameSound::AttackMiss);
    }
    view->Flash({1, 1, 1, damage.isCrit ? 0.95f : 0.75f}, 0.3s);
}

void BattleScene::ShowHeal(const UnitPtr& unit, float amount) {
    UnitView* const view = Find(unit);
    if (!view) return;
    view->QueuePopUp(PopUps().heal, {Signed('+', amount)});
    if (const SkeletonStaticData* const skeleton = view->Skeleton())
        view->ShowEffect(skeleton->healEffect, "torso", kEffectLife);
}

// Skills

// The music steps back for some of them, until the blow is over: a sound that isn't heard never tells its end.
void BattleScene::PlayExecuteSound(const AbilityStaticData& look) {
    PlaySound(GetRandomElement(look.executeSound));
    if (!look.fadeMusicWhileSkill) return;
    _musicFade = Seconds(look.fadeDuration);
    Services().audio.MusicVolume(look.fadeValue, *_musicFade);
}
void BattleScene::RaiseMusic() {
    if (const auto fade = std::exchange(_musicFade, std::nullopt)) Services().audio.MusicVolume(1, *fade);
}

void BattleScene::PrepareAbility(const UnitPtr& robot, const AbilityPtr& ability) {
    for (const auto& [effect, isOver] : std::exchange(_preparation, {}))
        if (effect) effect->Destroy();
    if (UnitView* const last = std::exchange(_preparing, {}).Get()) last->EndPreparation();
    UnitView* const view = Find(robot);
    if (!view || !ability || !ability->staticData) return;
    PlaySound(ability->staticData->preparationSound);
    view->Prepare(ability->staticData->prepareToActionAnimation.View());
    _preparing = *view;
    for (const AbilityParticlesStaticData& particles : ability->staticData->preparationParticles)
        if (View* const effect = view->ShowEffect(particles.particleTemplate, particles.bone.View()))
            _preparation.emplace_back(*effect, particles.destroyBeforeAction);
}

// Some of what shows that an ability is chosen goes before the robot moves, the rest when it strikes.
void BattleScene::ShowAction(UnitView& robot, const AbilityStaticData& look) {
    for (const auto& [effect, isBeforeAction] : _preparation)
        if (effect && isBeforeAction) effect->Destroy();
    PlayExecuteSound(look);
    for (const AbilityParticlesStaticData& particles : look.actionParticles)
        if (View* const effect = robot.ShowEffect(particles.particleTemplate, particles.bone.View(), kEffectLife))
            _particles.emplace_back(*effect);
}

Task<> BattleScene::AnnounceSkillAsync(UnitPtr robot, AbilityPtr ability) {
    PrepareAbility(robot, ability);
    UnitView* const view = Find(robot);
    if (view) view->DropPopUps(); // of its last turn
    if (view && ability->staticData) view->ShowPopUp(TemplateId("PopUp/Ability"), AnnouncementOf(*ability));
    // Before the first blow of all the player looks around.
    if (robot->team == Team::Enemy) co_await Delay(robot->battle.MovesMade() == 0 ? 1.2s : 0.5s);
}

Task<> BattleScene::ShowSkillAsync(SkillShow show) {
    const bool isBlow = show.ability->Config().skillType == SkillType::Attack;
    return _show.Start([&] { return isBlow ? ShowBlowAsync(show) : ShowHelpAsync(show); });
}

Task<> BattleScene::ShowBlowAsync(SkillShow show) {
    const AbilityStaticData* const look = show.ability->staticData;
    UnitView* const robot = Find(show.robot);
    if (!look || !robot) {
        LogError("nobody has drawn the ability " + std::string(show.ability->Config().abilityId.View()));
        co_return;
    }
    SetAttackInProgress(true);
    ShowAction(*robot, *look);
    co_await robot->PlayUntilAsync(look->animationName.String(), "Attack");
    PrepareAbility(nullptr, nullptr);
    co_await FreezeAsync(show);
    co_await ReturnAsync(show.robot, show.victims, true);
}

// Only those whom it concerns are seen, closer, and time seems to stand still.
Task<> BattleScene::FreezeAsync(SkillShow show) {
    const AbilityStaticData& look = *show.ability->staticData;
    const Duration length = Seconds(look.duration);
    UnitView* const found = Find(show.robot);
    if (!found) co_return; // it left the battle while it swung
    UnitView& robot = *found;
    std::vector<UnitView*> victims = FindAll(show.victims);
    std::erase(victims, &robot);
    if (Services().map.GetCurrentLevelMode() == LevelModes::Tower) // the nearest takes the first pose
        std::ranges::stable_sort(victims, std::less(), [x = robot.LocalPosition().x](const UnitView* victim) {
            return std::abs(victim->LocalPosition().x - x);
        });
    _isFrozen = true;
    HideOthers(show);
    if (_battleground && !look.backgroundMaterial.color.IsNull())
        _battleground->SetMaterial(look.backgroundMaterial.Make());

    // The data of the player's robots tells how it looks from the left.
    const bool isMirrored = show.robot->team == Team::Enemy && !show.robot->container->IsEnemy();
    const Vector2 side{isMirrored ? -1.0f : 1.0f, 1};
    Pose(robot, Vector2(look.unitPosition) * side, Vector2(look.unitOffset) * side, look.unitSize, length);
    robot.SetInFront(static_cast<int>(victims.size()) + 2);
    robot.DropPopUps();
    robot.SetTimeScale(0.04f);
    for (int i = 0; i < static_cast<int>(victims.size()); ++i) {
        Pose(*victims[i], Vector2(At(look.enemyUnitPosition, i, {})) * side,
             Vector2(At(look.enemyUnitOffset, i, {})) * side, At(look.enemyUnitSize, i, 1.0f), length);
        victims[i]->SetInFront(static_cast<int>(victims.size()) - i + 1);
        victims[i]->DropPopUps(); // what hits them now is read alone
    }
    ZoomTo(look, robot, victims);
    _missed.clear();
    show.hit();
    const auto isMissed = [this](UnitView* victim) { return std::ranges::count(_missed, victim) > 0; };
    for (UnitView* victim : victims) {
        const SkeletonStaticData* const skeleton = victim->Skeleton();
        if (isMissed(victim)) {
            victim->Play("Dodge");
            victim->DriftBy({victim->LocalPosition().x < robot.LocalPosition().x ? -130.0f : 130.0f, 0}, 0.25s);
        } else
            victim->Play(skeleton && !skeleton->damageAnimation.IsEmpty() ? skeleton->damageAnimation.View() : "Hit");
        victim->SetTimeScale(0.4f / std::max(0.1f, look.duration));
    }
    std::erase_if(victims, isMissed);
    ShowParticles(look, robot, victims);
    Services().vibration.Vibrate();
    co_await Delay(length);
}

void BattleScene::Pose(UnitView& view, Vector2 metres, Vector2 offset, float size, Duration length) {
    const Unit& unit = *view.GetUnit();
    const float own = GetUnitPlace(unit.team, 0, unit.size, {}).scale;
    view.SetBarVisible(false);
    view.MoveTo(GetPosedPlace(metres, size * own), {});
    view.DriftBy(offset * kMetre, length);
}

void BattleScene::ZoomTo(const AbilityStaticData& look, UnitView& robot, const std::vector<UnitView*>& victims) {
    VirtualCamerasService& cameras = Services().cameras;
    VirtualCamera* const camera = cameras.GetCurrentVirtualCamera();
    if (!camera) return;
    const auto boxOf = [](const UnitView& view) { // in metres, with room for what flies up
        const Vector2 centre = view.CentrePoint().Position(), reach{view.Radius(), view.Radius()};
        return Box{centre - reach, centre + reach + Vector2{0, kHeadroom}};
    };
    Box all = boxOf(robot);
    for (const UnitView* victim : victims) all = Join(all, boxOf(*victim));
    const Vector2 half = all.Size() * 0.5f;
    const float needed = AngleOf(std::max(half.y, half.x / ScreenAspect()));
    const float usual = camera->lens.fieldOfView;
    _pan.Kill();
    camera->SetPosition(Vector3(all.Centre(), camera->Position().z));
    const float frozen = std::clamp(needed, usual - BattleEffect().zoom, usual);
    _zoom.Start(ChangeFrom(frozen - kPunch, frozen, 0.2s, [camera](float now) {
                    camera->lens.fieldOfView = now;
                }).Of(TargetOf(*camera)));
    const Vector3 from = look.originCameraOffset;
    cameras.ExtensionCameraOffset(from, {});
    cameras.ExtensionCameraOffset(from + look.cameraOffset, Seconds(look.duration));
    cameras.Shake(look.cameraSourceAsset, Seconds(look.duration), Services().timeScale.IsTimeSpeedUp() ? 0.05f : 0.1f);
}

void BattleScene::ShowParticles(const AbilityStaticData& look, UnitView& robot, const std::vector<UnitView*>& victims) {
    const auto show = [&](const TemplateId& id, Vector2 place) {
        View* const effect = InstantiateBattleTemplate<View>(id, *this);
        if (!effect) return;
        SetSorting(*effect, SortingLayer::Effects, 50);
        effect->anchoredPosition = Vector3(place);
        if (robot.GetUnit()->team == Team::Enemy) effect->scale = Vector3(-1, 1, 1);
        _particles.emplace_back(*effect);
    };
    // What hits one flies from the hand, what hits all comes over the whole place.
    const Vector2 hand = Vector2(robot.LocalPosition()) + robot.Figure().PointAt("right_hand");
    for (const TemplateId& id : look.particleTemplates) show(id, look.targets == 1 ? hand : Vector2());
    show(BattleEffect().fullScreenEffect, {});
    for (UnitView* victim : victims)
        for (const AbilityParticlesStaticData& particles : look.onVictimParticles)
            victim->ShowEffect(particles.particleTemplate, particles.bone.View(), kEffectLife);
}

Task<> BattleScene::ReturnAsync(UnitPtr robot, Units victims, bool isBlow) {
    const Duration length = Seconds(BattleEffect().durationback);
    std::vector<UnitView*> all = FindAll(victims);
    if (UnitView* const own = Find(robot); own && std::ranges::count(all, own) == 0) all.push_back(own);
    for (UnitView* view : all) {
        view->SetTimeScale(1);
        view->ReturnHome(length);
    }
    for (const auto& [unit, view] : _views)
        if (view) view->SetShown(true, length);
    SetAttackInProgress(false);
    RaiseMusic();
    if (_battleground) _battleground->SetMaterial({});
    DropParticles();
    if (VirtualCamera* const camera = Services().cameras.GetCurrentVirtualCamera(); camera && isBlow) {
        const float usual = AngleOf(std::max(kSeen.y, kSeen.x / ScreenAspect()));
        _pan.Start(MoveTo(*camera, Vector3(0, 0, camera->Position().z), length));
        _zoom.Start(ChangeTo([camera] { return camera->lens.fieldOfView; }, usual, length,
                             [camera](float now) { camera->lens.fieldOfView = now; })
                        .Of(TargetOf(*camera)));
        Services().cameras.ExtensionCameraOffset({}, length);
    }
    co_await Delay(length);
    _isFrozen = false;
    for (UnitView* view : FindAll(victims)) view->SetBehind();
    if (UnitView* const own = Find(robot)) own->SetBehind();
    for (UnitView* view : FindAll(victims)) {
        view->SetBarVisible(true);
        if (view->GetUnit()->GetState() != UnitState::ReadyForDestroy) view->Idle();
    }
    if (UnitView* const own = Find(robot)) {
        own->SetBarVisible(true);
        own->Idle();
    }
    for (const auto& [view, kind] : std::exchange(_waitingBars, {}))
        if (view) {
            const UnitHp& hp = view->GetUnit()->hp;
            view->ActiveBar().UpdateHp(hp.GetCurrentHp(), hp.GetDefaultHp(), kind);
        }
    if (isBlow) co_await Delay(0.25s); // to see whom it has hurt
}

Task<> BattleScene::ShowHelpAsync(SkillShow show) {
    const AbilityStaticData* const look = show.ability->staticData;
    UnitView* const robot = Find(show.robot);
    if (!look || !robot) co_return;
    ShowAction(*robot, *look);
    co_await robot->PlayUntilAsync(look->animationName.String(), "Buff");
    PrepareAbility(nullptr, nullptr);
    const std::vector<UnitView*> targets = FindAll(show.victims);
    for (UnitView* target : targets) {
        for (const AbilityParticlesStaticData& particles : look->onVictimParticles)
            target->ShowEffect(particles.particleTemplate, particles.bone.View(), kEffectLife);
        if (target != Find(show.robot)) target->Play(look->targetActionAnimation.View());
    }
    show.hit();
    Services().vibration.Vibrate();
    if (UnitView* const own = Find(show.robot)) co_await own->PlayedAsync();
    for (const UnitPtr& each : show.victims)
        if (UnitView* const target = Find(each)) co_await target->PlayedAsync();
    RaiseMusic();
    for (UnitView* target : FindAll(show.victims)) target->Idle();
    if (UnitView* const own = Find(show.robot)) own->Idle();
}

void BattleScene::HideOthers(const SkillShow& show) {
    for (const auto& [unit, view] : _views) {
        const bool isConcerned =
            unit == show.robot.get() ||
            std::ranges::any_of(show.victims, [&](const UnitPtr& victim) { return victim.get() == unit; });
        if (view && !isConcerned) view->SetShown(false, {});
    }
}

void BattleScene::SetAttackInProgress(bool state) {
    for (const auto& [unit, view] : _views)
        if (view) view->SetAttackInProgress(state);
}

void BattleScene::DropParticles() {
    for (const Handle<View>& effect : std::exchange(_particles, {}))
        if (effect) effect->Destroy();
}

void BattleScene::Abandon() {
    SendWinnersHome();
    _show.End();
    _isFrozen = false;
    _waitingBars.clear();
    RaiseMusic();
    DropParticles();
    PrepareAbility(nullptr, nullptr);
    if (_battleground) _battleground->SetMaterial({});
    if (VirtualCamera* const camera = Services().cameras.GetCurrentVirtualCamera()) {
        _pan.Kill();
        _zoom.Kill();
        camera->SetPosition({0, 0, camera->Position().z});
        Services().cameras.ExtensionCameraOffset({}, {});
    }
    for (const auto& [unit, view] : _views) {
        if (!view) continue;
        view->SetBehind();
        view->ReturnHome({});
        view->SetShown(true, {});
        view->SetAttackInProgress(false);
        view->SetBarVisible(true);
        if (!unit->hp.IsDeath()) Rest(*view);
    }
}

// What lasts

Task<> BattleScene::ShowEffectAsync(UnitPtr robot, std::shared_ptr<const SkillEffect> effect, bool isTick) {
    UnitView* const view = Find(robot);
    const SkillEffectStaticData* const look = LookOf(*effect);
    if (!view || !look) co_return;
    view->ActiveBar().ActivateEffect(*effect);
    if (isTick && !look->playEffectOnTick) co_return;
    PlaySound(look->execute);
    view->ShowEffect(look->effect, "torso", kEffectLife);
    view->QueuePopUp(look->popUpObject,
                     {.text = Translate(look->localizationPreviewKeys, static_cast<int>(effect->valuePreview)),
                      .amountText = effect->GetDurationText(),
                      .icon = look->GetIcon(effect->levelIndex).String()});
    co_await Delay(Seconds(look->effectDurationSecs));
}

Task<> BattleScene::ShowPassiveAsync(PassiveShow show) {
    const BattleResourceProvider* const resources = Resources();
    const PassiveAbilityStaticData* const look =
        resources ? resources->FindPassiveAbility(show.ability->abilityId.AsText()) : nullptr;
    UnitView* const view = Find(show.robot);
    if (!look || !view) co_return;
    const std::string icon = look->iconSprite.String();
    const auto rounded = [](float value) { return RoundedHalfToEven<int>(value); };
    if (show.moment == PassiveMoment::Ends) {
        view->ShowLastingEffect({});
        view->QueuePopUp(look->deactivatePopUpObject, {"", "", "", icon});
        co_return;
    }
    PlaySound(look->activationSound);
    for (const auto& [victim, amount] : show.damage)
        if (UnitView* const hurt = Find(victim)) {
            hurt->QueuePopUp(look->popUpObject, {Translate("common_negative_value", rounded(amount)), "", "", icon});
            hurt->ShowEffect(look->effect, "torso", kEffectLife);
        }
    if (show.damage.empty()) {
        const bool isBonus = look->kind == Text("Berserk");
        view->QueuePopUp(
            look->popUpObject,
            {isBonus ? Translate("common_positive_percentage", rounded(show.amount * 100)) : "", "", "", icon});
        if (isBonus)
            view->ShowLastingEffect(look->effect); // as long as the rage
        else
            view->ShowEffect(look->effect, "torso", kEffectLife);
    }
    co_await Delay(Seconds(look->effectDurationSecs));
}

// The end of a fighter

Task<> BattleScene::ShowDeathAsync(UnitPtr robot) {
    UnitView* const view = Find(robot);
    if (!view) co_return;
    const Handle<UnitView> fallen(*view);
    const SkeletonStaticData* const skeleton = view->Skeleton();
    if (skeleton) PlaySound(skeleton->destroySound);
    view->ShowLastingEffect({});
    view->ShowPopUp(PopUps().death, {});
    const std::string fall =
        skeleton && !skeleton->destroyAnimation.IsEmpty() ? skeleton->destroyAnimation.String() : std::string("Fall");
    co_await view->PlayUntilAsync(fall, "Death");
    if (!fallen) co_return;
    if (skeleton) fallen->ShowEffect(skeleton->destroyEffect, "ground", kEffectLife);
    co_await Delay(0.15s);
    if (fallen) fallen->Dissolve(0.6s);
}

Task<> BattleScene::ShowFallAndRiseAsync(PassiveShow show) {
    UnitView* const view = Find(show.robot);
    if (!view) co_return;
    const Handle<UnitView> fallen(*view);
    const SkeletonStaticData* const skeleton = view->Skeleton();
    if (skeleton) PlaySound(skeleton->destroySound);
    const std::string fall =
        skeleton && !skeleton->destroyAnimation.IsEmpty() ? skeleton->destroyAnimation.String() : std::string("Fall");
    view->ShowPopUp(PopUps().death, {});
    co_await view->PlayAsync(fall);
    const Task<> sign = ShowPassiveAsync(show);
    if (fallen) co_await fallen->PlayAsync(fall, true);
    if (fallen) fallen->Idle();
    co_await sign;
}

} // namespace vettle
