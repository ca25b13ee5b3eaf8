// The counters in the map's HUD: the sector's stars, the rewards for them, and the mark for a new sector.
#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Services/Events/EventType.h"
#include "UI/Items/LevelWidgets.h"
#include "UI/Items/UICurrencyComponent.h"

namespace vettle {

class StarsCounterComponent : public View {
private:
    void OnCreated() override;
    void OnDifficultyChanged(LevelDifficulty difficulty);
    Task<> OnMainMapUpdateType(EventType::OnMainMapUpdateType update);

    Part<Label> _progress{this, "progress"};
    Part<Image> _difficultyFrame{this, "difficultyFrame"};
};

// A bar that is full at the last milestone, with a mark for each milestone.
class LevelProgressMilestonesComponent : public View {
private:
    void OnCreated() override;
    void OnMainMapUpdateType(const EventType::OnMainMapUpdateType& update);
    void UpdateMilestones(LevelDifficulty difficulty);
    void RegisterAnimations();
    float GetShare(int stars) const; // from 0 to 1, on the bar

    Task<> PlayProgressAsync(CancelToken token);
    Task<> PlayMilestoneAsync(int milestone, CurrencyData reward, CancelToken token);
    Task<> CollectAsync(Vector2 from, CurrencyData reward, CancelToken token);

    Part<Image> _progress{this, "progress"};
    Part<View> _parent{this, "parent"};
    Template<LevelProgressMilestoneElement> _milestone{this, "milestone"};
    Part<UICurrencyComponent> _currencyComponent{this, "currencyComponent"};

    std::vector<Handle<LevelProgressMilestoneElement>> _createdMilestones;
    int _maxProgress = 0;
    std::optional<int> _pendingStars;     // stars that the bar gains when its animation plays
    std::optional<int> _pendingMilestone; // the milestone that is marked as completed when its animation plays
};

class LocationUnlockedIndicator : public View {
private:
    void OnCreated() override;
    void ShowLock(bool isOpen);
    void Refresh();

    Part<View> _indicator{this, "indicator"};
};

} // namespace vettle
