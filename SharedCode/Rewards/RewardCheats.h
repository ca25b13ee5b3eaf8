#pragma once

#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/Ids.h"
#include "SharedCode/Player/PlayerAction.h"

namespace vettle {

struct PlayerReward;
struct PrintTokenCaseReward;
struct RandomBlueprintReward;

struct CheatRewardsResolvedMessage {
    List<Poly<PlayerReward>> rewards; // as granted: blueprints may have become modules
};

void GrantAndPublish(PlayerModel& player, const PlayerReward& reward); // with cheats as the source

class CreateBlueprintCheatAction : public CheatAction {
public:
    CreateBlueprintCheatAction() = default;
    CreateBlueprintCheatAction(ModuleTemplateId templateId, int count)
        : _templateId(std::move(templateId)), _count(count) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<CreateBlueprintCheatAction>& record);

private:
    ModuleTemplateId _templateId;
    int _count = 0;
};

class GrantRandomBlueprintCheatAction : public CheatAction {
public:
    GrantRandomBlueprintCheatAction() = default;
    explicit GrantRandomBlueprintCheatAction(RandomBlueprintReward reward);

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<GrantRandomBlueprintCheatAction>& record);

private:
    Owned<RandomBlueprintReward> _reward;
};

class GrantPrintTokenCaseCheatAction : public CheatAction {
public:
    GrantPrintTokenCaseCheatAction() = default;
    explicit GrantPrintTokenCaseCheatAction(PrintTokenCaseReward reward);

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<GrantPrintTokenCaseCheatAction>& record);

private:
    Owned<PrintTokenCaseReward> _reward;
};

} // namespace vettle
