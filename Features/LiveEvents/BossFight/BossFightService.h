#pragma once

#include "Features/LiveEvents/BossFight/BossFightEvent.h"
#include "Gameplay/BattleViews/BattleMode.h"
#include "Gameplay/Battles/BossFightSkip.h"
#include "Services/Battles/IBossFightService.h"
#include "Services/GameServices.h"
#include "UI/Windows/TransitionBackground.h"

namespace vettle {

// One run against a boss: which event the player has chosen, who stands there, and how the last fight has ended. It
// outlives the screens that share it.
class BossFightService final : public IBossFightService {
public:
    void SetCurrentSelection(ModelGuid eventId,
                             std::string previousScreen); // forgets the last result, also of the same
    void ClearCurrentSelection();
    std::string TakePreviousScreen() { return std::exchange(_previousScreen, {}); }

    std::optional<ModelGuid> GetCurrentEventId() const override { return _eventId; }
    BossFightEventController* GetCurrentEvent() const; // null when none is chosen, or when it has gone

    Task<std::optional<LevelContainer>> GetLevelAsync();
    std::optional<LevelWaveStaticData> TryCreateWave(int wave) const override; // never loads
    // What the squad would reach. Invalid when that can't be told.
    Task<BossFightSkipResult> CalculateSkipResultAsync(List<ModuleTemplateId> skeletons);

    void SetLastBattleResult(const BossFightBattleResultData& result) override { lastResult = result; }
    std::optional<BossFightBattleResultData> GetLastBattleResult() const override { return lastResult; }
    std::optional<BossFightBattleResultData> lastResult;

    std::shared_ptr<TransitionBackgroundController> transition; // between the windows of the run
    Running challenge;                                          // on its way from one to the next, unless the run ends

private:
    Task<bool> LoadBossAsync();
    int GetPower(int wave) const;

    std::optional<ModelGuid> _eventId;
    std::string _previousScreen;
    AssetReference<EnemyStaticData> _boss; // until the next run: the last battle still shows him while it goes
};

// The boss as that wave brings him. His level stops at the last that he has a row for; his characteristics go on
// growing.
UnitLevelData BossAt(const EnemyStaticData& boss, const BossFightEventContent& event, int wave);

inline BossFightService& BossFights() { return Services().bossFights; }
void GoToBossFight(ModelGuid eventId, std::string previousScreen); // its hall
std::string FormatBossDamage(std::int64_t damage);                 // "1,234,567": to the last digit

// The way to fight him.
struct BossFightMode : BattleMode {
    WindowPayload Screen() override { return {.uiId = UIId::BossFightWindow}; }
    Task<std::optional<LevelContainer>> LevelAsync() override { return BossFights().GetLevelAsync(); }
    std::shared_ptr<Battle> Create(BattleSurroundings surroundings, LevelContainer level,
                                   const BattleStartParams& params) override;
    bool SetUp(Battle&) override { return true; } // he only waits there until the player challenges him
    Task<> ShowResultAsync(BattleEnd end) override;
    void Leave() override;
};

} // namespace vettle
