#include "Gameplay/BattleViews/UnitView.h"

#include "Gameplay/BattleViews/BattleTemplates.h"
#include "Gameplay/Battles/Battle.h"
#include "Gameplay/Battles/Unit.h"
#include "Platform/Engine/Core/AnimationLibrary.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/Camera.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Engine/Scene/VirtualCamera.h"
#include "Platform/Engine/UI/Brush.h"
#include "Platform/Engine/UI/Screen.h"
#include "Services/GameServices.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Robots/RobotContainer.h"
#include "Services/Scene/CollisionObserver.h"
#include "Services/Scene/VirtualCamerasService.h"
#include "Services/Sound/AudioService.h"
#include "Services/StaticData/AbilityData.h"
#include "Services/StaticData/CommonStaticData.h"
#include "Services/StaticData/ModuleData.h"
#include "Services/StaticData/SharedMaterials.h"
#include "Services/Utils/Chance.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "UI/Controls/SafeZoneComponent.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {
namespace {

using namespace std::chrono_literals;

constexpr const char* kIdle = "Idles/Idle_universal_1";
constexpr float kGroundOffset = 16; // units from the lower edge of the drawing to its ground
constexpr Duration kPopUpInterval = 0.6s;
constexpr float kNoFloor = -1e4f;
constexpr float kBarDistance = 34; // from the head to the middle of the bar or name
constexpr float kNameGap = 4;      // between the name and the window above it
constexpr float kBarGap = 2;       // between all other parts above a fighter
constexpr float kPopUpRoom = 76;   // for a text that rises from the bar
constexpr float kShakeRoom = 48;   // the shaking camera may move a fighter this far towards the edge of the screen
constexpr float kBlowRoom = 130;   // for the texts of a blow, while the bar is hidden
constexpr float kSwitchRoom = 100; // for the switches in the right corner, which stay visible during a blow

Color GetMarkerColor(MarkerType marker) {
    const ColorStaticData& colors = *StaticData().colors;
    switch (marker) {
    case MarkerType::UnderAttack:
    case MarkerType::NeighborUnderAttack: return colors.attackColor.ToColor();
    case MarkerType::UnderHeal:
    case MarkerType::NeighborUnderHeal: return colors.healColor.ToColor();
    case MarkerType::UnderBuff:
    case MarkerType::NeighborUnderBuff: return colors.buffColor.ToColor();
    case MarkerType::Target: return colors.highlightColor.ToColor();
    case MarkerType::Move: return Stage::Current().look.GetColor("warmEye");
    case MarkerType::None: break;
    }
    return {0, 0, 0, 0};
}

std::string_view GetElementIcon(ElementType element) {
    return element == ElementType::Fire ? "fire" : element == ElementType::Water ? "water" : "leaf";
}

// The game hides elements until the first phase of the tutorial is complete.
bool AreElementsUnlocked() { return Services().tutorial.IsTutorialCompleted(TutorialType::Tutorial_Phase_1); }

} // namespace

// The ground

void UnitGround::OnCreated() { _material = GetSharedMaterial("UnitMarker"); }

void UnitGround::OnUpdate() {
    if (pulses && color->a > 0) NoteChange(Change::Picture);
}

void UnitGround::Draw(Brush& brush) {
    if (color->a <= 0) return;
    const float wave = pulses ? 0.5f + 0.5f * std::sin(Loop::Current().clocks.Time() * 5) : 0.5f;
    const Vector2 half = Rectangle().Size() * (0.5f + 0.03f * wave);
    const auto paint = [&](float alpha) { return _material->Apply(color->WithAlpha(color->a * alpha)); };
    for (const float beyond : {16.0f, 6.0f}) {
        const Vector2 glow = half + Vector2{beyond, beyond / 2};
        brush.FillBox({glow * -1, glow}, glow, paint(0.16f), paint(0.16f));
    }
    constexpr int kPieces = 40;
    constexpr float kHalfWidth = 2.5f;
    const auto at = [&](int piece) {
        const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(piece) / kPieces;
        return half * Vector2{std::cos(angle), std::sin(angle)};
    };
    for (int piece = 0; piece < kPieces; ++piece) {
        const Vector2 delta = at(piece + 1) - at(piece);
        const Brush::Turn turn(brush, Transform::Of(at(piece), delta.Angle(), {1, 1}));
        brush.FillBox({{0, -kHalfWidth}, {delta.Length(), kHalfWidth}}, 0, paint(1));
    }
}

// The fighter

UnitView::UnitView() : _animation(AnimationLibrary::Current().Skeleton("Robot")) { _placesParts = true; }

void UnitView::OnCreated() {
    _figure->breathes = true;
    _collider = &_figure->Attach<CollisionObserver>();
    Listen(_collider->onPointerClicked, [this] {
        if (_unit) clicked.Raise(_unit);
    });
}

void UnitView::Initialize(UnitPtr unit, const UnitPlace& place, int order) {
    _unit = std::move(unit);
    const RobotContainer& robot = *_unit->container;
    Dress(*_figure, robot);
    _figure->isEnemy = _unit->team == Team::Enemy;
    MoveHome(place, order, {});
    const ElementType element = AreElementsUnlocked() ? robot.GetElementType() : ElementType::None;
    _informationBar->Initialize(_unit->team, [this] { effectsBarClicked.Raise(_unit); });
    _informationBar->UpdateElement(element);
    const Text& name = robot.IsEnemy() ? robot.enemyName : robot.Data().name;
    _nameBar->Initialize(_unit->team, name.String(), element, [this] { removeClicked.Raise(_unit); });
    Idle();
    RefreshState();
    RefreshEffects();
}

const RobotSkills& UnitView::SkillsOfUnit() const { return _unit->skills; }
const SkeletonStaticData* UnitView::Skeleton() const { return _unit->container->GetSkeletonStaticData(); }

UnitInformationBar& UnitView::ActiveBar() const { return _overrideBar ? *_overrideBar : *_informationBar; }

void UnitView::OverrideInformationBar(UnitInformationBar* bar) {
    _overrideBar = bar;
    _informationBar->SetProgressBarAndEffectsActive(!bar);
    if (!bar) return;
    bar->Initialize(_unit->team, [self = Handle<UnitView>(*this)] { // the bar may outlive the fighter
        if (self) self->effectsBarClicked.Raise(self->_unit);
    });
    bar->UpdateElement(AreElementsUnlocked() ? _unit->container->GetElementType() : ElementType::None);
    bar->UpdateHp(_unit->hp.GetCurrentHp(), _unit->hp.GetDefaultHp(), HpChange::None);
    RefreshEffects();
}

// Places

void UnitView::MoveHome(const UnitPlace& place, int order, Duration length) {
    _home = place;
    _order = order;
    SetBehind();
    MoveTo(place, length);
}

void UnitView::MoveTo(const UnitPlace& place, Duration length) {
    const auto size = [this](float factor) { _figure->SetSize(RobotFigure::fieldSize * factor); };
    const float now = _figure->Size().x / RobotFigure::fieldSize.x;
    _moving.Start(MoveLocalTo(*this, Vector3(place.feet), length));
    _sizing.Start(ChangeFrom(now, place.scale, length, size).Of(TargetOf(*this)));
    Follow();
}

void UnitView::ReturnHome(Duration length) { MoveTo(_home, length); }

void UnitView::DriftBy(Vector2 delta, Duration length) {
    _moving.Start(MoveLocalTo(*this, LocalPosition() + Vector3(delta), length).With(Ease::Linear));
}

float UnitView::Radius() const {
    const SkeletonStaticData* const skeleton = Skeleton();
    return skeleton ? skeleton->unitRadius : 2;
}

void UnitView::SetInFront(int order) { SetSorting(*this, SortingLayer::Effects, order); }
void UnitView::SetBehind() { SetSorting(*this, SortingLayer::Unit, _order); }

// Animations

void UnitView::Idle() {
    _animation.timeScale = 1;
    _figure->breathes = true;
    const Text any = GetRandomElement(_unit->container->GetIdleAnimations());
    const SkeletonStaticData* const skeleton = Skeleton();
    const std::string_view defaultIdle = skeleton ? skeleton->idleAnimation.View() : "";
    if (!_animation.Play(any.View(), true) && !_animation.Play(defaultIdle, true)) _animation.Play(kIdle, true);
}

void UnitView::Cheer() {
    if (!_animation.Play("Cheer", true)) Idle();
}

void UnitView::Prepare(std::string_view animation) {
    const std::string last = std::exchange(_preparation, std::string(animation));
    const bool isPreparing = !last.empty() && _animation.Playing() == last;
    if (isPreparing && last == animation) return; // otherwise each choice would lower the arm
    if (!_animation.Play(animation, true) && isPreparing) Idle();
}

std::shared_ptr<SkeletonEntry> UnitView::Play(std::string_view animation, bool isReversed) {
    _animation.timeScale = 1;
    auto entry = _animation.Play(animation);
    if (entry) entry->isReversed = isReversed;
    return entry;
}

Task<> UnitView::PlayAsync(std::string animation, bool isReversed) {
    if (const auto entry = Play(animation, isReversed)) co_await entry->over.Result();
}

Task<> UnitView::WaitForAnimationEndAsync() {
    if (const auto entry = _animation.Entry(); entry && !entry->isLooping) co_await entry->over.Result();
}

Task<> UnitView::PlayUntilAsync(std::string animation, std::string key) {
    const auto entry = Play(animation);
    if (!entry) co_return;
    const auto reached = std::make_shared<Completion<>>();
    const Subscription keys = _animation.keyReached.Listen([reached, key](const AnimationKey& now) {
        if (now.name == key) reached->Complete();
    });
    const Subscription end = entry->ended.Listen([reached] { reached->Complete(); });
    const Subscription round = entry->completed.Listen([reached] { reached->Complete(); });
    co_await reached->Result();
}

void UnitView::Flash(Color color, Duration length) {
    _flashing.Start(
        ChangeFrom(color, color.WithAlpha(0), length, [this](Color now) { _figure->added = now; }).Of(TargetOf(*this)));
}

void UnitView::Dissolve(Duration length) {
    SetBarVisible(false);
    _dissolving.Start(Move(*_figure, _figure->dissolved, 1, length).With(Ease::Linear));
}

// Pop-up texts and effects

void UnitView::ShowPopUp(const TemplateId& kind, const TextPopUpPayload& payload) {
    auto* const popUp = InstantiateBattleTemplate<TextPopUp>(kind, *_popUps);
    if (!popUp) return;
    popUp->LimitHeight(kNoFloor, RoomForPopUps());
    popUp->Initialize(payload);
    _lastPopUp = Loop::Current().clocks.Now();
}

void UnitView::QueuePopUp(const TemplateId& kind, TextPopUpPayload payload) {
    if (kind.IsEmpty()) return;
    _queue.emplace_back(kind, std::move(payload));
    if (!std::exchange(_isShowingPopUps, true)) ShowQueuedPopUpsAsync();
}

void UnitView::RemovePopUps() {
    _queue.clear();
    for (Node* popUp : _popUps->Children()) popUp->Destroy();
}

Task<> UnitView::ShowQueuedPopUpsAsync() {
    while (!_queue.empty()) {
        const Duration wait = _lastPopUp + kPopUpInterval - Loop::Current().clocks.Now();
        if (wait > Duration()) {
            co_await Delay(wait);
            continue; // the queue may have been cleared
        }
        const auto [kind, payload] = std::move(_queue.front());
        _queue.pop_front();
        ShowPopUp(kind, payload);
    }
    _isShowingPopUps = false;
}

View* UnitView::ShowEffect(const TemplateId& effect, std::string_view bone, Duration length) {
    auto* const shown = InstantiateBattleTemplate<View>(effect, *_effects);
    if (!shown) return nullptr;
    if (length > Duration()) shown->DestroyAfter(length);
    _following.push_back({*shown, std::string(bone.empty() ? "torso" : bone)});
    Follow();
    return shown;
}

View* UnitView::ShowEffect(const AbilityParticlesStaticData& particles, Duration length) {
    View* const shown = ShowEffect(particles.particleTemplate, particles.bone.View(), length);
    if (!shown) return nullptr;
    const float size = _figure->Size().x / RobotFigure::fieldSize.x;
    if (particles.followScale) shown->scale = Vector3(size, size, 1);
    _following.back().turns = particles.followRotation;
    Follow();
    return shown;
}

void UnitView::ShowLastingEffect(const TemplateId& effect) {
    if (_lastingEffect) _lastingEffect->Destroy();
    _lastingEffect = ShowEffect(effect);
}

void UnitView::SetAttackInProgress(bool state) {
    if (_lastingEffect) _lastingEffect->SetActive(!state);
}

void UnitView::PlayDamageSound() const {
    const SkeletonStaticData* const skeleton = Skeleton();
    if (!skeleton || skeleton->damageSound.IsEmpty()) return;
    const int any = Loop::Current().cosmeticRandom.Range(0, skeleton->damageSound.Size());
    Services().audio.PlaySound(skeleton->damageSound[any], {.maxSameSounds = 1});
}

// State of the fight

void UnitView::RefreshState() {
    const bool isAlive =
        _unit->GetState() < UnitState::ReadyForDestroy || _unit->GetState() > UnitState::ObstacleDestroy;
    const bool isMarked = isAlive && _unit->marker != MarkerType::None;
    const bool isActing = _unit->isActing && !_isInEffect;
    const Color outline = isMarked && !_isInEffect ? GetMarkerColor(_unit->marker)
                          : isActing               ? StaticData().colors->highlightColor.ToColor()
                                                   : Color{0, 0, 0, 0};
    if (std::exchange(_outline, outline) != outline)
        for (const RobotModule module : ValuesOf<RobotModule>()) {
            GroupLook own = _figure->GetLook(module);
            own.outline = outline;
            _figure->SetLook(module, own);
        }
    _ground->pulses = isActing || isMarked;
    ShowGround(outline);
    ShowPlates(isActing);
    _informationBar->SetActive(_unit->isBarShown && !_isInEffect && isAlive);
    _nameBar->SetActive(!_unit->isBarShown && isAlive);
    _nameBar->SetRemoveButtonActive(_unit->isRemovable);
    ActiveBar().UpdateElementWeakness(_unit->isWeak && AreElementsUnlocked());
}

void UnitView::ShowGround(const Color& outline) {
    const bool isInLine = !_unit->battle.IsBattleStarted();
    _ground->color = isInLine && outline.a <= 0
                         ? Stage::Current().look.GetColor(_unit->team == Team::Player ? "steel" : "bad")
                         : outline;
}

void UnitView::ShowPlates(bool isActing) {
    const bool isAwaited = isActing && _unit->team == Team::Player && !_unit->battle.autoplay.IsEnabled();
    _turnPlate->SetActive(isAwaited);
    _turnMark->SetActive(isActing && !isAwaited);
    const bool isWeak = _unit->isWeak && !_isInEffect && AreElementsUnlocked();
    _weakPlate->SetActive(isWeak);
    if (isWeak && _unit->battle.currentRobot)
        _weakIcon->sprite =
            std::string(GetElementIcon(_unit->battle.currentRobot->container->GetElementType())) + " brassInk";
}

void UnitView::SetBarVisible(bool state) {
    const bool returns = std::exchange(_isInEffect, !state) && state;
    RefreshState();
    if (returns) _informationBar->Show();
}

void UnitView::SetShown(bool state, Duration length) { _fading.Start(FadeTo(*this, state ? 1 : 0, length)); }

void UnitView::OnUpdate() {
    _animation.Advance(Loop::Current().clocks.Passed());
    const std::string_view pose = _animation.Pose();
    _figure->MoveToPose(FromName<RobotPose>(pose).value_or(RobotPose::Stand), _animation.Share());
}

// Uses the virtual camera, because the real one follows it only at the end of the frame.
float UnitView::RoomAbove() const {
    const VirtualCamera* const camera = Services().cameras.GetCurrentVirtualCamera();
    if (!camera) return 1e4f;
    const Vector3 place = camera->Place();
    const Screen& screen = Screen::Current();
    const float top = 2 * screen.SafeArea().max.y / screen.Pixels().y - 1; // 1: no bar covers the edge
    return (place.y + top * camera->lens.HalfHeight(place.z) - Position().y) * kUnitsPerMetre;
}

// Returns the position closest to `x` at which a text is completely in the safe area.
float UnitView::LimitToSafeArea(float x) const {
    constexpr float kHalfText = 200;
    const Box safe = SafeAreaOf(*this);
    return std::clamp(x, safe.min.x + kHalfText, safe.max.x - kHalfText);
}

float UnitView::BarHeight() const {
    const auto below = [&](float taken) { return std::min(_height + kBarDistance, RoomAbove() - taken); };
    if (!_unit->battle.IsBattleStarted()) return below(HeaderHeight() + kNameGap + _nameBar->Size().y / 2);
    const bool hasEffects = !SkillsOfUnit().GetSkillEffects().empty();
    const float taken = HeaderHeight() + TopOfBar() + kBarGap + (hasEffects ? _weakPlate->Size().y : kPopUpRoom);
    return std::lerp(below(taken), below(kBlowRoom), _blow);
}

float UnitView::TopOfBar() const {
    return SkillsOfUnit().GetSkillEffects().empty() ? _informationBar->HpTextTop() : _informationBar->EffectsTop();
}

// Returns the height of the windows above this fighter.
float UnitView::HeaderHeight() const {
    const Camera* const camera = Screen::Current().MainCamera();
    const float x = camera ? (Position().x - camera->Position().x) * kUnitsPerMetre : 0;
    const Box plate = _weakPlate->Rectangle();
    return Screen::Current().ReservedHeight(x + plate.min.x, x + plate.max.x) + kBarGap;
}

float UnitView::PlateHeight() const {
    const float half = _weakPlate->Size().y / 2;
    return std::min(BarHeight() + TopOfBar() + kBarGap + half, RoomAbove() - HeaderHeight() - half);
}

float UnitView::RoomForPopUps() const {
    // 1 in the right corner. It grows on the way there, so that no text jumps when the camera moves.
    const float inCorner = std::clamp(2 - LimitToSafeArea(2 * kSwitchRoom) / kSwitchRoom, 0.0f, 1.0f);
    const float taken = std::lerp(HeaderHeight(), std::lerp(kShakeRoom, kSwitchRoom, inCorner), _blow);
    return RoomAbove() - taken - _popUps->LocalPosition().y;
}

// Stacks the pop-up texts, with the latest one lowest. The other parts above the fighter fade out until the texts are
// gone.
void UnitView::MakeRoomForPopUps() {
    const auto texts = _popUps->FindAllBelow<TextPopUp>();
    float floor = kNoFloor;
    for (TextPopUp* text : texts | std::views::reverse) {
        text->LimitHeight(floor, RoomForPopUps());
        floor = text->GetNextTextHeight();
    }
    const bool isTaken = !texts.empty();
    const float step = Loop::Current().clocks.Delta() / 0.12f;
    const float alpha = std::clamp(_turnMark->group.alpha + (isTaken ? -step : step), 0.0f, 1.0f);
    const bool hasActed = _unit->battle.GetState() > FightState::StartTurn;
    _turnPlate->group.alpha = hasActed ? 0 : alpha;
    _turnMark->group.alpha = alpha;
    _informationBar->SetEffectsAlpha(alpha);
}

void UnitView::Follow() {
    _blow = _isInEffect ? 1 : std::max(0.0f, _blow - Loop::Current().clocks.Delta() / 0.12f);
    const Box bounds = _figure->Bounds();
    const float factor = _figure->Size().x / RobotFigure::fieldSize.x;
    _figure->pivot = Vector2{0.5f, kGroundOffset / RobotFigure::fieldSize.y};
    _height = bounds.max.y;
    _collider->size = bounds.Size();
    _collider->offset = bounds.Centre();
    _ground->SetSize(Vector2{300, 74} * factor);
    _centre->anchoredPosition = Vector3(_figure->PointAt("torso"));
    const float above = BarHeight();
    _informationBar->anchoredPosition = _nameBar->anchoredPosition = Vector3(0, above);
    _popUps->anchoredPosition = Vector3(LimitToSafeArea(0), above + _informationBar->HpTextTop() + kBarGap);
    MakeRoomForPopUps();
    const float time = _unit->battle.IsBattleStarted() ? Loop::Current().clocks.Time() : 0; // no mark before the fight
    const float bob = std::round(std::sin(time * 5) * 12) / 2;
    _turnMark->anchoredPosition = Vector3(0, PlateHeight() + bob);
    _turnPlate->anchoredPosition = _weakPlate->anchoredPosition = Vector3(0, PlateHeight());
    std::erase_if(_following, [](const Follower& follower) { return !follower.effect; });
    for (const Follower& follower : _following) {
        follower.effect->anchoredPosition = Vector3(_figure->PointAt(follower.bone));
        if (follower.turns) follower.effect->rotation = _figure->TurnAt(follower.bone);
    }
}

} // namespace vettle
