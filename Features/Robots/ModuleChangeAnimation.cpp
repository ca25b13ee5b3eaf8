#include "Features/Robots/ModuleChangeAnimation.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Services/GameServices.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Scene/MobileInput.h"
#include "Services/StaticData/CommonStaticData.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "UI/Controls/PressFeedback.h"
#include "UI/Controls/Translate.h"

namespace vettle {
namespace {

struct ElementCounts {
    std::vector<std::pair<ElementType, int>> counts; // in the order in which the modules are counted

    int& operator[](ElementType element) {
        const auto found = std::ranges::find(counts, element, &std::pair<ElementType, int>::first);
        return found == counts.end() ? counts.emplace_back(element, 0).second : found->second;
    }
    std::pair<ElementType, int> Highest() const { // the first one, if several are equal
        const auto found = std::ranges::max_element(counts, {}, &std::pair<ElementType, int>::second);
        return found == counts.end() ? std::pair(ElementType::None, 0) : *found;
    }
};

// The skeleton comes last, so the modules' elements win if counts are equal.
ElementCounts CountElements(const RobotContainer& robot) {
    ElementCounts elements;
    for (const auto& module : robot.modules)
        if (module->SharedData().element != ElementType::None) ++elements[module->SharedData().element];
    const ElementType skeleton = robot.skeletonModule->SharedData().element;
    if (skeleton != ElementType::None) ++elements[skeleton];
    return elements;
}

} // namespace

void RobotModuleChangeAnimationContainer::Show(const RobotContainer& robot, int power, bool isEquipped,
                                               ElementType newElement, ElementType oldElement) {
    ElementCounts before = CountElements(robot);
    const auto [element, count] = before.Highest();
    if (before[newElement] > 0) --before[newElement];
    ++before[oldElement];
    before[ElementType::None] = 0;
    const int countBefore = before.Highest().second;
    const auto level = &UiItemSingleElementBonusView::GetBonusLevel;
    const bool hasNewBonus = level(count) != level(countBefore);

    _totalPower = robot.GetTotalPower();
    _shownAt = RealNow();
    SetActive(true);
    _element->SetActive(hasNewBonus);
    if (hasNewBonus) _element->UpdateCountWithAnimation(element, count, countBefore);
    const char* const key = power > 0   ? "common_counter_text_pwr_with_icon_green_txt"
                            : power < 0 ? "common_counter_text_pwr_with_icon_orange_txt"
                                        : "common_counter_text_pwr_with_icon_txt";
    _powerChangeText->text = Translate(key, FormattedAmount(std::abs(power)));
    CountPower(_totalPower - power, _totalPower);
    GivePressFeedback(isEquipped ? GameSound::ModuleEquipped : GameSound::ModuleUnequipped);

    group.alpha = 0;
    Sequence appearance;
    appearance.Append(FadeTo(*this, 1, Seconds(0.25))).Pause(Seconds(2.05)).Append(FadeTo(*this, 0, Seconds(0.2)));
    _leaving.Start(appearance, {.onCompleted = [this] { SetActive(false); }, .boundTo = TargetOf(*this)});
}

// After a pause, the number pulses in another colour and counts for a second.
void RobotModuleChangeAnimationContainer::CountPower(int from, int to) {
    Label& text = *_totalPowerText;
    const auto show = [&text](int power) { text.text = FormattedAmount(power); };
    show(from);
    text.color = Color();
    text.scale = Vector3(1, 1, 1);
    const ColorStaticData& colors = *StaticData().colors;
    const Color color = to > from   ? colors.positiveEffectColor.ToColor()
                        : to < from ? colors.negativeEffectColor.ToColor()
                                    : Color();
    Sequence sequence;
    sequence.Pause(Seconds(0.5))
        .Call([&text, color] { text.color = color; })
        .Append(ChangeFrom(from, to, Seconds(1), show))
        .Join(ScaleTo(text, 1.2f, Seconds(0.5)).Repeated(2, true))
        .Append(Move(text, text.color, Color(), Seconds(0.5)));
    _counting.Start(sequence, {.boundTo = TargetOf(text)});
}

void RobotModuleChangeAnimationContainer::OnUpdate() {
    // ignores the touch that has started the animation
    const bool isFresh = RealNow() - _shownAt < Seconds(0.1);
    if (!isFresh && Services().input.IsTouchDown() && !Services().tutorial.IsTutorialActive())
        SkipAnimationImmediately();
}

void RobotModuleChangeAnimationContainer::SkipAnimationImmediately() {
    _counting.Kill();
    _leaving.Kill();
    _totalPowerText->text = FormattedAmount(_totalPower);
    SetActive(false);
}

} // namespace vettle
