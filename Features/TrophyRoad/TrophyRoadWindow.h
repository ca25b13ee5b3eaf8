#pragma once

#include "Features/TrophyRoad/TrophyRoadItem.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "UI/Items/UICurrencyComponent.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

class WorkshopSteps;

// The player's robot on its way, and the experience that it carries.
class RoadTraveller : public View {
public:
    Part<RobotPortrait> robot{this, "robot"};
    Part<Label> experienceText{this, "experienceText"};
};

// All levels along one road. The player claims them one after the other.
class TrophyRoadWindow : public WindowBase {
private:
    void OnStateOpening() override;
    void OnResized() override { CenterOnFocus(); }

    void CreateItems();
    Task<> PlaceAsync();
    void Refresh();
    void ShowProgress(int stage, int experience);
    void PlaceTraveller();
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
    RoadTraveller* _robot = nullptr; // in front of all items
    struct {
        TrophyRoadItem* item = nullptr;
        float share = 0; // of the way to the next one
    } _travelled;
    float _slid = 0;
    Running _claiming;
};

// It opens by itself for who has reached a level elsewhere and wants to see it.
void EnterTrophyRoadStep(WorkshopSteps& steps);

} // namespace vettle
