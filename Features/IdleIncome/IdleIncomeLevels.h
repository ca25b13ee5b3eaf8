// The income of each level, as the screens show it.
#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "SharedCode/IdleIncome/IdleIncomeLevelsConfig.h"
#include "UI/PopUps/PopupViewBase.h"
#include "UI/Tooltips/UITooltip.h"

namespace vettle {

struct PlayerModel;

const IdleIncomeLevelsConfig* FindIdleIncomeLevel(const PlayerModel& player, int level); // null if there is none
// The factor by which the monthly subscription multiplies the income.
int GetIdleIncomeMultiplier(const PlayerModel& player);
// Returns the number of stars that completes this level. Levels beyond the last one need as many as the last.
int GetStarsToComplete(const PlayerModel& player, int level);
// True if the game offers to fill a jar at once, even if the player has used up today's limit.
bool AreFullJarsOffered(const PlayerModel& player);
EpochTime GetNextIdleIncomeDay(const PlayerModel& player); // when the daily limits start again
constexpr std::int64_t MinutesOf(ModelDuration span) { return span.milliseconds / 60'000; }
std::string FormatHoursAndMinutes(ModelDuration span);

// One kind of income: "33 every 10 min", or its growth between two levels.
class IdleIncomeRow : public View {
public:
    void ShowIncome(const IdleIncomeStream& stream, int level);
    void ShowGrowth(const IdleIncomeStream& stream, int from, int to); // hidden if there is no growth

private:
    Part<Image> _icon{this, "icon"};
    Part<Label> _previousText{this, "previousText", Optional};
    Part<Image> _arrow{this, "arrow", Optional};
    Part<Label> _newText{this, "newText"};
};

// Vettle, experience and items.
class IdleIncomeRows : public View {
public:
    void ShowGrowth(int from, int to);

private:
    PartList<IdleIncomeRow> _rows{this, "rows", 3};
};

struct IdleIncomeLevels {
    int from = 1;
    int to = 1;
};

class IdleIncomeLevelUpPopup : public PopupViewBase<IdleIncomeLevels> {
    void DoInitialize() override;

    Part<Label> _title{this, "title"};
    Part<Label> _previousLevelText{this, "previousLevelText"};
    Part<Label> _newLevelText{this, "newLevelText"};
    Part<IdleIncomeRows> _income{this, "income"};
    Part<Button> _closeButton{this, "closeButton"};
};

struct IdleIncomeLevelsPayload : TooltipPayload {
    IdleIncomeLevels levels = {};
};
class IdleIncomeLevelUpTooltip : public UITooltip<IdleIncomeLevelsPayload> {
    void Initialize() override { _income->ShowGrowth(payload.levels.from, payload.levels.to); }

    Part<IdleIncomeRows> _income{this, "income"};
};

} // namespace vettle
