// What the map's HUD tells about the sector: its stars, the rewards for them, and that a new sector is open.
#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Services/Events/EventType.h"
#include "UI/Items/LevelWidgets.h"
#include "UI/Items/UICurrencyComponent.h"

namespace vettle {

struct DueMapAnimation;

class StarsCounterComponent : public View {
private:
    void OnCreated() override;
    void OnDifficultyChanged(LevelDifficulty difficulty);
    Task<> OnMainMapUpdateType(EventType::OnMainMapUpdateType update);

    Part<Label> _progress{this, "progress"};
    Part<Image> _difficultyFrame{this, "difficultyFrame"};
};

// A bar that is full at the last milestone, and a mark for each of them.
class LevelProgressMilestonesComponent : public View {
private:
    void OnCreated() override;
    void OnMainMapUpdateType(const EventType::OnMainMapUpdateType& update);
    void UpdateMilestones(LevelDifficulty difficulty);
    void RegisterAnimations();
    float GetShare(int stars) const; // of the bar

    Task<> PlayProgressAsync(CancelToken token);
    Task<> PlayMilestoneAsync(int milestone, CurrencyData reward, CancelToken token);
    Task<> CollectAsync(Vector2 from, CurrencyData reward, CancelToken token);

    Part<Image> _progress{this, "progress"};
    Part<View> _parent{this, "parent"};
    Template<LevelProgressMilestoneElement> _milestone{this, "milestone"};
    Part<UICurrencyComponent> _currencyComponent{this, "currencyComponent"};

    std::vector<Handle<LevelProgressMilestoneElement>> _createdMilestones;
    int _maxProgress = 0;
    std::optional<int> _progressLater;  // stars that the bar gains when that is played
    std::optional<int> _milestoneLater; // which is paid out then
};

class LocationUnlockedIndicator : public View {
private:
    void OnCreated() override;
    void Refresh();

    Part<View> _indicator{this, "indicator"};
};

} // namespace vettle
