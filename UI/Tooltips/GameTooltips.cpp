#include "UI/Tooltips/GameTooltips.h"

#include "Platform/Engine/Core/Numbers.h"
#include "Platform/Engine/Render/Look.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/Robots/RobotContainer.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "UI/Controls/Translate.h"
#include "UI/Robots/RobotCharacteristics.h"

namespace vettle {
namespace {

bool HasSquadBonus(const RobotContainer& robot) { return robot.isInSquad && robot.squadElementBonus > 0; }

int PercentAbove(Fix64 factor) { return RoundedHalfToEven((factor.ToFloat() - 1.0f) * 100.0f); }

} // namespace

void UIAbilityTooltip::Initialize() {
    const AbilityContainer& ability = *payload.abilityContainer;
    _abilityInfo->Initialize(ability, payload.showNextRankValues);
    const auto rank = [&](int index, int rankDelta) {
        return AbilityEffectRank{ability.GetEffectLevel(index, rankDelta), ability.GetEffectRate(index, rankDelta)};
    };
    const auto& effects = ability.Config().effects;
    for (int i = 0; i < effects.Size(); ++i) {
        AbilityEffectPayload effect{&*effects[i], rank(i, 0)};
        if (payload.showNextRankValues) effect.nextRank = rank(i, 1);
        _effect.Instantiate(*this).Initialize(effect);
    }
}

ModulePowerSynergyTooltipPayload::ModulePowerSynergyTooltipPayload(TooltipPayload text,
                                                                   std::shared_ptr<const ModuleContainer> module,
                                                                   const RobotContainer& robot)
    : PowerSynergyPayload{std::move(text)} {
    const auto with = robot.GetNewRobotContainerWithModule(module);
    const auto without = with->GetNewRobotContainerWithoutModule(*module);
    const auto difference = [&] { return static_cast<float>(with->GetTotalPower() - without->GetTotalPower()); };
    modulePower = difference();
    modulePowerKey = "feature_tooltip_power_module";
    if (!HasSquadBonus(robot)) return;
    for (RobotContainer* preview : {&*with, &*without}) {
        preview->isInSquad = true;
        preview->squadElementBonus = robot.squadElementBonus;
    }
    teamElementBonusPower = difference() - modulePower;
}

RobotPowerSynergyTooltipPayload::RobotPowerSynergyTooltipPayload(TooltipPayload text, const RobotContainer& robot)
    : PowerSynergyPayload{std::move(text)} {
    const auto alone = robot.GetNewRobotContainerWithModule(robot.skeletonModule);
    const int whole = alone->GetTotalPower();
    alone->UpdateSubmodel(Owned<RobotSaveData>(RobotSaveData(robot.Id(), robot.Data().skeletonModuleId)));
    const int withoutArtifacts = alone->GetTotalPower();
    modulePower = static_cast<float>(withoutArtifacts);
    artifactPower = static_cast<float>(whole - withoutArtifacts);
    if (HasSquadBonus(robot)) teamElementBonusPower = static_cast<float>(robot.GetTotalPower() - whole);
}

void UIPowerSynergyTooltip::Initialize() {
    ShowPower(*_basePowerCaption, payload.modulePowerKey, payload.modulePower);
    ShowPower(*_artifactPowerCaption, "feature_tooltip_power_artifacts", payload.artifactPower);
    ShowPower(*_synergyPowerCaption, "feature_tooltip_power_squad", payload.teamElementBonusPower);
}

void UIPowerSynergyTooltip::ShowPower(Label& caption, const char* key, float power) const {
    caption.SetActive(power > 0);
    if (power > 0) caption.text = Translate(key, FormattedAmount(static_cast<int>(power)));
}

MarkRow::MarkRow() {
    _placesParts = true;
    Attach<LayoutGroup>(Arrange::Row).spacing = Vector2{8, 8};
}

void MarkRow::Show(int lit, int count, const std::vector<int>& milestones) {
    for (Node* const mark : Children()) mark->Destroy();
    for (int i = 0; i < count; ++i) {
        Image& mark = _mark.Instantiate(*this);
        mark.layoutSize = Vector2{28, 28};
        mark.SetBox(i < lit ? "fill" : "pill");
        if (!HasItem(milestones, i + 1)) continue;
        mark.layoutSize = Vector2{40, 40};
        mark.sprite = i < lit ? "star edge" : "star dim";
    }
}

void RobotElementsTooltip::Initialize() {
    const PowerConstants& constants = *Services().backend.Player().Config().powerConstants;
    const auto show = [&](Label& text, MarkRow& marks, Fix64 factor, int needed) {
        text.text = Translate("feature_tooltip_element_bonus", PercentAbove(factor), needed);
        marks.Show(payload.elementCount, needed);
    };
    _elementTitle->text = payload.elementBonusTitle;
    show(*_lvl1BonusText, *_lvl1BonusMarks, constants.battleElementBonusM4, constants.elementSetFour);
    show(*_lvl2BonusText, *_lvl2BonusMarks, constants.battleElementBonusM6, constants.elementSetSix);
    const bool canBeReached = UiItemSingleElementBonusView::GetCountOfBestBonus() >= constants.elementSetSix;
    _lvl2BonusText->SetActive(canBeReached);
    _lvl2BonusMarks->SetActive(canBeReached);
}

void ArtifactSetBonusLevelView::Show(int level, const ArtifactSetBonusLevel& bonus, int equippedCount) {
    _levelText->text = std::to_string(level);
    _cells->Show(equippedCount, bonus.requiredCount, {bonus.requiredCount});
    _descriptionText->text = bonus.description;
}

void ArtifactSetBonusTooltip::Initialize() {
    for (std::size_t i = 0; i < payload.levels.size(); ++i)
        _level.Instantiate(*this).Show(static_cast<int>(i) + 1, payload.levels[i], payload.equippedCount);
}

} // namespace vettle
