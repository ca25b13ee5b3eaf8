#pragma once

#include "Features/LiveEvents/BossFight/BossFightEvent.h"
#include "Gameplay/BattleViews/BattleMode.h"
#include "Gameplay/Battles/BossFightSkip.h"
#include "Services/Battles/IBossFightService.h"
#include "Services/GameServices.h"
#include "UI/Windows/TransitionBackground.h"

namespace vettle {

// The state that the screens of a boss fight share: the selected event, its boss, and the result of the last fight.
class BossFightService final : public IBossFightService {
public:
    void SetCurrentSelection(ModelGuid eventId,
                             std::string previousScreen); // also clears the last result
    void ClearCurrentSelection();
    std::string TakePreviousScreen() { return std::exchange(_previousScreen, {}); }

    std::optional<ModelGuid> GetCurrentEventId() const override { return _eventId; }
    BossFightEventController* GetCurrentEvent() const; // null if no event is selected, or if it is gone

    Task<std::optional<LevelContainer>> GetLevelAsync();
    std::optional<LevelWaveStaticData> TryCreateWave(int wave) const override; // empty if the boss is not loaded
    // Estimates the result of a skip. Returns an invalid result if that is not possible.
    Task<BossFightSkipResult> CalculateSkipResultAsync(List<ModuleTemplateId> skeletons);

    void SetLastBattleResult(const BossFightBattleResultData& result) override { lastResult = result; }
    std::optional<BossFightBattleResultData> GetLastBattleResult() const override { return lastResult; }
    std::optional<BossFightBattleResultData> lastResult;

    std::shared_ptr<TransitionBackgroundController> transition; // covers the change from one window to the next
    // Opens the selection of robots. `ClearCurrentSelection` ends it.
    Running challenge;

private:
    Task<bool> LoadBossAsync();
    int GetPower(int wave) const;

    std::optional<ModelGuid> _eventId;
    std::string _previousScreen;
    // kept until the next selection, since the last battle still shows the boss while it closes
    AssetReference<EnemyStaticData> _boss;
};

// The boss in the given wave. Its level stops at the last one in the configuration, but its characteristics keep
// growing.
UnitLevelData CreateBossOfWave(const EnemyStaticData& boss, const BossFightEventContent& event, int wave);

inline BossFightService& BossFights() { return Services().bossFights; }
void GoToBossFight(ModelGuid eventId, std::string previousScreen); // opens the boss's arena
std::string FormatBossDamage(std::int64_t damage);                 // in full, for example "1,234,567"

struct BossFightMode : BattleMode {
    WindowPayload Screen() override { return {.uiId = UIId::BossFightWindow}; }
    Task<std::optional<LevelContainer>> LoadBattleLevelAsync() override { return BossFights().GetLevelAsync(); }
    std::shared_ptr<Battle> Create(BattleSurroundings surroundings, LevelContainer level,
                                   const BattleStartParams& params) override;
    bool SetUp(Battle&) override { return true; } // the boss waits until the player challenges it
    Task<> ShowResultAsync(BattleEnd end) override;
    void Leave() override;
};

} // namespace vettle
