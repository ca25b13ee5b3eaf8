// The modules that the fabricator can print for this player, and their chances.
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

std::vector<const ModuleSharedData*> GetChestModules(); // the most probable first; empty without a player
float GetPercentageByType(ModuleType type);             // rounded to one decimal
float GetPercentageByRarity(Rarity rarity);

float GetDropPercentage(const List<Owned<TLEChestRewardItem>>& rewards, // rounded to four decimals
                        const std::function<bool(const PlayerReward&)>& isWanted);

// Chooses modules for a preview, from the player's own and all others. No module is repeated until all were shown.
class ModulePreviews {
public:
    ModulePreviews();
    const ModuleSharedData* Next(const ChestsStaticData& odds); // null if there are no modules

private:
    using Modules = std::vector<const ModuleSharedData*>;

    Modules ExcludeShown(Modules modules) const; // removes modules that were shown already
    static Modules Owned();

    Random _random;
    std::set<ModuleTemplateId> _shown;
};

// One row of the board with the chances beside a chest.
class ChestBluePrintComponent : public View {
public:
    void SetPercentage(float percentage);
    void SetRange(int minAmount, int maxAmount); // of the number of blueprints in one reward

private:
    Part<Image> _icon{this, "icon", Optional};
    Part<Label> _percentageText{this, "percentageText"};
    Part<Label> _rangeText{this, "rangeText", Absent};
};

class ChestRarityChance : public View {
public:
    void Show(Rarity rarity, float percentage); // hidden if the chance is 0

private:
    Part<UIRarityColorText> _nameText{this, "nameText"};
    Part<Label> _percentageText{this, "percentageText"};
    Part<Image> _bar{this, "bar"};
    Part<Image> _fill{this, "fill"};
};

// Shows the rarest first.
void ShowRarities(const PartList<ChestRarityChance>& rows, const std::function<float(Rarity)>& percentageOf);

} // namespace vettle
