#pragma once

#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/Scenery.h"
#include "UI/Items/UiItemDurationComponent.h"
#include "UI/PopUps/PopupViewBase.h"
#include "UI/Rewards/RaysView.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

struct WelcomePayload {
    std::string title;                                       // the event's name, on the large sign
    std::string sign;                                        // "New event", on a small one
    std::string buttonText;                                  // leads there
    std::string landmark;                                    // a place of Content/Sceneries that rises behind the sign
    std::shared_ptr<RobotContainer> host = {};               // waves from the sign; the player's best robot unless told
    bool isHostBeside = false;                               // at the sign's end, so that the landmark is seen
    std::optional<EpochTime> endingSoonStart = {}, end = {}; // without an end there is no countdown
};

// Something new has begun. Answers whether the player wants to go there.
class WelcomePopup : public PopupViewBase<WelcomePayload, bool> {
private:
    void DoInitialize() override;
    void ShowRobots();

    Part<RaysView> _rays{this, "rays"};
    Part<Scenery> _landmark{this, "landmark"};
    Part<Label> _title{this, "title"};
    Part<Image> _sign{this, "sign"};
    Part<Label> _signText{this, "signText", Required, "sign"};
    Part<UiItemDurationComponent> _timer{this, "timer"};
    Part<RobotPortrait> _host{this, "host"};
    PartList<RobotPortrait> _guests{this, "guests", 2}; // the player's others
    Part<Button> _goButton{this, "goButton"};
    Part<Button> _closeButton{this, "closeButton"};
};

} // namespace vettle
