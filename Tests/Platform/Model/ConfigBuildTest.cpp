#include "Platform/Model/ConfigBuild/ConfigBuild.h"

#include "Platform/Model/ConfigArchive.h"
#include "Platform/Model/ConfigBuild/ConfigCellParser.h"
#include "Platform/Model/ConfigValidationResult.h"
#include "Tests/Platform/Model/SmallGame.h"

#include <gmock/gmock.h>

namespace vettle {

using namespace testing;

struct ConfigBuildTest : Test {
    ConfigBuildTest() {
        parser.Register(
            [](ConfigCellLexer& lexer) -> Poly<PlayerRewardRoot> { return SmallReward(lexer.ParseIntegerLiteral()); });
    }
    void Read(std::string_view entry, std::string_view csv) {
        ConfigBuild(parser, problems)
            .BuildEntry(config, *config.FindEntry(entry), ParseCsv(csv, std::string(entry), Format("{0}.csv", entry)));
    }
    std::vector<std::string> Problems() const {
        std::vector<std::string> texts;
        for (const ValidationMessage& m : problems.messages)
            texts.push_back(Format("{0}:{1} {2}/{3}: {4}", m.file, m.line, m.configKey, m.columnHint, m.message));
        return texts;
    }

    ConfigCellParser parser;
    ConfigValidationResult problems;
    SmallConfig config;
};

TEST_F(ConfigBuildTest, RowsWithoutAKeyContinueThePreviousRow) {
    Read("Robots", "Id,Parts[].Metal,Parts[].Weight,Parts[].Holes[],Title\n"
                   "walker,Iron,2,7,\"Walks, \"\"fast\"\"\nand far\"\n"
                   ",,,8,\n"
                   ",Copper,,9,\n"
                   "flyer,,,,Flies\n");
    EXPECT_THAT(Problems(), IsEmpty());
    const RobotRow& walker = config.robots["walker"];
    EXPECT_EQ(walker.title, "Walks, \"fast\"\nand far");
    ASSERT_EQ(walker.parts.Size(), 2);
    EXPECT_THAT(walker.parts[0]->holes, ElementsAre(7, 8));
    EXPECT_EQ(walker.parts[1]->metal, Metal::Copper);
    EXPECT_EQ(walker.parts[1]->weight, 1) << "an empty cell leaves the default";
    EXPECT_THAT(walker.parts[1]->holes, ElementsAre(9));
    EXPECT_TRUE(config.robots["flyer"].parts.IsNull());
}

TEST_F(ConfigBuildTest, MissingElementIsReadAsNull) { // the validation reports it later
    Read("Robots", "Id,Parts[].Metal,Title\nwalker,Iron,\n,,\n,,lost\n,Copper,\n");
    ASSERT_EQ(config.robots["walker"].parts.Size(), 3);
    EXPECT_TRUE(config.robots["walker"].parts[1].IsNull());
}

TEST_F(ConfigBuildTest, ColumnsCanNameNestedMembersAndElements) {
    Read("Robots", "Id,Parts[1].Weight,Schedule.Start,Schedule.Duration,Reward\nwalker,3,2024-02-01,7d,50\n");
    EXPECT_THAT(Problems(), IsEmpty());
    const RobotRow& walker = config.robots["walker"];
    EXPECT_TRUE(walker.parts[0].IsNull());
    EXPECT_EQ(walker.parts[1]->weight, 3);
    EXPECT_EQ(walker.schedule.As<RecurringCalendarSchedule>()->duration.days, 7);
    EXPECT_EQ(walker.reward.As<SmallReward>()->amount, 50);
}

TEST_F(ConfigBuildTest, SingleObjectsHaveARowForEachMember) {
    Read("Options", "Name,Value\nStartGold,7\nRegions,\"eu, us\"\n");
    EXPECT_EQ(config.options->startGold, 7);
    EXPECT_THAT(config.options->regions, ElementsAre("eu", "us"));
}

TEST_F(ConfigBuildTest, SourceRowsAreConverted) {
    Read("OfferGroups", "GroupId,Placement,Hours,Offers\ndaily,shop,24,\"a, b\"\n");
    const OfferGroupInfoBase& daily = config.offerGroups["daily"];
    EXPECT_EQ(daily.activableParams->lifetime, ModelDuration(std::chrono::hours(24)));
    EXPECT_EQ(daily.offers[1].Key(), "b");
}

TEST_F(ConfigBuildTest, SegmentsIncludePlayersByTheirProperties) {
    parser.Register([](ConfigCellLexer& lexer) -> Poly<PlayerPropertyIdRoot> {
        lexer.ParseIdentifier();
        return GoldProperty();
    });
    Read("Segments", "SegmentId,Conditions[].Property,Conditions[].Min,Conditions[].Max\n"
                     "wealthy,Gold,100,\n,Gold,,200\nall,,,\nbroken,Gold,much,\n");
    EXPECT_THAT(Problems(), ElementsAre(StartsWith("Segments.csv:5 broken/: ")));
    SmallPlayer player;
    EXPECT_TRUE(config.segments["all"].Includes(player));
    for (const auto& [gold, isIncluded] :
         {std::pair(99, false), std::pair(100, true), std::pair(200, true), std::pair(201, false)}) {
        player.gold = gold;
        EXPECT_EQ(config.segments["wealthy"].Includes(player), isIncluded) << gold;
    }
}

TEST_F(ConfigBuildTest, ReportsAllProblemsTogether) {
    Read("Options", "Name,Valeu\nStartGold,lots\nNothing,1\nStartGold,\n");
    Read("Robots", "Id,Colour,Parts[].Weight,Successor\n"
                   ",,1,\n"
                   "walker,red,heavy,runner\n"
                   ",,5 kg,\n"
                   "walker,,,\n");
    config.Link(problems);
    EXPECT_THAT(Problems(),
                ElementsAre("Options.csv:1 /: the first columns must be Name and Value",
                            StartsWith("Options.csv:2 /StartGold: "), StartsWith("Options.csv:3 /Nothing: "),
                            "Options.csv:4 /StartGold: another row has the same name",
                            "Options.csv:4 /StartGold: the value is missing", StartsWith("Robots.csv:1 /Colour: "),
                            StartsWith("Robots.csv:2 /: the row has no key"),
                            StartsWith("Robots.csv:3 walker/Parts[].Weight: "),
                            "Robots.csv:4 walker/Parts[].Weight: 'kg' is left over",
                            "Robots.csv:5 walker/: another row has the same key",
                            "Robots.csv:3 walker/Successor: there is no runner in Robots; did you mean walker?"));
}

TEST_F(ConfigBuildTest, ArchiveContainsTheSameConfiguration) {
    Read("Options", "Name,Value\nStartGold,7\n");
    Read("Robots", "Id,Successor,Reward\nwalker,runner,5\nrunner,,\n");
    const ConfigArchive archive(config);
    SmallConfig loaded;
    ConfigArchive::FromBytes(archive.ToBytes()).ImportInto(loaded, problems);
    loaded.Link(problems);
    EXPECT_THAT(Problems(), IsEmpty());
    EXPECT_EQ(loaded.options->startGold, 7);
    EXPECT_EQ(loaded.robots["walker"].successor.Get(), loaded.robots.Find("runner"));
    EXPECT_EQ(ConfigArchive(loaded).Hash(), archive.Hash());

    std::string damaged = archive.ToBytes();
    damaged[damaged.size() / 2] ^= 1;
    EXPECT_THROW((void)ConfigArchive::FromBytes(damaged), std::runtime_error);
    ConfigArchive().ImportInto(loaded, problems);
    EXPECT_EQ(problems.ErrorCount(), 5) << "each entry that is missing";
}

TEST_F(ConfigBuildTest, LaterProblemsNameTheLineOfTheirCell) {
    Read("Options", "Name,Value\nStartGold,7\n");
    problems.RegisterSheet("Seasons", ParseCsv("Id,Stages[].Points,Stages[].Gifts\nrust,5,\n,-5,2 Gold\nice,-5,\n",
                                               "Seasons", "Seasons.csv"));
    problems.RegisterRow("Seasons", "rust", 2);
    problems.RegisterRow("Seasons", "ice", 4);
    problems.Error("Seasons", "rust", "less than 0", "Stages/1/Points", "-5");
    problems.Error("Seasons", "rust", "too many", "Stages/1/Gifts/0/Amount", "2");
    problems.Error("Seasons", "rust", "less than 0", "Stages/1/Points", "-6");
    problems.Error("Seasons", "rust", "too much gold", "", "2 Gold");
    problems.Error("Seasons", "", "there is too little ice");
    problems.Error("Options", "", "StartGold is too little");
    EXPECT_THAT(Problems(), ElementsAre(HasSubstr("Seasons.csv:3 rust"), HasSubstr("Seasons.csv:3 rust"),
                                        HasSubstr("Seasons.csv:2 rust"), HasSubstr("Seasons.csv:3 rust"),
                                        HasSubstr("Seasons.csv:4 /"), HasSubstr("Options.csv:2 /")));
}

// Typical mistakes of other programs and of manual edits. A table with one of them is refused completely.
TEST_F(ConfigBuildTest, UnreadableTableNamesTheFaultyLine) {
    struct Case {
        const char* csv;
        const char* problem;
    };
    for (const Case& c : {
             Case{"Id,Text\na,\"Hi\nb,\"Ho, ho\"\n", "Robots.csv:2: a cell begins with a quote and never ends"},
             Case{"Id,Text\na,Hi\nb,\"Ho\n", "Robots.csv:3: a cell begins with a quote and never ends"},
             Case{"Id,Text\na,Gr\xF6\xDF"
                  "e\n",
                  "Robots.csv:2: its letters can't be read"},
             Case{"Id,Text\na,Hi\nb,GrÃ¼n\n", "Robots.csv:3: another program has misread its letters"},
             Case{"Id;Text\na;Hi\n", "Robots.csv:1: separate the cells with commas"},
         }) {
        SCOPED_TRACE(c.csv);
        EXPECT_THAT([&] { (void)ParseCsv(c.csv, "Robots", "Robots.csv"); },
                    ThrowsMessage<UnreadableTable>(StartsWith(c.problem)));
    }
}

TEST_F(ConfigBuildTest, BuildsFromFilesAndThePreviousArchive) {
    struct OnlyRobots : BackendConfigBuildParameters {
        bool IsBuildSourceEnabled(std::string_view source) const override { return source == "DefaultSource"; }
    } parameters;
    BackendFileSystemBuildSource files;
    files.fileFormat = BuildFileFormat::Csv;
    parameters.defaultSource = files;
    const auto folder = std::filesystem::temp_directory_path() / Format("vettle-tables-{0}", ::getpid());
    std::filesystem::create_directories(folder);
    std::ofstream(folder / "Robots.csv") << "\xEF\xBB\xBFId\r\nwalker\r\n";

    Read("Offers", "OfferId\ngems\n");
    const ConfigArchive before(config);
    SmallConfig built;
    ConfigBuild(parser, problems).Build(built, parameters, SourceFetcherProvider(folder), &before);
    EXPECT_THAT(Problems(), ElementsAre(HasSubstr("Options.csv is missing"), HasSubstr("Segments.csv is missing")));
    EXPECT_TRUE(built.robots.ContainsKey("walker"));
    EXPECT_TRUE(built.offers.ContainsKey("gems"));
    std::filesystem::remove_all(folder);
}

} // namespace vettle
