// What each level of the idle income brings, as its screens show it.
#pragma once

#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "SharedCode/IdleIncome/IdleIncomeConfigs.h"
#include "UI/PopUps/PopupViewBase.h"
#include "UI/Tooltips/UITooltip.h"

namespace vettle {

struct PlayerModel;

const IdleIncomeLevelsConfig* FindIdleIncomeLevel(const PlayerModel& player, int level); // null: there is none
int GetIdleIncomeMultiplier(PlayerModel& player);                                        // by the subscription
int GetStarsToLeave(const PlayerModel& player, int level);                               // the last one's beyond it
bool HasMoreIdleIncome(const PlayerModel& player);   // a whole limit at once, whether it can be had today or not
EpochTime GetNextIdleIncomeDay(PlayerModel& player); // when it can be had again
constexpr std::int64_t MinutesOf(ModelDuration span) { return span.milliseconds / 60'000; }
std::string FormatHoursAndMinutes(ModelDuration span);

// One stream: "33 every 10 min", or how it has grown.
class IdleIncomeRow : public View {
public:
    void ShowIncome(const IdleIncomeStream& stream, int level);
    void ShowGrowth(const IdleIncomeStream& stream, int from, int to); // hidden when it has not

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
