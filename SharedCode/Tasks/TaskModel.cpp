#include "SharedCode/Tasks/TaskModel.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Tasks/TaskRules.h"

namespace vettle {

TaskModelBase::TaskModelBase(Poly<TaskConfigBase> config, int targetAmount)
    : configSource(std::move(config)), target(TaskTargetFlatAmount{targetAmount}),
      progress(configSource.IsNull() ? 0 : configSource->InitialProgress()) {}

void TaskModelBase::ApplyProgress(int amount) {
    const std::int64_t sum = std::int64_t{progress} + amount; // two large damages do not fit an int
    progress = static_cast<int>(std::clamp<std::int64_t>(sum, std::numeric_limits<int>::min(), TargetAmount()));
}

std::string TaskModelBase::AnalyticsInfo() const { return configSource.IsNull() ? "" : configSource->AnalyticsInfo(); }

static bool MatchesModifiers(const TaskConfigBase& config, const TaskFact& fact) {
    for (const TaskModifierKind kind : config.Modifiers()) {
        // These are not conditions.
        if (kind == TaskModifierKind::BattleCount || kind == TaskModifierKind::EffectType) continue;
        const std::optional<int> wanted = config.ValueOf(kind);
        if (!wanted || TaskModifierValue{kind, *wanted}.IsAny()) continue;
        if (*wanted != fact.values[static_cast<std::size_t>(kind)]) return false;
    }
    const auto* bundles = dynamic_cast<const EarnAFreeBundleInTheShopNTimesTaskConfig*>(&config);
    return !bundles || bundles->freeOfferIds.IsEmpty() || bundles->freeOfferIds.Contains(*fact.purchasedOffer);
}

// Returns nothing if the fact does not count.
static std::optional<int> AmountFor(const TaskModelBase& task, const TaskRule& rule, const TaskFact& fact) {
    switch (rule.counts) {
    case TaskRule::Counts::Amount: return fact.amount;
    case TaskRule::Counts::ReachedLevel: return fact.level == task.TargetAmount() ? fact.level : 0;
    case TaskRule::Counts::Effect: {
        const std::optional<int> effect = task.configSource->ValueOf(TaskModifierKind::EffectType);
        if (!effect) return 0;
        const int* damage = fact.effectsDamage->Find(static_cast<TasksEffectType>(*effect));
        return damage ? std::optional(*damage) : std::nullopt;
    }
    }
    return std::nullopt;
}

TaskChange ApplyFact(TaskModelBase& task, const TaskFact& fact) {
    if (task.configSource.IsNull()) return TaskChange::None;
    const TaskConfigBase& config = *task.configSource;
    if (fact.kind == TaskFactKind::BattleResetInOneBattleProgress) {
        if (config.IsScoped()) task.progress = 0;
        return TaskChange::None;
    }
    const TaskRule& rule = RuleOf(config.Type());
    if (rule.fact != fact.kind || !MatchesModifiers(config, fact)) return TaskChange::None;
    const std::optional<int> amount = AmountFor(task, rule, fact);
    if (!amount) return TaskChange::None;
    task.ApplyProgress(*amount);
    return task.IsCompleted() ? TaskChange::Completed : TaskChange::Progressed;
}

void TaskTargetFlatAmount::Describe(Record<TaskTargetFlatAmount>& record) {
    record.Member(1, "TargetAmount", &TaskTargetFlatAmount::targetAmount);
}

void TaskModelBase::Describe(Record<TaskModelBase>& record) {
    record.Member(1, "ConfigSource", &TaskModelBase::configSource).DeclaredBy("TaskModelBase`2");
    record.Member(2, "Target", &TaskModelBase::target).DeclaredBy("TaskModelBase`2");
    record.Member(3, "Progress", &TaskModelBase::progress).DeclaredBy("TaskModelBase`2");
}

} // namespace vettle
