#pragma once

#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/Scenery.h"
#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"
#include "UI/Rewards/ModuleCardItemView.h"

namespace vettle {

struct TrophyRoadScrollItemData;

// The landmark of a level that unlocks something. Null for other levels.
std::shared_ptr<const TrophyRoadScrollItemData> GetLandmark(const TrophyRoadLevelConfig& level);

// A level and what it brings: rewards in cells, a feature as a landmark, a class of modules in cards. The layout of
// each kind decides which of these parts exist.
class TrophyStageItem : public View {
public:
    virtual void Show(const TrophyRoadLevelConfig& level);
    void DisableTooltips();  // for the cells
    float TextWidth() const; // of the landmark's title and description

protected:
    Part<Image> plate{this, "plate"};
    Part<Scenery> landmark{this, "landmark", Optional};
    Part<View> rewards{this, "rewards", Optional};
    std::vector<RewardItemViewBase*> cells; // of rewards and modules

private:
    void ShowLandmark(const TrophyRoadScrollItemData& data);

    Part<Label> _numberText{this, "numberText", Required, "plate"};
    Part<Label> _titleText{this, "titleText", Optional};
    Part<Label> _descriptionText{this, "descriptionText", Optional};
    PartList<Image> _cardGlows{this, "cardGlows", 0}; // behind the cards, in the colours of their rarities
    PartList<ModuleCardItemView> _moduleCards{this, "moduleCards", 0};
};

// Has one template for each kind of level, so that each window can have its own layouts.
template <std::derived_from<TrophyStageItem> Item> class TrophyStageItems {
public:
    explicit TrophyStageItems(View* window)
        : _general(window, "generalItem"), _feature(window, "featureItem"), _moduleClass(window, "moduleClassItem") {}

    Item& Add(const TrophyRoadLevelConfig& level, Node& parent) const {
        const TrophyRoadRewardType type = level.GetRewardType();
        Item& item = (type == TrophyRoadRewardType::General              ? _general
                      : type == TrophyRoadRewardType::ModuleClassPremium ? _moduleClass
                                                                         : _feature)
                         .Instantiate(parent);
        item.Show(level);
        return item;
    }

private:
    Template<Item> _general, _feature, _moduleClass;
};

} // namespace vettle
