#pragma once

#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/Scenery.h"
#include "UI/Items/UiItemDurationComponent.h"
#include "UI/PopUps/PopupViewBase.h"
#include "UI/Rewards/RaysView.h"
#include "UI/Robots/RobotPortrait.h"

namespace vettle {

struct WelcomePayload {
    std::string title;                         // the event's name, for the large sign
    std::string sign;                          // such as "New event", for the small sign
    std::string buttonText;                    // caption of the button that leads to the event
    std::string landmark;                      // a scenery of Content/Sceneries behind the sign
    std::shared_ptr<RobotContainer> host = {}; // the robot at the sign; null: the player's first robot
    // moves the host to the sign's end, so that the landmark is visible
    bool isHostBeside = false;
    std::optional<EpochTime> endingSoonStart = {}, end = {}; // without an end there is no countdown
};

// Announces something new, such as an event. The result says whether the player wants to go there.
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
    PartList<RobotPortrait> _guests{this, "guests", 2}; // the player's other robots
    Part<Button> _goButton{this, "goButton"};
    Part<Button> _closeButton{this, "closeButton"};
};

} // namespace vettle
