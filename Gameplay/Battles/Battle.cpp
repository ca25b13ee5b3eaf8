#include "Gameplay/Battles/Battle.h"

#include "Gameplay/Battles/BattleTracker.h"
#include "Gameplay/Battles/LeagueEnemyTeam.h"
#include "Services/Events/EventService.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/Robots/AbilityService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "SharedCode/Battles/BattleModeConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Robots/NPCCharacteristics.h"
#include "SharedCode/Robots/RobotSaveData.h"

namespace vettle {

Battle::Battle(const BattleSurroundings& surroundings, LevelContainer level, const BattleStartParams& params)
    : outside(surroundings), level(std::move(level)), player(*this),
      autoplay(outside, params.modeConfig.isAutoplayEnabled), reporter(*this), _params(params), _ai(params.aiSeed) {}

Battle::~Battle() = default;

void Battle::Initialize() {
    if (_params.opponents)
        enemy = std::make_unique<LeagueEnemyTeam>(*this, *_params.opponents);
    else
        enemy = std::make_unique<EnemyTeam>(*this);
    if (outside.tutorial) outside.tutorial->SetActiveBattle(weak_from_this());
    autoplay.Reset();
    _subscriptions.push_back(events.On<EventType::OnStartBattle>().Listen<&Battle::OnStartBattle>(*this));
    _subscriptions.push_back(autoplay.onStateChanged.Listen([this](bool isEnabled) {
        if (!isEnabled) return;
        player.ResetElementsWeakness(); // the player no longer chooses targets
        TryMakePlayerAutoTurn();
    }));
    if (outside.appState)
        _subscriptions.push_back(outside.appState->onStateChanged.Listen<&Battle::OnAppStateChanged>(*this));
    if (outside.robots) // a new session gives the robots the bonus of the saved squad instead of this one
        _subscriptions.push_back(outside.robots->onRobotsInitialized.Listen([this] {
            if (_isBattleStarted && !_isBattleFinished) player.ApplyElementBonus();
        }));
    if (outside.abilities)
        _subscriptions.push_back(outside.abilities->onSkillSelected.Listen<&Battle::SelectAbility>(*this));
    if (outside.tracker) outside.tracker->HandleBattleStart();
    RaiseMovesUpdated();
    events.Raise(EventType::OnInitializeHUD{shared_from_this(), autoplay.isUnlocked});
}

void Battle::Dispose() {
    if (std::exchange(_isDisposed, true)) return;
    _isBattleFinished = true;
    EndCurrentState();
    _subscriptions.clear();
    Notify<&BattlePresentation::OnBattleOver>();
    for (const Team side : {Team::Player, Team::Enemy})
        for (const UnitPtr& unit : TeamOf(side).units) unit->Release();
}

void Battle::OnStartBattle(const EventType::OnStartBattle& start) {
    const BattleSteps::Deferral deferral(_steps);
    _isSkipBattle = start.isSkipped;
    OnBattleRunStarted();
    UpdateNeighbors();
    _isBattleStarted = true;
    if (!_isSkipBattle) events.Raise(EventType::OnInitializeHUD{shared_from_this(), autoplay.isUnlocked});
    for (const Team side : {Team::Player, Team::Enemy}) {
        TeamOf(side).initialPower = TeamOf(side).GetTeamPower(); // with the squad's bonus, which also increases health
        TeamOf(side).RefreshUnitsHealth();
        TeamOf(side).RememberInitialParams();
    }
    TrackPlayerSetup();
    _startTime = RealNow();
    HandleBattleStarted();
    isCanTakeAction = false;
    player.OnSpawnRobots();
    enemy->OnSpawnRobots();
    if (!_isSkipBattle) OnStartTurn();
}

void Battle::HandleBattleStarted() { reporter.ReportBattleStarted(); }

void Battle::CleanupSession() {
    EndCurrentState();
    Notify<&BattlePresentation::OnBattleOver>();
    currentRobot = nullptr;
    _usedAbility.reset();
    _victimUnits.clear();
    roundSequence.clear();
    isCanTakeAction = true;
    isSkillUseInProgress = _isEffectInAction = false; // the fight may have ended during a blow
    player.RemoveAll();
    enemy->RemoveAll();
    _isBattleStarted = false;
    autoplay.Reset();
    player.Reset();
    enemy->Reset();
    reporter.Reset();
}

// Robots

bool Battle::IsBoss(const Text& robotId) const {
    const NPCCharacteristics* const npc = Config().npcs.Find(NPCTemplateId(robotId));
    return npc && npc->isBoss;
}

// Input of the player

void Battle::ClickUnit(const UnitPtr& unit, bool isLongTouch) {
    if (unit->isBlockClick || !isCanTakeAction || unit->GetState() == UnitState::InBattleEffect) return;
    events.Raise(EventType::OnClickedUnit{unit->id, unit->container});
    if (!isLongTouch) player.OnRobotClick(unit);
}

void Battle::SelectAbility(const AbilityPtr& ability) {
    if (IsPlayersTurn() && ability && !ability->IsCooldown()) player.OnUserSkillSelected(ability);
}

void Battle::SkipTurn() {
    if (IsPlayersTurn()) player.SkipTurn();
}

// Moves

void Battle::SetMaxMoveCount(int count) {
    _maxMoveCount = count;
    RaiseMovesUpdated();
}
void Battle::RaiseMovesUpdated() const {
    const int limit = _maxMoveCount.value_or(std::numeric_limits<int>::max());
    const int left = limit - _movesMade;
    events.Raise(EventType::BattleMovesCountUpdated{left, static_cast<float>(left) / static_cast<float>(limit)});
}

List<ModuleTemplateId> Battle::GetSelectedSkeletonIds() const {
    List<ModuleTemplateId> ids = Empty;
    for (const auto& robot : selectedRobots) ids.Add(robot->Data().skeletonModuleId);
    return ids;
}

} // namespace vettle
