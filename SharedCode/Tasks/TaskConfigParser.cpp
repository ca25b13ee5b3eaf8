#include "SharedCode/Tasks/TaskConfigParser.h"

#include "Platform/Model/ConfigBuild/ConfigCellParser.h"
#include "Platform/Model/ConfigBuild/ConfigParseError.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/SuggestNames.h"
#include "SharedCode/Tasks/TaskRules.h"

namespace vettle {

static TaskModifierValue ParseModifier(const ConfigCellParser& parser, ConfigCellLexer& lexer, const TaskRule& task) {
    const std::string keyword = lexer.ParseIdentifier();
    lexer.ParseToken(ConfigToken::Colon);
    for (int i = 0; i < kTaskModifierKinds; ++i) {
        const TaskModifierRule& rule = RuleOf(static_cast<TaskModifierKind>(i));
        if (keyword != rule.keyword) continue;
        const std::string value(parser.Parse<Text>(lexer).View());
        if (const EnumNames::Entry* entry = rule.names().Find(value)) return {rule.kind, entry->value};
        int number = 0;
        const auto [end, error] = std::from_chars(value.data(), value.data() + value.size(), number);
        if (error == std::errc() && end == value.data() + value.size()) return {rule.kind, number};
        std::vector<std::string> known;
        for (const EnumNames::Entry& entry : rule.names().entries) known.emplace_back(entry.name);
        throw std::invalid_argument("'" + value + "' is no " + std::string(rule.names().type) +
                                    SuggestNamesFromCode(value, known));
    }
    std::vector<std::string> known;
    for (int i = 0; i < kTaskModifierKinds; ++i) known.emplace_back(RuleOf(static_cast<TaskModifierKind>(i)).keyword);
    throw ConfigParseError("Unsupported task modifier: " + keyword + " in task config: " + task.ClassName() +
                           SuggestNamesFromCode(keyword, known));
}

static std::vector<TaskModifierValue> ParseModifiers(const ConfigCellParser& parser, ConfigCellLexer& lexer,
                                                     const TaskRule& task) {
    std::vector<TaskModifierValue> modifiers;
    if (lexer.IsAtEnd() || !lexer.TryParseToken(ConfigToken::Colon)) return modifiers;
    while (!lexer.IsAtEnd()) {
        modifiers.push_back(ParseModifier(parser, lexer, task));
        lexer.TryParseToken(ConfigToken::Dot);
    }
    return modifiers;
}

// Uses the first modifier of each kind. Throws if others are left, because this is a mistake of the designer.
static void SetModifiers(TaskConfigBase& config, std::vector<TaskModifierValue> given, const TaskRule& task) {
    for (const TaskModifierKind kind : config.Modifiers()) {
        const auto found = std::ranges::find(given, kind, &TaskModifierValue::kind);
        if (found == given.end()) continue;
        config.SetModifier(*found);
        given.erase(found);
    }
    if (!given.empty())
        throw ConfigParseError(
            Format("{0} has unhandled task modifiers amount: {1}", task.ClassName(), static_cast<int>(given.size())));
    for (const TaskModifierKind kind : config.Modifiers().first(static_cast<std::size_t>(task.mandatoryInCell)))
        if (!config.ValueOf(kind))
            throw ConfigParseError("No modifier: " + RuleOf(kind).ClassName() + " for task: " + task.ClassName() +
                                   " configured, but it's mandatory");
}

static List<OfferId> ParseOffers(const ConfigCellParser& parser, ConfigCellLexer& lexer) {
    List<OfferId> offers = Empty;
    if (lexer.IsAtEnd()) return offers;
    try {
        lexer.ParseToken(ConfigToken::LeftParenthesis);
        do offers.Add(parser.Parse<OfferId>(lexer));
        while (lexer.TryParseToken(ConfigToken::Comma));
        lexer.ParseToken(ConfigToken::RightParenthesis);
    } catch (const std::exception& error) {
        throw ConfigParseError("Failed to parse offer ids for EarnAFreeBundleInTheShopNTimesTaskConfig. "
                               "Expected format: (offer_id) or (offer_id1, offer_id2)",
                               error);
    }
    return offers;
}

Poly<TaskConfigBase> ParseTaskConfig(const ConfigCellParser& parser, ConfigCellLexer& lexer) {
    const std::string keyword = lexer.ParseIdentifier();
    const auto rule = std::ranges::find(TaskRules(), keyword, &TaskRule::Keyword);
    if (rule == TaskRules().end()) {
        std::vector<std::string> known;
        for (const TaskRule& each : TaskRules()) known.emplace_back(each.Keyword());
        throw ConfigParseError("Invalid task config: " + keyword + ", no registered parser found for the task" +
                               SuggestNamesFromCode(keyword, known));
    }
    Poly<TaskConfigBase> config = rule->make();
    if (auto* bundles = config.As<EarnAFreeBundleInTheShopNTimesTaskConfig>())
        bundles->freeOfferIds = ParseOffers(parser, lexer);
    else if (!config->Modifiers().empty())
        SetModifiers(*config, ParseModifiers(parser, lexer, *rule), *rule);
    return config;
}

} // namespace vettle
