// The chest at the end of an event's track: its state, its card, and the list of its possible rewards.
//
//     Part<EndlessChestCardView> _chest{this, "chest"};      // the layout may leave out its claim area
//     _chest->SetLook("EndlessChestStaticData/Season");
//     _chest->onCardClicked.Add([this] { ClaimOrShowChest(); });
//     _chest->Refresh(EndlessChestViewData::Of(event));      // after each possible change
#pragma once

#include "Services/Offers/PaidStaticData.h"
#include "SharedCode/LiveOps/EndlessChestConfig.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Rewards/RewardChanceList.h"

namespace vettle {

struct IEndlessChestHost;

struct EndlessChestViewData {
    const EndlessChestConfig* config = nullptr; // a row of the game's configuration, which stays readable
    bool isUnlocked = false;
    int unlockStageNumber = 0;
    int earnedChestCount = 0; // earned but not claimed
    std::int64_t progressTowardsNextChest = 0;

    // Null if there is no player, or if the event has no such chest.
    static std::optional<EndlessChestViewData> Of(const IEndlessChestHost& host);

    bool IsReadyToClaim() const { return earnedChestCount > 0; }
    float NormalizedProgress() const;
};

class EndlessChestCardView : public View {
public:
    void SetLook(std::string staticDataKey);
    void SetProgressIcon(const SpriteId& icon);
    void Refresh(std::optional<EndlessChestViewData> chest); // null hides the card
    void OpenPoolPopup() const;                              // shows the possible rewards, as the info button does

    Event<> onCardClicked;

private:
    void OnCreated() override;

    std::optional<EndlessChestViewData> _shown;
    AssetReference<EndlessChestStaticData> _look;

    Part<Button> _cardButton{this, "cardButton"};
    Part<Image> _chestImage{this, "chestImage"};
    Part<View> _lockedRoot{this, "lockedRoot"};
    Part<Label> _unlockRequirementText{this, "unlockRequirementText", Required, "lockedRoot"};
    Part<View> _progressRoot{this, "progressRoot"};
    Part<Image> _progressFill{this, "progressFill", Required, "progressRoot"};
    Part<Image> _progressIcon{this, "progressIcon", Required, "progressRoot"};
    Part<Label> _progressText{this, "progressText", Required, "progressRoot"};
    Part<View> _claimStateRoot{this, "claimStateRoot", Optional};
    Part<Label> _claimCountText{this, "claimCountText", Optional, "claimStateRoot"};
    Part<Button> _infoButton{this, "infoButton"};
};

struct EndlessChestPopupPayload {
    std::vector<WeightedReward> rewards;
    SpriteId chestSprite;
    bool isUnlocked = false;
    int unlockStageNumber = 0;
};

class EndlessChestPopupView : public PopupViewBase<EndlessChestPopupPayload> {
private:
    void DoInitialize() override;

    Part<Label> _title{this, "title"};
    Part<Image> _chestImage{this, "chestImage"};
    Part<Label> _unlockDescriptionText{this, "unlockDescriptionText"};
    Part<RewardChanceList> _items{this, "items"};
    Part<Button> _closeButton{this, "closeButton"};
};

} // namespace vettle
