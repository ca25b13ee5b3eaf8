#pragma once

#include "Features/TrophyRoad/TrophyRoadItem.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "UI/Items/UICurrencyComponent.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

class WorkshopSteps;

// The player's robot on the road, with the player's experience.
class RoadTraveller : public View {
public:
    Part<RobotPortrait> robot{this, "robot"};
    Part<Label> experienceText{this, "experienceText"};
};

// All levels along one road. The player claims them in their order.
class TrophyRoadWindow : public WindowBase {
private:
    void OnStateOpening() override;
    void OnResized() override { CenterOnFocus(); }

    void CreateItems();
    Task<> PlaceAsync();
    void Refresh();
    void ShowProgress(int stage, int experience);
    void PlaceTraveller();
    const TrophyRoadItem& GetFocus() const;
    void CenterOnFocus();
    void Slide();
    void Claim(int level);
    Task<> ClaimAsync(int level);

    Part<Scenery> _landscape{this, "landscape"};
    Part<ScrollView> _scrollRect{this, "scrollRect"};
    TrophyStageItems<TrophyRoadItem> _item{this};
    Template<RoadTraveller> _traveller{this, "traveller"};
    Part<Label> _title{this, "title"};
    Part<Button> _infoButton{this, "infoButton"};
    Part<UICurrencyComponent> _currencyComponent{this, "currencyComponent"};

    std::vector<TrophyRoadItem*> _items;
    RoadTraveller* _robot = nullptr; // drawn over all items
    struct {
        TrophyRoadItem* item = nullptr;
        float share = 0; // of the road to the next item
    } _progress;
    float _lastScrollPosition = 0;
    Running _claiming;
};

// Registers the step that opens the trophy road in the workshop, if the player has asked for it elsewhere after
// reaching a level.
void RegisterTrophyRoadStep(WorkshopSteps& steps);

} // namespace vettle
