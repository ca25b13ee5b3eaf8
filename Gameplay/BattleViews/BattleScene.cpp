#include "Gameplay/BattleViews/BattleScene.h"

#include "Gameplay/BattleViews/BattleLooks.h"
#include "Gameplay/BattleViews/BattleTemplates.h"
#include "Gameplay/Battles/Battle.h"
#include "Gameplay/Battles/SkillExecution.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/Scene/VirtualCamera.h"
#include "Platform/Engine/UI/Screen.h"
#include "Services/Events/EventService.h"
#include "Services/GameServices.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Sound/AudioService.h"
#include "Services/StaticData/CommonStaticData.h"
#include "Services/StaticData/LookData.h"
#include "Services/StaticData/PassiveAbilityData.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Config/GameConfig.h"
#include "UI/Controls/Translate.h"
#include "UI/Robots/AbilityItems.h"
#include "UI/Tooltips/UITooltipManager.h"

namespace vettle {
namespace {

using namespace std::chrono_literals;

// The ability's name and icon, with a sign for its type and targets.
TextPopUpPayload CreateAnnouncement(const AbilityContainer& ability) {
    const AbilityConfig& config = ability.Config();
    return {.text = Translate(ability.staticData->nameLocalizationKey),
            .icon = ability.staticData->sprite.String(),
            .kind = GetKindSprite(config),
            .kindColor = StaticData().colors->GetColorForSkillType(config.skillType).ToColor()};
}

std::string Signed(char sign, float value) { return sign + FormattedAmount(value); }

// Says whether the element increased or reduced the damage. Empty if no element was involved, or before the tutorial
// has explained elements.
std::string GetElementText(const DamageResult& damage) {
    const auto* const element = StaticData().elements->Find(damage.elementType);
    if (!element || !Services().tutorial.IsTutorialCompleted(TutorialType::Tutorial_Phase_1)) return "";
    return damage.elementBonusMultiplier > 1 ? Translate("txt_common_weakness")
                                             : Translate("txt_common_resist", Translate(element->elementTitle));
}

} // namespace

BattleScene::BattleScene() : skill(Attach<StagedSkill>()) {
    _placesParts = true;
    scale = Vector3(1 / kUnitsPerMetre, 1 / kUnitsPerMetre, 1);
}

void BattleScene::OnCreated() {
    _sides->SetSize(Screen::referenceSize);
    SetSorting(*_sides, SortingLayer::Background, 1);
    Listen(Services().events.On<EventType::OnStartBattle>(), [this](const auto&) { FadeSides(false); });
    Listen(Services().events.On<EventType::OnVictory>(), [this](const auto&) { StartCheering(Team::Player); });
    Listen(Services().events.On<EventType::OnDefeat>(), [this](const auto&) { StartCheering(Team::Enemy); });
    if (!Screen::Current().MainCamera()) {
        auto& main = Build<Camera>(*Parent(), "Camera");
        main.tag = Camera::mainTag;
        main.orthographicSize = BattleCamera::referenceReach.y;
    }
    camera.FitScreen();
}

void BattleScene::ShowBattleground(const TemplateId& environment) {
    if (_battleground) _battleground->Destroy();
    Battleground* place = InstantiateBattleTemplate<Battleground>(environment, *this);
    if (!place) place = InstantiateBattleTemplate<Battleground>(TemplateId("Battleground/Junkyard"), *this);
    _battleground = place;
}

void BattleScene::ShowBossPreview(const UnitLevelData* boss) {
    if (boss) RemoveWinners();
    if (_bossPreview) _bossPreview->Destroy();
    _bossPreview = {};
    if (!boss) return;
    auto& preview = Build<BossFightNpcPreview>(*this, "BossFightNpcPreview");
    preview.Initialize(*boss);
    _bossPreview = preview;
}

void BattleScene::OnLateUpdate() {
    camera.FitScreen();
    const Camera* const main = Screen::Current().MainCamera();
    if (_battleground && main) _battleground->Follow(Vector2(main->Position()) * kUnitsPerMetre);
}

// Fighters

UnitView* BattleScene::Find(const Unit& unit) const {
    const auto found = std::ranges::find(_views, &unit, &decltype(_views)::value_type::first);
    return found == _views.end() ? nullptr : found->second.Get();
}

std::vector<UnitView*> BattleScene::Fighters() const {
    std::vector<UnitView*> all;
    for (const auto& [unit, view] : _views)
        if (view) all.push_back(view.Get());
    return all;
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

// Fighters that stand lower on the screen are drawn in front.
static int GetDrawingOrder(const UnitPlace& place) { return static_cast<int>(-place.feet.y / 10); }

void BattleScene::RemoveWinners() {
    for (const Handle<UnitView>& winner : std::exchange(_winners, {}))
        if (winner) winner->Destroy();
}

void BattleScene::FadeSides(bool isOn) { _sidesFade.Start(FadeTo(*_sides, isOn ? 1 : 0, 0.4s)); }

void BattleScene::StartCheering(Team winner) {
    _cheeringTeam = winner;
    for (const auto& [unit, view] : _views)
        if (view && !unit->hp.IsDeath()) PlayRestAnimation(*view);
}

void BattleScene::PlayRestAnimation(UnitView& view) const {
    _cheeringTeam == view.GetUnit()->team ? view.Cheer() : view.Idle();
}

void BattleScene::AddUnit(const UnitPtr& unit) {
    _cheeringTeam.reset();
    RemoveWinners();
    if (!unit->battle.IsBattleStarted()) FadeSides(true);
    const char* const name = unit->team == Team::Enemy ? "EnemyRobot_" : "PlayerRobot_";
    auto& view = Build<UnitView>(*this, name + std::to_string(unit->positionIndex));
    _views.emplace_back(unit.get(), view);
    const UnitPlace place = PlaceOf(*unit);
    view.Initialize(unit, place, GetDrawingOrder(place));
    Listen(view.clicked, [](const UnitPtr& tapped) {
        if (!Services().tooltips.IsToolTipHiddenDuringCurrentTouch()) // this touch only closed a tooltip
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
    const Duration length = unit->team == Team::Player ? Seconds(GameConfig::RobotChangeDuration) : 0s;
    if (UnitView* const view = Find(unit)) view->MoveHome(place, GetDrawingOrder(place), length);
}

void BattleScene::RemoveUnit(const UnitPtr& unit) {
    UnitView* const view = Find(unit);
    std::erase_if(_views, [&](const auto& entry) { return entry.first == unit.get(); });
    if (!view) return;
    const bool isFallen = unit->hp.IsDeath() && unit->battle.IsBattleStarted();
    if (isFallen)
        view->DestroyAfter(1s); // its parts are still on the ground
    else if (unit->battle.IsBattleFinished())
        _winners.emplace_back(*view);
    else
        view->Destroy();
}

// The fighters of a wave arrive with different sounds.
static void PlayArrivalSound(std::size_t place) {
    const auto& sounds = Services().audio.GetStaticData()[GameSound::UnitAppearanceSequence];
    if (!sounds.IsEmpty()) PlaySoundIfSet(sounds[std::min<int>(static_cast<int>(place), sounds.Size() - 1)]);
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
            view->ShowEffect(skeleton->showEffect, "ground", UnitView::effectLife);
        if (enemies[i]->enemy && !enemies[i]->enemy->music.name.IsEmpty())
            PlaySoundIfSet(enemies[i]->enemy->music);
        else
            PlayArrivalSound(i);
        co_await Delay(0.2s);
    }
    co_await Delay(0.3s);
    co_await words; // no attack may start behind the announcement
}

// Hits

void BattleScene::ShowHpChange(const UnitPtr& unit, HpChange kind, float change) {
    UnitView* const view = Find(unit);
    if (!view) return;
    skill.ShowHpChange(*view, kind);
    if (change < 0) view->PlayDamageSound();
}

void BattleScene::ShowHit(const UnitPtr& victim, const DamageResult& damage) {
    UnitView* const view = Find(victim);
    if (!view) return;
    const float amount = static_cast<float>(damage.finalDamage.totalDamage);
    const std::string element = GetElementText(damage);
    if (damage.isCrit && amount > 0) // a miss may be marked as critical, too
        view->ShowPopUp(GetPopUps().criticalHit, {Signed('-', amount)});
    else if (amount > 0)
        view->ShowPopUp(GetPopUps().damage, {Signed('-', amount), element});
    else
        view->ShowPopUp(GetPopUps().dodge, {});
    if (amount <= 0) {
        skill.RecordMiss(*view);
        return Services().audio.PlaySound(GameSound::AttackMiss);
    }
    view->Flash({1, 1, 1, damage.isCrit ? 0.95f : 0.75f}, 0.3s);
}

void BattleScene::ShowHeal(const UnitPtr& unit, float amount) {
    UnitView* const view = Find(unit);
    if (!view) return;
    view->QueuePopUp(GetPopUps().heal, {Signed('+', amount)});
    if (const SkeletonStaticData* const skeleton = view->Skeleton())
        view->ShowEffect(skeleton->healEffect, "torso", UnitView::effectLife);
}

// Skills

Task<> BattleScene::AnnounceSkillAsync(UnitPtr robot, AbilityPtr ability) {
    skill.Prepare(robot, ability);
    UnitView* const view = Find(robot);
    if (view) view->RemovePopUps(); // from its last turn
    if (view) view->RefreshState(); // autoplay may have taken the turn from the player
    if (view && ability->staticData) view->ShowPopUp(TemplateId("PopUp/Ability"), CreateAnnouncement(*ability));
    // Before the first attack of a battle, the player gets more time to look around.
    if (robot->team == Team::Enemy) co_await Delay(robot->battle.MovesMade() == 0 ? 1.2s : 0.5s);
}

void BattleScene::StopAnimations() {
    FadeSides(false);
    RemoveWinners();
    skill.StopAnimations();
    for (const auto& [unit, view] : _views) {
        if (!view) continue;
        view->SetBehind();
        view->ReturnHome({});
        view->SetShown(true, {});
        view->SetBarVisible(true);
        if (!unit->hp.IsDeath()) PlayRestAnimation(*view);
    }
}

// Lasting effects

Task<> BattleScene::ShowEffectAsync(UnitPtr robot, std::shared_ptr<const SkillEffect> effect, bool isTick) {
    UnitView* const view = Find(robot);
    const SkillEffectStaticData* const look = FindLook(*effect);
    if (!view || !look) co_return;
    view->ActiveBar().ActivateEffect(*effect);
    if (isTick && !look->playEffectOnTick) co_return;
    PlaySoundIfSet(look->execute);
    view->ShowEffect(look->effect, "torso", UnitView::effectLife);
    view->QueuePopUp(look->popUpObject,
                     {.text = Translate(look->localizationPreviewKeys, FormattedAmount(effect->valuePreview)),
                      .amountText = effect->GetDurationText(),
                      .icon = look->GetIcon(effect->levelIndex).String()});
    co_await Delay(Seconds(look->effectDurationSecs));
}

Task<> BattleScene::ShowPassiveAsync(PassivePresentation show) {
    const PassiveAbilityStaticData* const look = FindLook(*show.ability);
    UnitView* const view = Find(show.robot);
    if (!look || !view) co_return;
    const std::string icon = look->iconSprite.String();
    const auto rounded = [](float value) { return RoundedHalfToEven<int>(value); };
    if (show.moment == PassiveMoment::Ends) {
        view->ShowLastingEffect({});
        view->QueuePopUp(look->deactivatePopUpObject, {"", "", "", icon});
        co_return;
    }
    PlaySoundIfSet(look->activationSound);
    for (const auto& [victim, amount] : show.damage)
        if (UnitView* const hurt = Find(victim)) {
            hurt->QueuePopUp(look->popUpObject,
                             {Translate("common_negative_value", FormattedAmount(rounded(amount))), "", "", icon});
            hurt->ShowEffect(look->effect, "torso", UnitView::effectLife);
        }
    if (show.damage.empty()) {
        const bool isBonus = look->kind == Text("Berserk");
        view->QueuePopUp(
            look->popUpObject,
            {isBonus ? Translate("common_positive_percentage", rounded(show.amount * 100)) : "", "", "", icon});
        if (isBonus)
            view->ShowLastingEffect(look->effect); // until Berserk ends
        else
            view->ShowEffect(look->effect, "torso", UnitView::effectLife);
    }
    co_await Delay(Seconds(look->effectDurationSecs));
}

// Defeat of a fighter

// Returns the animation to play.
static std::string AnnounceFall(UnitView& view) {
    const SkeletonStaticData* const skeleton = view.Skeleton();
    view.ShowPopUp(GetPopUps().death, {});
    return skeleton && !skeleton->destroyAnimation.IsEmpty() ? skeleton->destroyAnimation.String() : "Fall";
}

Task<> BattleScene::ShowDeathAsync(UnitPtr robot) {
    UnitView* const view = Find(robot);
    if (!view) co_return;
    const Handle<UnitView> fallen(*view);
    const SkeletonStaticData* const skeleton = view->Skeleton();
    view->ShowLastingEffect({});
    co_await view->PlayUntilAsync(AnnounceFall(*view), "Death");
    if (!fallen) co_return;
    if (skeleton) PlaySoundIfSet(skeleton->destroySound);
    if (skeleton) fallen->ShowEffect(skeleton->destroyEffect, "ground", UnitView::effectLife);
    co_await Delay(0.15s);
    if (fallen) fallen->Dissolve(0.6s);
}

Task<> BattleScene::ShowFallAndRiseAsync(PassivePresentation show) {
    UnitView* const view = Find(show.robot);
    if (!view) co_return;
    const Handle<UnitView> fallen(*view);
    const std::string fall = AnnounceFall(*view);
    co_await view->PlayAsync(fall);
    if (fallen && fallen->Skeleton()) PlaySoundIfSet(fallen->Skeleton()->destroySound);
    const Task<> sign = ShowPassiveAsync(show);
    if (fallen) co_await fallen->PlayAsync(fall, true);
    if (fallen) fallen->Idle();
    co_await sign;
}

} // namespace vettle
