#include "SharedCode/Config/Parsing/PlayerPropertyCells.h"

#include "Platform/Model/ConfigBuild/ConfigCellParser.h"
#include "Platform/Records/Record.h"
#include "SharedCode/Player/PlayerProperties.h"

namespace vettle {

template <class Value> static Value ParseArgument(const ConfigCellParser& parser, ConfigCellLexer& lexer) {
    lexer.ParseToken(ConfigToken::ForwardSlash);
    return parser.Parse<Value>(lexer);
}

Poly<PlayerPropertyIdRoot> ParsePlayerProperty(const ConfigCellParser& parser, ConfigCellLexer& lexer) {
    const std::string name = lexer.ParseIdentifier();
    if (name == "AccountCreatedAt") return PlayerPropertyAccountCreatedAt();
    if (name == "PlayerLevel") return PlayerPropertyPlayerLevel();
    if (name == "MapSector") return PlayerPropertyMapSector();
    if (name == "PlayerCurrency") return PlayerPropertyCurrency(ParseArgument<CurrenciesType>(parser, lexer));
    if (name == "AmountSpentIAP") return PlayerPropertyAmountSpentIAP();
    if (name == "AccountCreationDays") return PlayerPropertyAccountCreationDays();
    if (name == "AccountActiveDays") return PlayerPropertyAccountActiveDays();
    if (name == "DaysSinceLastLogin") return PlayerPropertyDaysSinceLastLogin();
    if (name == "MapSectorMaxLevelAtDifficulty") {
        const auto sector = ParseArgument<MapSectorType>(parser, lexer);
        return PlayerPropertyMapSectorMaxLevelAtDifficulty(sector, ParseArgument<LevelDifficulty>(parser, lexer));
    }
    if (name == "NewbieEventState") return PlayerPropertyNewbieEventState();
    if (name == "ModuleLevel") return PlayerPropertyModuleLevel(ParseArgument<ModuleTemplateId>(parser, lexer));
    throw ConfigParseError("Invalid PlayerPropertyId in config: " + name);
}

} // namespace vettle
