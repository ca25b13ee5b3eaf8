#pragma once

#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "Platform/Values/Owned.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

class RewardItemViewBase;

struct WeightedReward {
    Poly<PlayerReward> reward;
    int weight = 0;
};

// A reward and its probability.
class RewardChanceItem : public View {
public:
    void SetPercentage(float percentage) { _percentageText->text = FormattedChance(percentage); }
    Node& Place() const { return *_cellPlace; }

private:
    Part<View> _cellPlace{this, "cellPlace"};
    Part<Label> _percentageText{this, "percentageText"};
};

// All possible rewards of a random draw, the most probable first. Rewards that cannot be shown don't count for the
// percentages.
class RewardChanceList : public ScrollView {
public:
    using Filter = std::function<bool(const PlayerReward&)>;

    void Show(const std::vector<WeightedReward>& rewards);
    bool HasAny(const Filter& filter) const;
    void ShowOnly(const Filter& filter);

private:
    struct Row {
        RewardChanceItem* item;
        Poly<PlayerReward> reward;
        RewardItemViewBase* cell = nullptr;
    };

    Task<> FillRowsAsync();
    void RefreshItemInfoGroup() const;

    std::vector<Row> _rows;
};

} // namespace vettle
