// Pop-ups that all events share.
#pragma once

#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/Scenery.h"
#include "Platform/Values/List.h"
#include "SharedCode/Rewards/PlayerReward.h"
#include "UI/PopUps/PopupViewBase.h"
#include "UI/Rewards/RaysView.h"

namespace vettle {

class NewsService;
struct GrantedRewards;
struct News;

struct EventInfoPayload {
    std::string title, sprite, text;
};

// How an event is played, or what has changed in it.
class EventInfoPopup : public PopupViewBase<EventInfoPayload> {
private:
    void DoInitialize() override;

    Part<Label> _title{this, "title"};
    Part<Image> _icon{this, "icon"};
    Part<Label> _text{this, "text"};
    Part<Button> _gotItButton{this, "gotItButton"};
};

// What he has paid for has opened something: he reads what, and then sees what it has brought at once.
Task<> TellOfPremiumAsync(EventInfoPayload premium, GrantedRewards granted);

struct EventEndPayload {
    Text title, text = {}, landmark = {};
    List<Poly<PlayerReward>> rewards = Empty; // the player owns them already
    bool isReview = false;                    // of all that the event has brought: nothing of it is new

    static void Describe(Record<EventEndPayload>& record); // but the rewards
};

// An event says farewell. Answers whether there was something to claim.
class EventEndPopup : public PopupViewBase<EventEndPayload, bool> {
private:
    void DoInitialize() override;
    void ShowRewards();

    Part<RaysView> _rays{this, "rays"};
    Part<Scenery> _landmark{this, "landmark"};
    Part<Label> _title{this, "title"};
    Part<Label> _text{this, "text"};
    Part<View> _rewards{this, "rewards"};
    Setting<float> _scaleOnRewards{this, "scaleOnRewards", 0.55f}; // of the landmark, which stands on them
    Part<Button> _claimButton{this, "claimButton"};
    Part<Button> _gotItButton{this, "gotItButton"};
};

// Shows it, and then what the event's end has just granted: until the player has seen it, by the next game, too.
// Without a text it tells whether anything was left.
Task<> SayFarewellAsync(EventEndPayload payload);
void EnterFarewells(NewsService& news);

} // namespace vettle
