#include "Features/LiveEvents/BossFight/BossFightService.h"

#include "Features/LiveEvents/BossFight/BossFightResultWindow.h"
#include "Features/LiveEvents/BossFight/BossFightRun.h"
#include "Gameplay/Battles/BossFightBattle.h"
#include "Platform/Engine/Core/Culture.h"
#include "Services/GameServices.h"
#include "Services/Map/MapService.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Session/ILiveEventsService.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/BossFight/BossFightConfigs.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Power/PowerCalculators.h"
#include "SharedCode/Robots/NPCCharacteristics.h"

namespace vettle {

static std::vector<AbilityId> AbilitiesOf(const EnemyStaticData& boss) {
    std::vector<AbilityId> abilities;
    for (const auto& ability : boss.abilityStaticData) abilities.emplace_back(ability->id);
    return abilities;
}

void GoToBossFight(ModelGuid eventId, std::string previousScreen) {
    BossFights().SetCurrentSelection(eventId, std::move(previousScreen));
    Services().map.SetLevelMode(LevelModes::BossFight);
    Services().states.Enter<LoadLevelState>(SceneName::Battle);
}

std::string FormatBossDamage(std::int64_t damage) {
    return ToFixed(static_cast<double>(damage), 0, NumberStyle::Current().groupMark);
}

void BossFightService::SetCurrentSelection(ModelGuid eventId, std::string previousScreen) {
    _eventId = eventId;
    _previousScreen = std::move(previousScreen);
    _boss.Release();
    lastResult.reset();
}

void BossFightService::ClearCurrentSelection() {
    challenge.End();
    _eventId.reset();
    _previousScreen.clear();
    lastResult.reset();
    transition = nullptr;
}

BossFightEventController* BossFightService::GetCurrentEvent() const {
    return _eventId ? Services().liveEvents.GetEventHandler<BossFightEventHandler>().TryGetEventById(*_eventId)
                    : nullptr;
}

Task<bool> BossFightService::LoadBossAsync() {
    const BossFightEventController* const event = GetCurrentEvent();
    if (!event) co_return false;
    if (_boss) co_return true;
    const NPCCharacteristics* const row =
        Services().backend.Player().Config().npcs.Find(event->Content().bossNpcTemplateId);
    if (!row) co_return false;
    _boss = co_await Services().assetLoader.LoadAsync<EnemyStaticData>(GetStaticDataKey(*row).value.String());
    co_return static_cast<bool>(_boss);
}

UnitLevelData CreateBossOfWave(const EnemyStaticData& boss, const BossFightEventContent& event, int wave) {
    const NPCCharacteristics* const row = Services().backend.Player().Config().npcs.Find(event.bossNpcTemplateId);
    UnitLevelData entry;
    entry.unit = DataRef<EnemyStaticData>(boss.id, &boss);
    entry.level = event.GetBossLevel(wave);
    if (row && !row->levelCharacteristics.IsEmpty())
        entry.level = std::min(entry.level, row->levelCharacteristics.Last()->level);
    entry.elementType = event.bossElement;
    return entry;
}

std::optional<LevelWaveStaticData> BossFightService::TryCreateWave(int wave) const {
    const BossFightEventController* const event = GetCurrentEvent();
    if (wave < BossFightEventContent::FirstWave || !event || !_boss) return {};
    LevelWaveStaticData created;
    created.entities.Add(CreateBossOfWave(_boss.Asset(), event->Content(), wave));
    return created;
}

Task<std::optional<LevelContainer>> BossFightService::GetLevelAsync() {
    const bool isLoaded = co_await LoadBossAsync();
    const BossFightEventController* const event = GetCurrentEvent();
    if (!isLoaded || !event) co_return std::nullopt;
    const BossFightEnvironmentConfig* const environment =
        Services().backend.Player().Config().bossFightEnvironments.Find(event->Content().environmentId);
    const auto wave = TryCreateWave(BossFightEventContent::FirstWave);
    if (!environment || environment->addressablePath.IsEmpty() || !wave) co_return std::nullopt;
    LevelContainer level;
    level.levelEnvironment = TemplateId(environment->addressablePath);
    level.waves = {*wave};
    level.power = GetPower(BossFightEventContent::FirstWave);
    co_return level;
}

int BossFightService::GetPower(int wave) const {
    const BossFightEventContent& event = GetCurrentEvent()->Content();
    const SharedGameConfig& config = Services().backend.Player().Config();
    const Fix64 power =
        GetNpcPower(event.GetBossCharacteristics(config, wave), AbilitiesOf(_boss.Asset()), event.bossElement, config);
    return (power + Fix64::Ratio(1, 2)).FloorToInt();
}

Task<BossFightSkipResult> BossFightService::CalculateSkipResultAsync(List<ModuleTemplateId> skeletons) {
    constexpr BossFightSkipResult kNone{.reachedWave = 0};
    const bool isLoaded = co_await LoadBossAsync();
    const BossFightEventController* const event = GetCurrentEvent();
    if (!isLoaded || !event || skeletons.IsEmpty()) co_return kNone;
    const PlayerModel& player = Services().backend.Player();
    Squad squad = CreateSquad(player, skeletons);
    if (squad.Size() != skeletons.Size()) co_return kNone;
    ApplySquadBonus(squad, *player.Config().powerConstants);
    co_return EstimateBossFight(player.Config(), event->Content(), List<AbilityId>(AbilitiesOf(_boss.Asset())), squad)
        .value_or(kNone);
}

std::shared_ptr<Battle> BossFightMode::Create(BattleSurroundings surroundings, LevelContainer level,
                                              const BattleStartParams& params) {
    surroundings.bossFight = &BossFights();
    return std::make_shared<BossFightBattle>(std::move(surroundings), std::move(level), params);
}

Task<> BossFightMode::ShowResultAsync(BattleEnd end) {
    co_await Services().ui.OpenWindowWithLoadingScreenAsync<BossFightResultWindow>(
        {.parameter = BossFightResultWindowParameters{end.isVictory}});
}

void BossFightMode::Leave() { LeaveBossFight(); }

} // namespace vettle
