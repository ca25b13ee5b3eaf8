#include "Features/Robots/SquadElements.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Values/Format.h"
#include "Services/Device/VibrationService.h"
#include "Services/GameServices.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Session/BackendClient.h"
#include "Services/Sound/AudioService.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Config/GameConfig.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"

namespace vettle {
namespace {

constexpr int kMaxPairs = 5;

// In percent, for one pair, two pairs and so on.
std::array<float, kMaxPairs> BonusSteps() {
    const PowerConstants& power = *Services().backend.Player().Config().powerConstants;
    std::array steps{power.elementModulesBonus_2, power.elementModulesBonus_4, power.elementModulesBonus_6,
                     power.elementModulesBonus_8, power.elementModulesBonus_10};
    std::array<float, kMaxPairs> percent{};
    std::ranges::transform(steps, percent.begin(), [](Fix64 share) { return share.ToFloat() * 100; });
    return percent;
}

// Shows a decimal only if needed: "2.5 %", "10 %".
std::string Percent(float value) {
    return Translate("common_percentage", FormattedDecimal(Format("{0}", std::round(value * 10) / 10)));
}

} // namespace

int CountModules(const RobotContainers& robots, ElementType element) {
    int count = 0;
    for (const auto& robot : robots)
        if (robot) count += robot->CountRobotElements().counts.at(static_cast<std::size_t>(element));
    return count;
}

void SquadElementItem::Initialize(ElementType element, int modules, bool isAnimated) {
    _elementIcon->UpdateElementSprite(element);
    for (int i = 0; i < _itemsUI.Count(); ++i) {
        _itemsUI[i].UpdateColor(element);
        if (i >= modules) _itemsUI[i].color = Stage::Current().look.GetColor("plateLight");
    }
    const int pairs = std::min(modules / 2, kMaxPairs);
    for (int i = 0; i < _milestonesUI.Count(); ++i) {
        _milestonesUI[i].UpdateColor(element);
        _milestonesUI[i].SetActive(i < pairs);
    }
    const int change = pairs - std::exchange(_prevMilestones, pairs);
    if (!isAnimated || change == 0) return;
    Pulse(*this, change > 0 ? 1.25f : 0.75f, Seconds(GameConfig::DurationAnim * 0.5f));
    _squadBonusChange->text =
        (change > 0 ? "+" : "-") + Percent(BonusSteps()[0] * static_cast<float>(std::abs(change)));
    _squadBonusChange->color = Stage::Current().look.GetColor(change > 0 ? "good" : "bad");
    _squadBonusChange->group.alpha = 1;
    Sequence leaving;
    leaving.Pause(Seconds(0.8)).Append(FadeTo(*_squadBonusChange, 0, Seconds(0.4)));
    _change.Start(leaving);
    Services().audio.PlaySound(change > 0 ? GameSound::CharacteristicsUp : GameSound::CharacteristicsDown);
    Services().vibration.PlayPreset(HapticPreset::SoftImpact);
}

void SquadElementsHandler::InitializeFromRobotContainers(const RobotContainers& robots, bool isAnimated) {
    for (std::size_t i = 0; i < kElements.size(); ++i)
        _elementItems[static_cast<int>(i)].Initialize(kElements[i], CountModules(robots, kElements[i]), isAnimated);
}

void SquadDescriptionPopup::OnCreated() {
    SetActive(false);
    _title->text = Translate("prebattle_text_element_bonus");
    _description->text = Translate("prebattle_text_element_bonus_hint");
    Services().input.CloseOnBackKey(*this, [this] { _closeButton->Click(); });
    _closeButton->OnClick([this] {
        GivePressFeedback(GameSound::ClickBack);
        SetActive(false);
    });
}

void SquadDescriptionPopup::Show(const RobotContainers& robots) {
    const std::array<float, kMaxPairs> steps = BonusSteps();
    float total = 0;
    for (int i = 0; i < kMaxPairs; ++i)
        _elementBonusesCaptions[i].text = std::to_string(2 * (i + 1)) + ": +" + Percent(steps[i]);
    for (const ElementType element : SquadElementsHandler::kElements) {
        const int pairs = std::min(CountModules(robots, element) / 2, kMaxPairs);
        if (pairs > 0) total += steps[pairs - 1];
    }
    _elementsHandler->InitializeFromRobotContainers(robots, false);
    _bonus->text = total > 0 ? "+" + Percent(total) : "-";
    SetSiblingIndex(Parent()->ChildCount() - 1); // in front of everything else in the window
    SetActive(true);
}

} // namespace vettle
