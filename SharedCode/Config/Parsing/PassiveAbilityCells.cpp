#include "SharedCode/Config/Parsing/PassiveAbilityCells.h"

#include "Platform/Model/ConfigBuild/ConfigCellParser.h"
#include "Platform/Records/Record.h"

namespace vettle {

template <class Level>
static Poly<PassiveAbilityLevel> ParseMembers(const ConfigCellParser& parser, ConfigCellLexer& lexer) {
    Level level;
    lexer.ParseToken(ConfigToken::LeftParenthesis);
    for (const MemberInfo& member : TableOf<Level>().members) {
        lexer.TryParseToken(ConfigToken::Comma);
        if (const std::string name = lexer.ParseIdentifier(); name != member.name)
            throw ConfigParseError(Format("Expected argument '{0}', got '{1}'", member.name, name));
        lexer.ParseToken(ConfigToken::Colon);
        parser.ParseInto(*member.type, reinterpret_cast<char*>(&level) + member.offset, lexer);
    }
    lexer.ParseToken(ConfigToken::RightParenthesis);
    return level;
}

Poly<PassiveAbilityLevel> ParsePassiveAbilityLevel(const ConfigCellParser& parser, ConfigCellLexer& lexer) {
    const std::string kind = lexer.ParseIdentifier();
    if (kind == "Berserk") return ParseMembers<BerserkLevel>(parser, lexer);
    if (kind == "Cataclysm") return ParseMembers<CataclysmLevel>(parser, lexer);
    if (kind == "Resurgent") return ParseMembers<ResurgentLevel>(parser, lexer);
    throw ConfigParseError("Invalid passive ability type: " + kind + ", no registered parser found");
}

static bool HaveSameKind(const List<Poly<PassiveAbilityLevel>>& levels) {
    std::set<std::type_index> kinds;
    for (const auto& level : levels) {
        const PassiveAbilityLevel* const known = level.As<PassiveAbilityLevel>();
        kinds.insert(known ? std::type_index(typeid(*known)) : typeid(void));
    }
    return kinds.size() == 1 && !kinds.contains(typeid(void));
}

PassiveAbilityConfig PassiveAbilitySourceRow::ToConfigData() const {
    if (!HaveSameKind(levels))
        throw ConfigParseError(
            Format("Passive ability '{0}' needs at least one level, and all its levels of the same type", abilityId));
    return {abilityId, levels.First()->CreateDefinition(levels), staticDataAddressableKey};
}

void PassiveAbilitySourceRow::Describe(Record<PassiveAbilitySourceRow>& record) {
    record.Member(1, "AbilityId", &PassiveAbilitySourceRow::abilityId);
    record.Member(2, "StaticDataAddressableKey", &PassiveAbilitySourceRow::staticDataAddressableKey);
    record.Member(3, "Levels", &PassiveAbilitySourceRow::levels);
    record.Key(&PassiveAbilitySourceRow::abilityId);
}

} // namespace vettle
