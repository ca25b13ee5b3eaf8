#include "Platform/Model/ConfigBuild/ConfigCellParser.h"
#include "Tests/Platform/Model/SmallGame.h"

#include <gmock/gmock.h>

namespace vettle {

using namespace std::chrono_literals;
using Token = ConfigToken;

std::vector<Token> TokensOf(std::string_view cell) {
    std::vector<Token> tokens;
    for (ConfigCellLexer lexer(cell); !lexer.IsAtEnd(); lexer.TryParseToken(tokens.back()))
        tokens.push_back(lexer.CurrentToken().kind);
    return tokens;
}

TEST(ConfigCellLexer, SplitsCellsIntoTokens) {
    using enum ConfigToken;
    struct Case {
        const char* cell;
        std::vector<Token> tokens;
    };
    for (const Case& c : {
             Case{"  \r\n ", {}},
             Case{"3 ArtifactBox//Chip/Epic",
                  {IntegerLiteral, Identifier, DoubleForwardSlash, Identifier, ForwardSlash, Identifier}},
             Case{"///", {DoubleForwardSlash, ForwardSlash}},
             Case{"WinN: GameMode: Saga. (a,-5)",
                  {Identifier, Colon, Identifier, Colon, Identifier, Dot, LeftParenthesis, Identifier, Comma,
                   IntegerLiteral, RightParenthesis}},
             Case{R"(en: "say \"no\"")", {Identifier, Colon, StringLiteral}},
             Case{R"("without an end)", {Invalid, Identifier, Identifier, Identifier}},
         }) {
        SCOPED_TRACE(c.cell);
        EXPECT_EQ(TokensOf(c.cell), c.tokens);
    }
}

TEST(ConfigCellLexer, RefusesTokensOfAnotherKind) {
    ConfigCellLexer lexer(R"(Tower / "a\n\\b" 12)");
    EXPECT_EQ(lexer.ParseIdentifier(), "Tower");
    EXPECT_THROW((void)lexer.ParseIdentifier(), ConfigParseError);
    EXPECT_FALSE(lexer.TryParseToken(Token::Colon));
    lexer.ParseToken(Token::ForwardSlash);
    EXPECT_EQ(lexer.ParseStringLiteral(), "a\n\\b");
    EXPECT_EQ(lexer.CurrentToken().offset, 17u);
    EXPECT_EQ(lexer.ParseIntegerLiteral(), 12);
    EXPECT_TRUE(lexer.IsAtEnd());
    EXPECT_THROW((void)ConfigCellLexer("99999999999").ParseIntegerLiteral(), ConfigParseError);
}

template <class T> T Parse(std::string_view cell) {
    ConfigCellLexer lexer(cell);
    T value = ConfigCellParser().Parse<T>(lexer);
    if (!lexer.IsAtEnd()) throw ConfigParseError("left: " + std::string(lexer.CurrentText()));
    return value;
}

TEST(ConfigCellParser, ReadsAllBasicTypes) {
    EXPECT_EQ(Parse<int>("-12"), -12);
    EXPECT_EQ(Parse<std::uint64_t>("18446744073709551615"), std::numeric_limits<std::uint64_t>::max());
    EXPECT_EQ(Parse<float>("0.25"), 0.25f);
    EXPECT_EQ(Parse<Fix64>("-2.5"), Fix64::Ratio(-5, 2));
    EXPECT_EQ(Parse<Fix64>("0.1").raw, 429496730); // nearest to 2^32 / 10
    EXPECT_TRUE(Parse<bool>("TRUE"));
    EXPECT_TRUE(Parse<bool>("WAHR"));
    EXPECT_FALSE(Parse<bool>("FALSCH"));
    EXPECT_EQ(Parse<Metal>("Copper"), Metal::Copper);
    EXPECT_EQ(Parse<Metal>("\"7\""), static_cast<Metal>(7));
    EXPECT_EQ(Parse<LanguageId>("zh-Hant"), "zh-Hant");
    EXPECT_EQ(Parse<StoreProductId>("com.example.gems_5"), "com.example.gems_5");
    EXPECT_EQ(Parse<ModelDuration>("1d 2h 30m"), ModelDuration(26h + 30min));
    EXPECT_EQ(ToText(Parse<EpochTime>("2024-02-29 12:30:00")), "2024-02-29 12:30:00.000 Z");
    EXPECT_EQ(Parse<std::optional<int>>(""), std::nullopt);
    EXPECT_THAT(Parse<List<OfferId>>("a, b-2 ,c"), testing::ElementsAre("a", "b-2", "c"));
}

TEST(ConfigCellParser, ReferencesContainOnlyTheKey) {
    EXPECT_EQ(Parse<ConfigRef<InAppProductInfo>>("gems.5").Key(), "gems.5");
    EXPECT_TRUE(Parse<ConfigRef<InAppProductInfo>>(" ").IsNull());
    try {
        (void)Parse<ConfigPtr<InAppProductInfo>>("gems");
        FAIL();
    } catch (const ConfigParseError& error) {
        EXPECT_THAT(error.what(),
                    testing::AllOf(testing::HasSubstr("'gems'"), testing::HasSubstr("ConfigRef<InAppProductInfo>")));
    }
}

TEST(ConfigCellParser, RefusesInvalidValues) {
    EXPECT_THROW((void)Parse<int>("twelve"), ConfigParseError);
    EXPECT_THROW((void)Parse<std::int8_t>("300"), ConfigParseError);
    EXPECT_THROW((void)Parse<std::uint64_t>("-1"), ConfigParseError);
    EXPECT_THROW((void)Parse<Fix64>("99999999999"), ConfigParseError);
    EXPECT_THROW((void)Parse<Metal>("copper"), ConfigParseError);
    EXPECT_THROW((void)Parse<EpochTime>("2023-02-29"), ConfigParseError);
    EXPECT_THROW((void)Parse<Owned<AuthenticationKey>>("x"), ConfigParseError);
    EXPECT_THROW((void)Parse<int>("1 2"), ConfigParseError);
}

TEST(ConfigCellParser, ErrorsExplainTheCorrectFormat) {
    const auto problemOf = [](const auto& parse) -> std::string {
        try {
            parse();
        } catch (const ConfigParseError& error) {
            return error.what();
        }
        return "";
    };
    EXPECT_THAT(problemOf([] { (void)Parse<ModelDuration>("27"); }), testing::HasSubstr("Days are 27d"));
    EXPECT_THAT(problemOf([] { (void)Parse<int>("12.000"); }), testing::HasSubstr("'12.000' is no whole number"));
    EXPECT_THAT(problemOf([] {
                    ConfigCellLexer lexer("12.000 Gold");
                    (void)lexer.ParseIntegerLiteral();
                    (void)lexer.ParseIdentifier();
                }),
                testing::HasSubstr("a whole number is written without '.'"));
}

TEST(ConfigCellParser, ReadsRegisteredTypes) {
    ConfigCellParser parser;
    const auto reward = [](const ConfigCellParser&, ConfigCellLexer& lexer) -> Poly<PlayerRewardRoot> {
        return SmallReward(lexer.ParseIntegerLiteral());
    };
    parser.Register(reward);
    EXPECT_THROW(parser.Register(reward), std::logic_error);
    ConfigCellLexer lexer("5, 7");
    const auto rewards = parser.Parse<List<Poly<PlayerRewardRoot>>>(lexer);
    EXPECT_EQ(rewards[1].As<SmallReward>()->amount, 7);
}

} // namespace vettle
