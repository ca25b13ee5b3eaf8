#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactItem.h"
#include "SharedCode/Artifacts/ArtifactsConstants.h"
#include "SharedCode/Config/BotSquadConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Config/Validation/ConfigChecks.h"
#include "SharedCode/Config/Validation/Rules.h"
#include "SharedCode/League/FullSquadData.h"
#include "SharedCode/Modules/ModuleConfigs.h"

namespace vettle {
namespace {

// Checks that a player could own the artifacts of this robot, and that the robot can wear them.
class RobotCheck {
public:
    RobotCheck(const SharedGameConfig& config, const BotSquadId& squad, const BotRobotConfig& robot,
               const SheetReport& sheet)
        : _config(config), _squad(squad), _robot(robot), _sheet(sheet) {}

    void Run() {
        for (const Owned<PlayerFullSquadModuleData>& module : _robot.modules)
            if (const ModuleSharedData* row = module ? _config.modulesConfig.Find(module->templateId) : nullptr)
                _modules.push_back(row->rarity);
        for (const Owned<PlayerFullSquadArtifactData>& artifact : _robot.artifacts)
            if (artifact) Check(*artifact);
    }

private:
    template <class... Arguments> void Report(std::string_view text, const Arguments&... arguments) const {
        _sheet.Error(_squad, "Artifacts", text, arguments...);
    }

    void Check(const PlayerFullSquadArtifactData& data) {
        const std::string name =
            Format("Robot {0} artifact {1}/{2}/{3}", _robot.name, data.setId, data.slotId, data.rarity);
        const Owned<ArtifactItem> artifact = data.TryCreateArtifactItem(_config);
        if (!artifact)
            return Report("{0} has set, slot, rarity or secondary characteristic id not found in artifact configs",
                          name);
        if (!_takenSlots.insert(artifact->SlotType()).second)
            Report("{0} is not the only artifact in slot {1}", name, artifact->SlotType());
        CheckSlotAndLevel(*artifact, name);
        CheckSecondaries(*artifact, name);
        CheckMilestones(*artifact, name);
    }

    void CheckSlotAndLevel(const ArtifactItem& artifact, const std::string& name) const {
        const Owned<SlotUnlockRequirement>& requirement = artifact.slotConfig->unlockRequirement;
        if (requirement && !requirement->IsMet(_modules))
            Report("{0} is in a slot the robot's modules don't unlock: needs {1} modules of {2} or better", name,
                   requirement->requiredModulesCount, requirement->requiredModuleMinRarity);
        const int last = artifact.rarityConfig->maxLevel;
        if (artifact.level < 0 || artifact.level > last)
            Report("{0} has level {1}, expected 0..{2}", name, artifact.level, last);
    }

    void CheckSecondaries(const ArtifactItem& artifact, const std::string& name) const {
        const auto& secondaries = artifact.secondaryCharacteristicsList;
        const int maxCount = artifact.rarityConfig->maxSecondaryCharacteristicsCount;
        const int last = _config.artifactsConstants->secondaryCharacteristicMaxLevel;
        if (secondaries.Size() > maxCount)
            Report("{0} has {1} secondary characteristics, max for its rarity is {2}", name, secondaries.Size(),
                   maxCount);
        for (int i = 0; i < secondaries.Size(); ++i) {
            const ArtifactCharacteristicId id = secondaries[i]->CharacteristicId();
            if (artifact.slotConfig->mainCharacteristic.Key() == id.AsText())
                Report("{0} has the slot's main characteristic {1} as a secondary", name, id);
            if (secondaries[i]->level < 0 || secondaries[i]->level > last)
                Report("{0} has secondary {1} at level {2}, expected 0..{3}", name, id, secondaries[i]->level, last);
            for (int earlier = 0; earlier < i; ++earlier)
                if (secondaries[earlier]->CharacteristicId() == id)
                    Report("{0} has secondary {1} more than once", name, id);
        }
    }

    // Each milestone that an artifact passes adds one level of one secondary characteristic.
    void CheckMilestones(const ArtifactItem& artifact, const std::string& name) const {
        std::int64_t needed = 0;
        for (const auto& secondary : artifact.secondaryCharacteristicsList)
            needed += std::int64_t{secondary->level} + 1;
        int reached = 0;
        for (int level = 1; level <= artifact.level; ++level)
            reached += _config.artifactsConstants->IsMilestoneLevel(level);
        if (reached < needed)
            Report("{0} secondary characteristics need {1} milestone levels, level {2} reaches only {3}", name, needed,
                   artifact.level, reached);
    }

    const SharedGameConfig& _config;
    const BotSquadId& _squad;
    const BotRobotConfig& _robot;
    const SheetReport& _sheet;
    std::vector<Rarity> _modules;
    std::set<ArtifactSlotType> _takenSlots;
};

} // namespace

void ValidateBotSquadArtifacts(const SharedGameConfig& config, ConfigValidationResult& problems) {
    const SheetReport report(problems, "BotSquadConfigs");
    for (const BotSquadConfig& squad : config.botSquadConfigs)
        for (const Owned<BotRobotConfig>& robot : squad.robots)
            if (robot) RobotCheck(config, squad.squadId, *robot, report).Run();
}

} // namespace vettle
