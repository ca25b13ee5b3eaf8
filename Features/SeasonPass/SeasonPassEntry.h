#pragma once

#include "Features/LiveEvents/SeasonPassEvent.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/Scenery.h"
#include "UI/Items/UiItemDurationComponent.h"
#include "UI/PopUps/PopupViewBase.h"

namespace vettle {

class HubCompositionService;
class WorkshopSteps;

// A new season has begun.
class SeasonPassStartedPopup : public PopupViewBase<> {
    void DoInitialize() override;

    Part<Scenery> _scenery{this, "scenery"};
    Part<Label> _titleText{this, "titleText"};
    Part<UiItemDurationComponent> _timer{this, "timer"};
    Part<Button> _seasonPassButton{this, "seasonPassButton"};
    Part<Button> _closeButton{this, "closeButton"};
};

// The season is over. Nothing that was reached is lost.
class SeasonPassEndedPopup : public PopupViewBase<> {
    void DoInitialize() override;
    void Finish();

    Part<Scenery> _scenery{this, "scenery"};
    Part<Label> _titleText{this, "titleText"};
    Part<Label> _text{this, "text"};
    Part<View> _rewards{this, "rewards"};
    Part<Button> _claimButton{this, "claimButton"};

    bool _isFinished = false;
};

// Its card in the hub of events and beside the workshop, and what the workshop tells of its start and end.
void EnterSeasonPass(HubCompositionService& hubs, WorkshopSteps& steps);

} // namespace vettle
