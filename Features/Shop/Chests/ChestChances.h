// What the fabricator may print for this player, and how probable that is.
#pragma once

#include "Platform/Engine/Core/Random.h"
#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"
#include "Services/StaticData/ShopData.h"
#include "SharedCode/Chests/ChestActions.h"
#include "SharedCode/Rewards/PlayerReward.h"
#include "UI/Items/DataColors.h"

namespace vettle {

struct ModuleSharedData;

std::vector<const ModuleSharedData*> GetChestModules(); // the most probable first; none without a player
float GetPercentageByType(ModuleType type);             // to one decimal
float GetPercentageByRarity(Rarity rarity);

float GetDropPercentage(const List<Owned<TLEChestRewardItem>>& rewards, // to four decimals
                        const std::function<bool(const PlayerReward&)>& isWanted);

// Shows the modules one after another, those of the player and others: none again until all were there.
class ModulePreviews {
public:
    ModulePreviews();
    const ModuleSharedData* Next(const ChestsStaticData& odds); // null if there is none at all

private:
    using Modules = std::vector<const ModuleSharedData*>;

    Modules Without(Modules modules) const; // those that were shown
    static Modules Owned();

    Random _random;
    std::set<ModuleTemplateId> _shown;
};

// One row of the board beside a chest.
class ChestBluePrintComponent : public View {
public:
    void SetPercentage(float percentage);
    void SetRange(int least, int most); // how many blueprints there are at once

private:
    Part<Image> _icon{this, "icon", Optional};
    Part<Label> _percentageText{this, "percentageText"};
    Part<Label> _rangeText{this, "rangeText", Absent};
};

class ChestRarityChance : public View {
public:
    void Show(Rarity rarity, float percentage); // hides itself without a chance

private:
    Part<UIRarityColorText> _nameText{this, "nameText"};
    Part<Label> _percentageText{this, "percentageText"};
    Part<Image> _bar{this, "bar"};
    Part<Image> _fill{this, "fill"};
};

// The best first.
void ShowRarities(const PartList<ChestRarityChance>& rows, const std::function<float(Rarity)>& percentageOf);

} // namespace vettle
