#pragma once

#include "Features/Map/DifficultySelection.h"
#include "Features/Map/MapCounters.h"
#include "Features/Promotions/PromoCornerItemsView.h"
#include "UI/Notices/MessageHUD.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

// Lies over the map, with the controls of the shown sector or of the global map. After a victory it plays the map's
// animations.
class MainMapHUD : public WindowBase {
public:
    bool CatchesTouches() const override { return false; }

private:
    void OnStateOpening() override;
    void OnStateClosing() override;
    void OnButtonClose() override;

    void OnMapChanged(const EventType::OnMainMapUpdateType& update);
    Task<> PlayMapAnimationsAsync();
    void SetLocalControlsShown(bool areShown);
    void HighlightGlobalMapButton();

    Part<Label> _titleText{this, "titleText"};
    Part<View> _mapInfo{this, "mapInfo"}; // around the title
    Part<StarsCounterComponent> _starsCounter{this, "starsCounter"};
    Part<LevelProgressMilestonesComponent> _progressBar{this, "progressBar"};
    Part<DifficultySelectionComponent> _difficultySelector{this, "difficultySelector"};
    Part<Button> _globalMapButton{this, "globalMapButton"};
    Part<LocationUnlockedIndicator> _locationUnlockedIndicator{this, "locationUnlockedIndicator", Required,
                                                               "globalMapButton"};
    Part<PromoCornerItemsView> _promoItemsView{this, "promoItemsView"};
    Part<Button> _homeButton{this, "homeButton"};
    Part<Button> _backToLocalMapButton{this, "backToLocalMapButton"};
    Part<MessageHUD> _lockedDifficultyHint{this, "lockedDifficultyHint"};
};

} // namespace vettle
