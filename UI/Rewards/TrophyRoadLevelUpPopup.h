#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "UI/Rewards/TrophyStageItem.h"

namespace vettle {

// Announces a new level and the rewards that the player can claim on the trophy road. It covers the window that has
// opened it.
class TrophyRoadLevelUpPopup : public View {
public:
    void Initialize(int levelFrom, int levelTo);
    bool CatchesTouches() const override { return true; }

    Event<> goToClaimClicked; // the pop-up then destroys itself

private:
    Part<Label> _titleText{this, "titleText"};
    Part<Label> _levelFromText{this, "levelFromText"};
    Part<Image> _arrow{this, "arrow"};
    Part<Label> _levelToText{this, "levelToText"};
    Part<ScrollView> _items{this, "items"};
    TrophyStageItems<TrophyStageItem> _item{this};
    Part<Button> _goClaimButton{this, "goClaimButton"};
};

// Whether the player may use the trophy road now: the lesson about the squad, which comes before it, has ended.
bool IsTrophyRoadUnlocked();

// Shows the pop-up over the window. Ends when the player continues. The caller then calls GoToTrophyRoad.
Task<> ShowLevelUpAsync(Node& window, int levelFrom, int levelTo);

// Calls `UIService::CloseAllWindowsWithExceptions`, then `onClosed`, then opens the trophy road if the player may use
// it.
void GoToTrophyRoad(std::string analyticsScreenName, const std::function<void()>& onClosed = {});

} // namespace vettle
