#include "Services/Player/TaskDescriptions.h"

#include "Platform/Records/DescribeByName.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/Letters.h"
#include "Services/Texts/Amounts.h"
#include "Services/Utils/Colors.h"
#include "SharedCode/Tasks/TaskConfigBase.h"

namespace vettle {

VETTLE_DESCRIBE(TasksAndModifiersStaticData, taskTargetTextColor, taskIcons, modifierIcons);

namespace {

std::string KindOf(const TaskModifierValue& modifier) {
    const std::string_view keyword = RuleOf(modifier.kind).keyword;
    return std::string(keyword);
}
std::string ValueOf(const TaskModifierValue& modifier) { return RuleOf(modifier.kind).names().NameOf(modifier.value); }

std::string TextOf(const TaskModifierValue& modifier, const LocalizationService& texts) {
    return texts.GetTextByKey(ToLower("feature_task_" + KindOf(modifier) + "_" + ValueOf(modifier)));
}

// A modifier without text leaves two spaces in a row.
std::string CollapseSpaces(const std::string& text) {
    std::string tidy;
    for (const char letter : text)
        if (letter != ' ' || (!tidy.empty() && tidy.back() != ' ')) tidy += letter;
    if (tidy.ends_with(' ')) tidy.pop_back();
    return tidy;
}

} // namespace

static std::string FormatTarget(int amount, const LocalizationService& texts) {
    const Language* const language = texts.ActiveLanguage();
    return FormatShortNumber(
        amount, [&](const LocalizationKey& key) { return texts.GetTextByKey(key); },
        language ? NumberStyle::Of(language->languageId.View()) : NumberStyle());
}

TaskDescription DescribeTask(const TaskModelBase& task, const TasksAndModifiersStaticData& data,
                             const LocalizationService& texts) {
    const TaskConfigBase& config = *task.configSource;
    TaskDescription description;
    const auto takeIcon = [&](const TaskModifierValue& modifier) {
        const SpriteId* const icon = data.modifierIcons.Find(KindOf(modifier) + "." + ValueOf(modifier));
        if (icon && description.icon.IsNull()) description.icon = *icon;
    };

    const std::string color = GetStringFromColor(data.taskTargetTextColor.ToColor());
    std::vector<FormatArgument> arguments{
        Format("<color=#{0}>{1}</color>", color, FormatTarget(task.TargetAmount(), texts))};
    for (const TaskModifierValue& modifier : config.MandatoryModifiers()) {
        takeIcon(modifier);
        arguments.emplace_back(TextOf(modifier, texts));
    }
    std::string additional;
    for (const TaskModifierValue& modifier : config.AdditionalModifiers()) {
        if (modifier.IsAny()) continue;
        takeIcon(modifier);
        additional += (additional.empty() ? "" : " ") + TextOf(modifier, texts);
    }
    arguments.emplace_back(additional);

    const std::string pattern = texts.GetTextByKey(ToLower("feature_task_" + ToName(config.Type())));
    description.text = CollapseSpaces(FormatAll(pattern, arguments));
    const SpriteId* const fallback = data.taskIcons.Find(config.Type());
    if (fallback && description.icon.IsNull()) description.icon = *fallback;
    return description;
}

int GetProgressForView(const TaskModelBase& task) {
    return task.IsCompleted() || !task.configSource->IsScoped() ? task.progress : 0;
}

float GetCompletionPercentageForView(const TaskModelBase& task) {
    const int target = task.TargetAmount();
    return target < 1 ? 0 : static_cast<float>(GetProgressForView(task)) / static_cast<float>(target);
}

} // namespace vettle
