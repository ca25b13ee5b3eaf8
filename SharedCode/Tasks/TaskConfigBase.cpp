#include "SharedCode/Tasks/TaskRules.h"

#include "Platform/Values/Format.h"

namespace vettle {

void TaskConfigBase::SetModifier(TaskModifierValue modifier) {
    throw std::logic_error(RuleOf(Type()).ClassName() + " has no " + RuleOf(modifier.kind).ClassName());
}

static std::vector<TaskModifierValue> ValuesOf(const TaskConfigBase& config, std::span<const TaskModifierKind> kinds) {
    std::vector<TaskModifierValue> values;
    for (const TaskModifierKind kind : kinds)
        if (const std::optional<int> value = config.ValueOf(kind)) values.push_back({kind, *value});
    return values;
}

std::vector<TaskModifierValue> TaskConfigBase::MandatoryModifiers() const {
    return ValuesOf(*this, Modifiers().first(static_cast<std::size_t>(RuleOf(Type()).mandatory)));
}

std::vector<TaskModifierValue> TaskConfigBase::AdditionalModifiers() const {
    auto values = ValuesOf(*this, Modifiers().subspan(static_cast<std::size_t>(RuleOf(Type()).mandatory)));
    // "in one battle, in the tower" reads better than the saved order
    const auto isBattleCount = [](TaskModifierValue value) { return value.kind == TaskModifierKind::BattleCount; };
    std::ranges::stable_partition(values, isBattleCount);
    return values;
}

bool TaskConfigBase::IsScoped() const {
    return ValueOf(TaskModifierKind::BattleCount) == static_cast<int>(BattleCount::InOneBattle);
}

std::optional<std::string> TaskConfigBase::FindProblem() const {
    const TaskRule& rule = RuleOf(Type());
    for (const TaskModifierKind kind : Modifiers().first(static_cast<std::size_t>(rule.mandatory))) {
        const TaskModifierRule& modifier = RuleOf(kind);
        if (modifier.hasAny && ValueOf(kind).value_or(0) == 0)
            return Format("{0} must have specific {1} setup, not any or null", rule.ClassName(), modifier.Name());
    }
    return std::nullopt;
}

std::string TaskConfigBase::AnalyticsInfo() const {
    std::string modifiers;
    for (const auto& values : {MandatoryModifiers(), AdditionalModifiers()}) {
        for (const TaskModifierValue& modifier : values) {
            if (modifier.IsAny()) continue;
            const TaskModifierRule& rule = RuleOf(modifier.kind);
            modifiers += Format("{0}:{1};", rule.Name(), rule.names().NameOf(modifier.value));
        }
    }
    return modifiers.empty() ? ToName(Type()) : ToName(Type()) + ":" + modifiers;
}

} // namespace vettle
