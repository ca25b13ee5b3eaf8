#include "Features/Robots/Modules/ModuleRankUpStatsHandler.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Format.h"
#include "Services/GameServices.h"
#include "Services/Robots/ModuleService.h"
#include "Services/StaticData/CommonStaticData.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Modules/ModuleConfigs.h"

namespace vettle {

void RankUpStatLine::Show(int before, int after) {
    _before = before;
    _after = after;
    SetActive(before != after);
    _value->ShowAtOnce(before);
    _arrow->SetActive(!_tellsGain);
    _nextValue->text = _tellsGain ? FormattedChange(after - before) : FormattedAmount(after);
}

void RankUpStatLine::CountUp(Duration length) {
    const int change = _after - _before;
    _arrow->SetActive(false);
    _nextValue->text = FormattedChange(change);
    _value->AnimateText(_after, length);
}

void ModuleRankUpStatsHandler::DisplayNextRankStats(const RobotContainer& robot, const ModuleContainer& module) {
    Display(robot, module, 0, 1);
}

void ModuleRankUpStatsHandler::DisplayRankUpStats(const RobotContainer& robot, const ModuleContainer& module) {
    if (module.GetRank() < 1) {
        LogError(Format("Invalid module {0} rank : {1}", module.TemplateId(), module.GetRank()));
        return;
    }
    Display(robot, module, -1, 0);
}

// `from` and `to` are relative to the module's current rank.
void ModuleRankUpStatsHandler::Display(const RobotContainer& robot, const ModuleContainer& module, int from, int to) {
    const auto power = [&](int rankDelta) {
        LevelOverrides overrides;
        overrides.moduleOverrides[module.TemplateId()] = {.rankOverrideDiff = rankDelta};
        return robot.GetTotalPower(overrides);
    };
    _power->Show(power(from), power(to));
    _energy->Show(module.GetModuleRank(from).energy, module.GetModuleRank(to).energy);
    const EnergySpritesStaticData& sprites = *StaticData().energySprites;
    _energy->SetIcon(module.GetTotalEnergy() < 1 ? sprites.negativeEnergy : sprites.positiveEnergy);
    const ModuleService& modules = Services().modules;
    _levelLimit->Show(modules.GetModuleLevelLimit(module, from) + 1, modules.GetModuleLevelLimit(module, to) + 1);
}

void ModuleRankUpStatsHandler::CountUp(Duration length) {
    for (RankUpStatLine* const line : {&*_power, &*_energy, &*_levelLimit}) line->CountUp(length);
}

} // namespace vettle
