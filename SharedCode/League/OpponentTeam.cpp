#include "SharedCode/League/OpponentTeam.h"

#include "SharedCode/Artifacts/ArtifactItem.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/League/FullSquadData.h"
#include "SharedCode/Modules/ModuleConfigs.h"

namespace vettle {

static std::vector<FullModuleData> ModulesOf(const SharedGameConfig& config, const PlayerFullSquadRobotData& robot) {
    std::vector<FullModuleData> modules;
    const auto add = [&](const Owned<PlayerFullSquadModuleData>& module) {
        const ModuleSharedData* row = module ? config.modulesConfig.Find(module->templateId) : nullptr;
        if (row) modules.emplace_back(*row, module->level, module->rank, false);
        return row != nullptr;
    };
    if (add(robot.skeletonModule)) std::ranges::for_each(robot.modules, add);
    return modules;
}

Squad TournamentDivisionOpponentTeamProvider::CreateFromTournamentData(const SharedGameConfig& config,
                                                                       const PlayerFullSquadData& enemy) {
    Squad team = Empty;
    for (const Owned<PlayerFullSquadRobotData>& robot : enemy.robots) {
        std::vector<FullModuleData> modules = ModulesOf(config, *robot);
        if (modules.empty()) continue;
        List<Owned<ArtifactItem>> artifacts = Empty;
        robot->AddArtifactItemsTo(artifacts, config);
        team.Add(FullRobotData(std::move(modules), std::move(artifacts), *config.powerConstants));
    }
    ApplySquadBonus(team, *config.powerConstants);
    return team;
}

} // namespace vettle
