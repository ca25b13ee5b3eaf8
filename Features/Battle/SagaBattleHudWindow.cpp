#include "Features/Battle/SagaBattleHudWindow.h"

#include "Features/Battle/BackKey.h"
#include "Features/Battle/BattleFinish.h"
#include "Features/Battle/BattleResultWindow.h"
#include "Features/Battle/UnitsInfoWindow.h"
#include "Gameplay/BattleViews/UnitView.h"
#include "Gameplay/Battles/Battle.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Engine/UI/Screen.h"
#include "Services/Battles/AutoplayService.h"
#include "Services/Events/EventService.h"
#include "Services/GameServices.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Session/GameConfigStateHandler.h"
#include "SharedCode/Config/GameConfig.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Notices/NotificationComposable.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Windows/UIService.h"

namespace vettle {
namespace {

constexpr Duration kFadeLength = Seconds(GameConfig::DurationAnim);
constexpr Duration kResultDelay = Seconds(0.9); // time to see the defeated robots before the result covers them

std::vector<TurnSequenceUnit> ToSequenceUnits(const Units& units) {
    std::vector<TurnSequenceUnit> shown;
    for (const UnitPtr& unit : units)
        if (unit) shown.push_back({unit->id, unit->container, unit->team, unit->skills.Has(SkillEffectName::Stun)});
    return shown;
}

} // namespace

// The HUD stays invisible until `OnInitializeHUD`.
void SagaBattleHudWindow::OnStateOpening() {
    _noticeHold = Services().notices.Hold();
    _topHolder->group.alpha = _switches->group.alpha = _bottomHolder->group.alpha = 0;
    _wavesInfo->SetSiblingIndex(_turnsSequenceComponent->ChildCount()); // behind the robots
    ListenToBattle();
    _pauseButton->OnClick([this] { OnPauseButtonClick(); });
    _turnsSequenceButton->OnClick([this] { ShowUnitsInfoWindow(); });
    _autobattleUiComponent->SetState(false);

    // At this moment, the new lesson is not active yet.
    Listen(Services().tutorial.onTutorialStarted, [this](TutorialType) { _pauseButton->SetActive(false); });
    Listen(Services().tutorial.onTutorialCompleted, [this](TutorialType) { UpdatePauseButton(); });
    OnBackKey(*this, [this] {
        if (_pauseButton->IsActive()) OnPauseButtonClick();
    });
    Services().autoplay.TryStartAutoplayTutorial();
    UpdatePauseButton();
}

void SagaBattleHudWindow::ListenToBattle() {
    using Self = SagaBattleHudWindow;
    EventService& events = Services().events;
    Listen<&Self::OnInitializeHUD>(events.On<EventType::OnInitializeHUD>());
    Listen<&Self::OnChangeTurn>(events.On<EventType::OnChangeTurn>());
    Listen<&Self::OnBattleEffectUpdate>(events.On<EventType::OnBattleEffectUpdate>());
    Listen<&Self::OnStartAttack>(events.On<EventType::OnStartAttack>());
    Listen<&Self::OnEndAttack>(events.On<EventType::OnEndAttack>());
    Listen<&Self::OnSkillUpdate>(events.On<EventType::OnSkillUpdate>());
    Listen<&Self::OnUnitsUpdated>(events.On<EventType::OnUnitsUpdated>());
    Listen<&Self::OnNextWave>(events.On<EventType::OnNextWave>());
    Listen<&Self::OnClickedUnitEffectsBar>(events.On<EventType::OnClickedUnitEffectsBar>());
    const auto showResult = [this](const auto& event) {
        EndBattle();
        ShowBattleResult(event, kResultDelay);
    };
    Listen(events.On<EventType::OnVictory>(), showResult);
    Listen(events.On<EventType::OnDefeat>(), showResult);
    Listen<&Self::OnRetreat>(events.On<EventType::OnRetreat>());
}

// Raised when the battle is set up, and again when it begins.
void SagaBattleHudWindow::OnInitializeHUD(const EventType::OnInitializeHUD& event) {
    if (_battle != event.battle) {
        _battleSubscriptions.End();
        _battle = event.battle;
        const auto stun = [this](bool isStunned) {
            return [this, isStunned](const UnitPtr& unit, SkillEffectName effect) {
                if (effect == SkillEffectName::Stun) _turnsSequenceComponent->SetStunned(unit->id, isStunned);
            };
        };
        _battleSubscriptions.Add(_battle->onBattleBegun.Listen<&SagaBattleHudWindow::SetupTurnSequence>(*this));
        Event<>& newTables = Services().gameConfigState.onGameConfigWasChanged;
        _battleSubscriptions.Add(newTables.Listen<&SagaBattleHudWindow::OnGameConfigWasChanged>(*this));
        _battleSubscriptions.Add(_battle->onSkillEffectAdded.Listen(stun(true)));
        _battleSubscriptions.Add(_battle->onSkillEffectRemoved.Listen(stun(false)));
    }
    _topFade.Start(FadeTo(*_topHolder, 1, kFadeLength));
    _switchesFade.Start(FadeTo(*_switches, 1, kFadeLength));
    _bottomFade.Start(FadeTo(*_bottomHolder, 1, kFadeLength));
    _autobattleUiComponent->SetVisible(event.isAutoplayVisible);
    _speedUpTimeComponent->SetButtonActive(event.isAutoplayVisible);
    _turnsSequenceComponent->Show();
    RefreshBossInformationBar();
}

// A boss has its hit points in the HUD instead of above its head.
void SagaBattleHudWindow::RefreshBossInformationBar() {
    UnitView* boss = nullptr;
    for (UnitView* unit : Stage::Current().scenes.Active().FindAllBelow<UnitView>())
        if (!boss && unit->Exists() && unit->GetUnit()->isBoss && !unit->GetUnit()->hp.IsDeath()) boss = unit;
    _bossInformationBar->SetActive(boss);
    if (boss && &boss->ActiveBar() != &*_bossInformationBar) boss->OverrideInformationBar(&*_bossInformationBar);
    ReserveHeaders();
}

// The space for the boss's bar stays reserved after the boss is defeated, so that the bars below don't move.
void SagaBattleHudWindow::ReserveHeaders() const {
    std::vector<WindowHeader> headers{{.height = -_topHolder->OffsetMin().y}};
    if (_battle && _battle->enemy->layout == EnemyLayout::Boss)
        headers.push_back(
            {.height = -_bossInformationBar->OffsetMin().y, .reach = _bossInformationBar->Rectangle().max.x});
    Screen::Current().Reserve(std::move(headers));
}

void SagaBattleHudWindow::SetupTurnSequence() {
    if (!_battle) return;
    _turnsSequenceComponent->SetupSequence(ToSequenceUnits(_battle->roundSequence));
    if (_battle->currentRobot) _turnsSequenceComponent->ActivateRobot(_battle->currentRobot->id);
    _sequenceInitialized = true;
}

void SagaBattleHudWindow::OnChangeTurn(const EventType::OnChangeTurn& event) {
    if (event.robot) _turnsSequenceComponent->ActivateRobot(event.robot->id);
    if (_battle) _wavesInfo->SetWaveInfo(_battle->enemy->WaveIndex() + 1, _battle->enemy->MaxWaves());
}

// The top bar fades out during an attack, but its buttons still work. The switches stay half visible, because an
// automatic battle consists mostly of attacks.
void SagaBattleHudWindow::OnBattleEffectUpdate(const EventType::OnBattleEffectUpdate& event) {
    constexpr Duration length = Seconds(GameConfig::BattleEffectDuration);
    _topFade.Start(FadeTo(*_topHolder, event.state ? 1 : 0, length));
    _switchesFade.Start(FadeTo(*_switches, event.state ? 1 : 0.5f, length));
    if (event.state) _battleEffect->Hide();
}

void SagaBattleHudWindow::OnStartAttack(const EventType::OnStartAttack&) {
    const UnitPtr robot = _battle ? _battle->currentRobot : nullptr;
    if (robot) _battleEffect->Show(*robot->container, robot->team == Team::Enemy);
}

void SagaBattleHudWindow::OnSkillUpdate(const EventType::OnSkillUpdate& event) {
    _ability->UpdateState(event.state);
    if (event.state && _battle && _battle->currentRobot) _ability->UpdateSkills(*_battle->currentRobot->container);
    _bottomFade.Start(FadeTo(*_bottomHolder, event.state && !event.isAutoMove ? 1 : 0, kFadeLength));
    _bottomHolder->group.interactable = event.state;
}

void SagaBattleHudWindow::OnUnitsUpdated(const EventType::OnUnitsUpdated& event) {
    if (_sequenceInitialized) _turnsSequenceComponent->UpdateUnits(ToSequenceUnits(event.units), event.team);
    if (event.team == Team::Enemy) RefreshBossInformationBar();
}

// The turn order is created again when the next wave begins.
void SagaBattleHudWindow::OnNextWave(const EventType::OnNextWave& event) {
    _turnsSequenceComponent->Clear();
    _sequenceInitialized = false;
    _wavesInfo->SetWaveInfo(event.wave, event.maxWave);
    _transition->Show(FormatWaveText(event.wave, event.maxWave), event.isFirstWave);
}

void SagaBattleHudWindow::OnClickedUnitEffectsBar(const EventType::OnClickedUnitEffectsBar& event) {
    Services().popups.EnqueueLast<BattleEffectsPopupView>({event.unit});
    GivePressFeedback(GameSound::ClickTab, HapticPreset::LightImpact);
}

void SagaBattleHudWindow::OnRetreat(const EventType::OnRetreat&) {
    EndBattle();
    Services().ui.OpenWindowWithLoadingScreenAsync<BattleResultWindow>({.uiId = UIId::RetreatWindow});
}

void SagaBattleHudWindow::EndBattle() {
    _battleSubscriptions.End();
    _ability->UpdateState(false);
    _bottomFade.Start(FadeTo(*_bottomHolder, 0, kFadeLength));
    if (GetState() != UIStateType::UIStateClosing) Close();
}

// The player can't pause during a lesson.
void SagaBattleHudWindow::UpdatePauseButton() { _pauseButton->SetActive(!Services().tutorial.IsTutorialActive()); }

void SagaBattleHudWindow::OnPauseButtonClick() const {
    if (_battle) _battle->DisableRobotsMarkers();
    Services().popups.EnqueueLast<LeaveBattlePopUp>(CreateLeaveBattlePayload());
    GivePressFeedback(GameSound::ClickTab, HapticPreset::LightImpact);
}

void SagaBattleHudWindow::ShowUnitsInfoWindow() {
    if (_turnsSequenceComponent->GetActiveUnits().empty()) return; // the next wave is on its way
    GivePressFeedback(GameSound::ClickTab, HapticPreset::LightImpact);
    _ability->SetVisibility(false);
    const Handle<UIAbilityComponent> ability(*_ability);
    Services().ui.OpenWindowWithLoadingScreenAsync<UnitsInfoWindow>(
        {.parameter = UnitsInfoWindowParams{_turnsSequenceComponent->GetActiveUnits()}, .onClose = [ability] {
             if (ability) ability->SetVisibility(true);
         }});
}

// The new configuration may have changed the robots, so the battle ends.
void SagaBattleHudWindow::OnGameConfigWasChanged() const {
    if (!Services().tutorial.IsTutorialActive()) Services().states.Enter<LoadLevelState>(SceneName::Workshop);
}

} // namespace vettle
