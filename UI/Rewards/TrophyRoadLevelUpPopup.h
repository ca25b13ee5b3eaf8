#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "UI/Rewards/TrophyStageItem.h"

namespace vettle {

// Tells that the player has reached a level, and what waits for him on the trophy road. It stands over its window.
class TrophyRoadLevelUpPopup : public View {
public:
    void Initialize(int levelFrom, int levelTo);
    bool CatchesTouches() const override { return true; }

    Event<> goToClaimClicked; // it goes by itself

private:
    Part<Label> _titleText{this, "titleText"};
    Part<Label> _levelFromText{this, "levelFromText"};
    Part<Image> _arrow{this, "arrow"};
    Part<Label> _levelToText{this, "levelToText"};
    Part<ScrollView> _items{this, "items"};
    TrophyStageItems<TrophyStageItem> _item{this};
    Part<Button> _goClaimButton{this, "goClaimButton"};
};

// Whether the player may go to the trophy road now: the lesson that shows it to him has begun.
bool IsTrophyRoadOpen();

// Over the window that has shown the gain. Ends when the player goes on: then the caller leads him to the trophy road,
// see GoToTrophyRoad.
Task<> ShowLevelUpAsync(Node& window, int levelFrom, int levelTo);

// Closes all windows but those of the hub, and opens the trophy road where the game has it. `onClosed` runs in between.
void GoToTrophyRoad(std::string analyticsScreenName, const std::function<void()>& onClosed = {});

} // namespace vettle
