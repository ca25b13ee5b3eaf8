#include "SharedCode/Config/Parsing/RewardCells.h"

#include "Platform/Model/ConfigBuild/ConfigCellParser.h"
#include "Platform/Records/Record.h"
#include "Platform/Values/SuggestNames.h"
#include "SharedCode/Artifacts/ArtifactRewards.h"
#include "SharedCode/BossFight/BossFightRewards.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "SharedCode/Rewards/LiveEventRewards.h"
#include "SharedCode/Rewards/RandomRewards.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/SeasonPass/SeasonPassRewards.h"

namespace vettle {

namespace {
using Token = ConfigToken;

// Reads the parts after a reward's keyword.
class RewardPartReader {
public:
    RewardPartReader(const ConfigCellParser& parser, ConfigCellLexer& lexer) : lexer(lexer), _parser(parser) {}

    template <class Value> Value Next() { // "/" and a value
        lexer.ParseToken(Token::ForwardSlash);
        return _parser.Parse<Value>(lexer);
    }

    // Reads a part that may be empty. The lexer returns the slashes around an empty part as one token, so the second
    // slash belongs to the next part.
    template <class Value> std::optional<Value> NextOptional() {
        if (!std::exchange(_hasReadSlash, false)) {
            _hasReadSlash = lexer.TryParseToken(Token::DoubleForwardSlash);
            if (_hasReadSlash) return {};
            lexer.ParseToken(Token::ForwardSlash);
        }
        const Token next = lexer.CurrentToken().kind;
        if (next == Token::EndOfCell || next == Token::ForwardSlash || next == Token::DoubleForwardSlash) return {};
        return _parser.Parse<Value>(lexer);
    }

    // Reads the reward that replaces the first one while no event accepts it. It must be a currency. Null if the cell
    // has none.
    Poly<PlayerReward> NextAlternative(std::string_view keyword) {
        if (lexer.CurrentToken().kind != Token::IntegerLiteral) return {};
        Poly<PlayerReward> alternative = _parser.Parse<Poly<PlayerReward>>(lexer);
        if (!alternative.As<CurrencyReward>())
            throw ConfigParseError(
                Format("{0}Parser: Invalid alternative reward type in config, should be CurrencyReward", keyword));
        return alternative;
    }

    ConfigCellLexer& lexer;

private:
    const ConfigCellParser& _parser;
    bool _hasReadSlash = false;
};

using Reward = Poly<PlayerReward>;

void RequirePositive(const char* what, int count) {
    if (count < 1) throw ConfigParseError(Format("{0} reward count must be positive, got {1}", what, count));
}

Reward ParseCurrency(int amount, RewardPartReader& reader) {
    const auto type = reader.Next<CurrenciesType>();
    if (type == CurrenciesType::XP)
        throw ConfigParseError("XP is forbidden in CurrencyReward. Use PlayerExperienceReward instead.");
    return CurrencyReward(type, amount);
}

Reward ParseProfileFrame(int, RewardPartReader& reader) {
    ProfileFrameReward reward;
    reward.frameType = reader.Next<ProfileFrameType>();
    return reward;
}

Reward ParseRobot(int, RewardPartReader& reader) {
    RobotReward reward;
    reward.templateId = reader.Next<Text>();
    reward.level = reader.Next<int>();
    reward.robotRarity = reader.Next<Rarity>();
    return reward;
}

Reward ParseFeature(int amount, RewardPartReader& reader) {
    const std::string name = reader.Next<Text>().String();
    const bool isUnlocked = amount == 1;
    const auto unlock = [&]<class Unlock>(Unlock reward, bool Unlock::* flag) {
        reward.*flag = isUnlocked;
        return Reward(std::move(reward));
    };
    if (name == "BossFight")
        return unlock(BossFightFeatureUnlockReward(), &BossFightFeatureUnlockReward::isBossFightUnlock);
    if (name == "Artifacts") return unlock(ArtifactsFeatureUnlockReward(), &ArtifactsFeatureUnlockReward::isUnlocked);
    if (name == "SeasonPass")
        return unlock(SeasonPassFeatureUnlockReward(), &SeasonPassFeatureUnlockReward::isSeasonPassUnlock);
    if (name == "Tournament")
        return unlock(TournamentFeatureUnlockReward(), &TournamentFeatureUnlockReward::isTournamentUnlock);
    if (name == "IdleIncome")
        return unlock(IdleIncomeFeatureUnlockReward(), &IdleIncomeFeatureUnlockReward::isUnlocked);
    if (name == "ProcessingPlant")
        return unlock(ProcessingPlantFeatureUnlockReward(), &ProcessingPlantFeatureUnlockReward::isUnlock);
    if (name == "Tower") {
        TowerFeatureUnlockReward tower;
        // Unlocking the feature also unlocks a tower; locking it locks none.
        if (isUnlocked) tower.towerId = TowerId::General;
        return unlock(tower, &TowerFeatureUnlockReward::isTowerUnlock);
    }
    throw ConfigParseError("Unknown feature type in MetaReward: " + name);
}

Reward ParseModuleClass(int amount, RewardPartReader&) {
    ModuleClassUnlockReward reward;
    reward.classLevel = amount;
    return reward;
}

Reward ParseOneTimeReward(int amount, RewardPartReader& reader) {
    Text id = reader.Next<Text>();
    return OneTimeReward(std::move(id), CurrencyReward(reader.Next<CurrenciesType>(), amount));
}

Reward ParseChestKey(int amount, RewardPartReader& reader) {
    TLEChestKeyReward keys(amount, reader.Next<Text>());
    return TLEChestKeyRewardContainer(std::move(keys), reader.NextAlternative("TLEChestKeyReward"));
}

Reward ParseBossTicket(int amount, RewardPartReader& reader) {
    BossFightTicketReward tickets(amount, reader.Next<BossFightEventMatchingKeyId>());
    return BossFightTicketRewardContainer(std::move(tickets), reader.NextAlternative("BossFightTicket"));
}

Reward ParseArtifact(int count, RewardPartReader& reader) {
    RequirePositive("Artifact", count);
    auto set = reader.Next<ArtifactSetId>();
    auto slot = reader.Next<ArtifactSlotId>();
    const auto rarity = reader.Next<Rarity>();
    return ArtifactReward(std::move(set), std::move(slot), rarity, reader.Next<ElementType>(), count);
}

Reward ParseArtifactBox(int count, RewardPartReader& reader) {
    RequirePositive("Artifact box", count);
    const auto set = reader.NextOptional<ArtifactSetId>();
    const auto slot = reader.NextOptional<ArtifactSlotId>();
    const auto rarity = reader.NextOptional<Rarity>();
    if (!rarity) throw ConfigParseError("Artifact box reward rarity must be set, every box type has one");
    const auto element = reader.lexer.IsAtEnd() ? std::nullopt : reader.NextOptional<ElementType>();
    if (!element) throw ConfigParseError("Artifact box reward element must be set - write None for elementless");
    return ArtifactBoxReward(set.value_or(ArtifactSetId()), slot.value_or(ArtifactSlotId()), *rarity, *element, count);
}

Reward ParseRandomBlueprint(int count, RewardPartReader& reader) {
    RequirePositive("Random blueprint", count);
    const auto type = reader.NextOptional<ModuleType>();
    const auto rarity = reader.NextOptional<Rarity>();
    if (!rarity) throw ConfigParseError("Random blueprint rarity must be set");
    const bool hasElement = reader.lexer.CurrentToken().kind == Token::ForwardSlash;
    const auto element = hasElement ? reader.Next<ElementType>() : ElementType::None;
    if (type == ModuleType::None)
        throw ConfigParseError("Random blueprint module type can't be None, leave the segment empty to roll any type");
    if (hasElement && element == ElementType::None)
        throw ConfigParseError("Random blueprint element can't be None, leave the segment out to roll any element");
    return RandomBlueprintReward(*rarity, type.value_or(ModuleType::None), element, count);
}

Reward ParsePrintTokenCase(int count, RewardPartReader&) {
    RequirePositive("Print token case", count);
    return PrintTokenCaseReward(count);
}

struct RewardKeyword {
    std::string_view name;
    Reward (*parse)(int amount, RewardPartReader& reader);
};

constexpr RewardKeyword kKeywords[]{
    {"Blueprint",
     [](int n, RewardPartReader& reader) -> Reward { return BlueprintReward(reader.Next<ModuleTemplateId>(), n); }},
    {"Currency", ParseCurrency},
    {"ProfileFrame", ParseProfileFrame},
    {"Robot", ParseRobot},
    {"PlayerExp", [](int n, RewardPartReader&) -> Reward { return PlayerExperienceReward(n); }},
    {"Feature", ParseFeature},
    {"ModuleClass", ParseModuleClass},
    {"SeasonPassPremium", // `n` is the chapter
     [](int n, RewardPartReader& reader) -> Reward { return SeasonPassPremiumReward(n, reader.Next<int>()); }},
    {"BossFightPremium",
     [](int, RewardPartReader& reader) -> Reward { return BossFightPremiumReward(reader.Next<ModelGuid>()); }},
    {"BossFightPremiumByKey",
     [](int, RewardPartReader& reader) -> Reward {
         return BossFightPremiumRewardByKey(reader.Next<BossFightEventMatchingKeyId>());
     }},
    {"OneTimeReward", ParseOneTimeReward},
    {"TLEDayByDayXP",
     [](int n, RewardPartReader& reader) -> Reward {
         return TLEDayByDayXPRewardContainer(TLEDayByDayXPReward(n, reader.Next<Text>()));
     }},
    {"TLEChestKey", ParseChestKey},
    {"BossFightTicket", ParseBossTicket},
    {"Artifact", ParseArtifact},
    {"ArtifactBox", ParseArtifactBox},
    {"SparePartBox",
     [](int n, RewardPartReader& reader) -> Reward { return SparePartBoxReward(reader.Next<SparePartBoxId>(), n); }},
    {"RandomBlueprint", ParseRandomBlueprint},
    {"PrintTokenCase", ParsePrintTokenCase},
};

Reward ParseReward(const ConfigCellParser& parser, ConfigCellLexer& lexer) {
    const int amount = lexer.ParseIntegerLiteral();
    const std::string name = lexer.ParseIdentifier();
    const auto keyword = std::ranges::find(kKeywords, std::string_view(name), &RewardKeyword::name);
    if (keyword == std::end(kKeywords)) {
        std::vector<std::string> known;
        for (const RewardKeyword& each : kKeywords) known.emplace_back(each.name);
        throw ConfigParseError("Invalid reward type in config: " + name + SuggestNames(name, known));
    }
    RewardPartReader reader(parser, lexer);
    return keyword->parse(amount, reader);
}
} // namespace

void RegisterRewards(ConfigCellParser& parser) {
    parser.Register(ParseReward);
    // For cells that accept the rewards of any game.
    parser.Register([](const ConfigCellParser& all, ConfigCellLexer& lexer) {
        return Poly<PlayerRewardRoot>(ParseReward(all, lexer));
    });
}

std::string FormatCell(const ArtifactReward& reward) {
    return Format("{0} Artifact/{1}/{2}/{3}/{4}", reward.count, reward.setId, reward.slotId, reward.rarityId,
                  reward.element);
}

std::string FormatCell(const ArtifactBoxReward& reward) {
    return Format("{0} ArtifactBox/{1}/{2}/{3}/{4}", reward.count, reward.SetId(), reward.SlotId(), reward.rarityId,
                  reward.element);
}

std::string FormatCell(const RandomBlueprintReward& reward) {
    const std::string type = reward.moduleType == ModuleType::None ? "" : ToName(reward.moduleType);
    const std::string element = reward.element == ElementType::None ? "" : Format("/{0}", reward.element);
    return Format("{0} RandomBlueprint/{1}/{2}{3}", reward.count, type, reward.rarity, element);
}

std::string FormatCell(const SparePartBoxReward& reward) {
    return Format("{0} SparePartBox/{1}", reward.amount, reward.boxId);
}

std::string FormatCell(const PrintTokenCaseReward& reward) { return Format("{0} PrintTokenCase", reward.count); }

} // namespace vettle
