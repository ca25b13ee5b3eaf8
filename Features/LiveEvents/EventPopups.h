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

struct EventInfoPayload {
    std::string title, sprite, text;
};

// The rules of an event, or news about it.
class EventInfoPopup : public PopupViewBase<EventInfoPayload> {
private:
    void DoInitialize() override;

    Part<Label> _title{this, "title"};
    Part<Image> _icon{this, "icon"};
    Part<Label> _text{this, "text"};
    Part<Button> _gotItButton{this, "gotItButton"};
};

// Shows what a purchased premium unlocks, and then the rewards that it has granted at once.
Task<> ShowPremiumPurchaseAsync(EventInfoPayload premium, GrantedRewards granted);

struct EventEndPayload {
    Text title, text = {}, landmark = {};
    List<Poly<PlayerReward>> rewards = Empty; // already granted
    // true: an overview of all that the event has granted, without new rewards
    bool isReview = false;

    static void Describe(Record<EventEndPayload>& record); // without `rewards`
};

// The last pop-up of an event. The answer is true if the player claims rewards.
class EventEndPopup : public PopupViewBase<EventEndPayload, bool> {
private:
    void DoInitialize() override;
    void ShowRewards();

    Part<RaysView> _rays{this, "rays"};
    Part<Scenery> _landmark{this, "landmark"};
    Part<Label> _title{this, "title"};
    Part<Label> _text{this, "text"};
    Part<View> _rewards{this, "rewards"};
    Setting<float> _scaleOnRewards{this, "scaleOnRewards", 0.55f}; // of the landmark, when it stands above the rewards
    Part<Button> _claimButton{this, "claimButton"};
    Part<Button> _gotItButton{this, "gotItButton"};
};

// Shows the pop-up and then the new rewards. If the game ends before the player has seen them, the next game shows
// them. An empty text is replaced by a standard one.
Task<> ShowEventEndAsync(EventEndPayload payload);
void RegisterEventEndPresenter(NewsService& news);

} // namespace vettle
