#include "SharedCode/Config/Parsing/GameCells.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Chests/TLEChestEvent.h"
#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Config/NumericRange.h"
#include "SharedCode/Config/Parsing/LocalizedTextCells.h"
#include "SharedCode/Config/Parsing/PassiveAbilityCells.h"
#include "SharedCode/Config/Parsing/PlayerPropertyCells.h"
#include "SharedCode/Config/Parsing/PriceCells.h"
#include "SharedCode/Config/Parsing/RewardCells.h"
#include "SharedCode/GrowthFunds/GrowthFundConfigs.h"
#include "SharedCode/League/FullSquadData.h"
#include "SharedCode/Robots/NPCCharacteristics.h"
#include "SharedCode/Tasks/TaskConfigParser.h"
#include "SharedCode/Towers/TowerConfigs.h"

namespace vettle {

namespace {
using Parser = ConfigCellParser;
using Lexer = ConfigCellLexer;
using Token = ConfigToken;

AssetKeyId ParseAssetKey(Lexer& lexer) { return {lexer.ParseCustomToken({"an asset key", CountAssetKeyCharacters})}; }

NumericRange<int> ParseRange(Lexer& lexer) { // "1:10"
    NumericRange<int> range;
    range.min = lexer.ParseIntegerLiteral();
    lexer.ParseToken(Token::Colon);
    range.max = lexer.ParseIntegerLiteral();
    return range;
}

NpcUnitSize ParseUnitSize(Lexer& lexer) {
    const int size = lexer.ParseIntegerLiteral();
    if (size < 1 || size > 3) throw ConfigParseError(Format("Invalid NPC size '{0}'. Allowed values: 1, 2, 3.", size));
    return static_cast<NpcUnitSize>(size);
}

PlayerFullSquadModuleData ParseBotModule(const Parser& parser, Lexer& lexer) { // "<level> <rank> <module>"
    PlayerFullSquadModuleData module;
    module.level = lexer.ParseIntegerLiteral();
    module.rank = lexer.ParseIntegerLiteral();
    module.templateId = parser.Parse<ModuleTemplateId>(lexer);
    return module;
}

// "<level> <set>/<slot>/<rarity>/<element> <characteristic>:<level> <characteristic>:<level>"
PlayerFullSquadArtifactData ParseBotArtifact(const Parser& parser, Lexer& lexer) {
    PlayerFullSquadArtifactData artifact;
    artifact.level = lexer.ParseIntegerLiteral();
    artifact.setId = parser.Parse<ArtifactSetId>(lexer);
    lexer.ParseToken(Token::ForwardSlash);
    artifact.slotId = parser.Parse<ArtifactSlotId>(lexer);
    lexer.ParseToken(Token::ForwardSlash);
    artifact.rarity = parser.Parse<Rarity>(lexer);
    lexer.ParseToken(Token::ForwardSlash);
    artifact.element = parser.Parse<ElementType>(lexer);
    artifact.secondaryCharacteristics = Empty;
    while (lexer.CurrentToken().kind == Token::Identifier) {
        PlayerFullSquadArtifactSecondaryCharacteristicData secondary;
        secondary.characteristicId = parser.Parse<ArtifactCharacteristicId>(lexer);
        lexer.ParseToken(Token::Colon);
        secondary.level = lexer.ParseIntegerLiteral();
        artifact.secondaryCharacteristics.Add(secondary);
    }
    return artifact;
}

TowerEnemy ParseTowerEnemy(const Parser& parser, Lexer& lexer) { // "<npc>, <level>, <element>"
    TowerEnemy enemy;
    enemy.templateValue = parser.Parse<ConfigRef<NPCCharacteristics>>(lexer);
    lexer.ParseToken(Token::Comma);
    enemy.level = lexer.ParseIntegerLiteral();
    lexer.ParseToken(Token::Comma);
    enemy.element = parser.Parse<ElementType>(lexer);
    return enemy;
}

template <TowerRoomKind kind> TowerRoomId<kind> ParseRoomId(Lexer& lexer) { return {lexer.ParseIntegerLiteral()}; }

Poly<GrowthFundModeLink> ParseGrowthFundMode(const Parser& parser, Lexer& lexer) {
    const std::string mode = lexer.ParseIdentifier();
    if (mode == "Saga") return SagaGrowthFundModeLink();
    if (mode != "Tower")
        throw ConfigParseError("Invalid growth fund mode '" + mode + "'. Allowed values: Saga, Tower/<TowerId>.");
    lexer.ParseToken(Token::ForwardSlash);
    TowerGrowthFundModeLink tower;
    tower.towerId = parser.Parse<TowerId>(lexer);
    return tower;
}
// A module, or "Set/<rarity>/<element> <type>:<module> <type>:<module>"
Poly<TLEChestWidgetBase> ParseChestWidget(const Parser& parser, Lexer& lexer) {
    const ModuleTemplateId first = parser.Parse<ModuleTemplateId>(lexer);
    if (first != ModuleTemplateId("Set")) {
        TLEChestWidgetDataSingleModule single;
        single.module = first;
        return single;
    }
    TLEChestWidgetDataModulesSet set;
    lexer.ParseToken(Token::ForwardSlash);
    set.rarity = parser.Parse<Rarity>(lexer);
    lexer.ParseToken(Token::ForwardSlash);
    set.element = parser.Parse<ElementType>(lexer);
    set.modules = Empty;
    while (lexer.CurrentToken().kind == Token::Identifier) {
        const auto type = parser.Parse<ModuleType>(lexer);
        lexer.ParseToken(Token::Colon);
        set.modules.Add(type, parser.Parse<ModuleTemplateId>(lexer));
    }
    return set;
}
} // namespace

const ConfigCellParser& GameCells() {
    static const ConfigCellParser cells = [] {
        ConfigCellParser parser;
        parser.Register(ParseAssetKey);
        parser.Register(ParseRange);
        parser.Register(ParseUnitSize);
        parser.Register(ParseBotModule);
        parser.Register(ParseBotArtifact);
        parser.Register(ParseTowerEnemy);
        parser.Register(ParseRoomId<TowerRoomKind::General>);
        parser.Register(ParseRoomId<TowerRoomKind::Rock>);
        parser.Register(ParseRoomId<TowerRoomKind::Paper>);
        parser.Register(ParseRoomId<TowerRoomKind::Scissor>);
        parser.Register(ParseGrowthFundMode);
        parser.Register(ParseChestWidget);
        parser.Register(ParseTaskConfig);
        parser.Register(ParseLocalizedText);
        parser.Register(ParsePassiveAbilityLevel);
        parser.Register(ParsePlayerProperty);
        RegisterPrices(parser);
        RegisterRewards(parser);
        return parser;
    }();
    return cells;
}

} // namespace vettle
