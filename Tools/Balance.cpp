// Measures the game's balance with simulated players. Some commands write the results into Content.
#include "Simulation/Balance/Balance.h"
#include "Platform/Values/List.h"
#include "Platform/Values/ParseNumber.h"

using namespace vettle;

namespace {

struct Command {
    const char* name;
    const char* meaning;
    SimulationSize defaults; // defaults; an option whose value is 0 is not available
    BalanceProblems (*report)(const SimulationSize& size) = nullptr;
    bool changesLevels = false; // for commands without a report
};

// `tune-levels` and `measure-powers` use players 1 to 24, so the reports use other players.
constexpr std::array kCommands{
    Command{.name = "measure-powers",
            .meaning = "writes the power of each fight into Content; a squad of equal power wins half of its attempts",
            .defaults = {.players = 24, .days = 100, .firstSeed = 1}}, // stronger squads than the last level needs
    Command{.name = "tune-levels",
            .meaning = "also writes new levels of all enemies, so that each fight is as hard as planned",
            .defaults = {.players = 10, .days = 47, .firstSeed = 1},
            .changesLevels = true},
    Command{.name = "month",
            .meaning = "what players win, own and receive each day",
            .defaults = {.players = 5, .days = 30, .firstSeed = 101},
            .report = &ReportMonth},
    Command{.name = "waits",
            .meaning = "the longest times without a new victory, and the fights that end them",
            .defaults = {.players = 12, .days = 120, .firstSeed = 101},
            .report = &ReportWaits},
    Command{.name = "check-powers",
            .meaning = "whether the powers before a fight predict its result, whatever abilities the squad has",
            .defaults = {.players = 40, .days = 30, .firstSeed = 101},
            .report = &ReportPowers},
    Command{.name = "features",
            .meaning = "how much each part of the game contributes to the power of players",
            .defaults = {.players = 5, .days = 30, .firstSeed = 101},
            .report = &ReportFeatures},
    Command{.name = "first-week",
            .meaning = "how many players complete each task of the First Week",
            .defaults = {.players = 10, .days = 9, .firstSeed = 1},
            .report = &ReportFirstWeek},
    Command{.name = "bosses",
            .meaning = "the damage of one player's squad to each boss, after some days, ten days and a month",
            .defaults = {.firstSeed = 1},
            .report = &ReportBosses},
};

constexpr char kColumns[] =
    "Columns that need an explanation. The reports month and features show means of all players:\n"
    "  easy, normal, hard         levels of the campaign that are won, by difficulty\n"
    "  rooms                      rooms of the towers that are won\n"
    "  road, XP                   level on the trophy road, all experience so far\n"
    "  fights, defeats            on this day, including repeats; in check-powers, fights of the whole time\n"
    "  repeats, lost              fights for the rewards of levels that were won before, and defeats in them\n"
    "  upgrades, ranks, artifact  levels and ranks of modules, and levels of artifacts, gained on this day\n"
    "  idle                       visits on this day without a new victory or a better module\n"
    "  share                      power of the enemy: 0.8 is weaker than the player's squad, 1.2 is stronger\n"
    "  alone, steered, skipped    victories if the robots fight by themselves, if the player controls them, and if\n"
    "                             the player skips the fights\n"
    "  none, one, two, three      robots of the squad with this ability; in parentheses, the victories of all squads\n"
    "                             on the same days; \"few\" stands for fewer than ten players\n"
    "  players, mean, most        in waits: the players who waited for more than three days, and how many days\n"
    "  least, mean, most          damage to the boss in 100 fights\n"
    "  estimate                   damage that the game promises for a skipped fight\n";

void PrintHelp(std::FILE* file) {
    std::fputs("vettle-balance COMMAND [--players NUMBER] [--days NUMBER] [--seed NUMBER] [--fights TEXT]\n\n", file);
    for (const Command& command : kCommands) std::fprintf(file, "  %-15s %s\n", command.name, command.meaning);
    std::fputs("\n"
               "  --players       number of players; more of them take longer and give better results\n"
               "  --days          number of days that each player plays\n"
               "  --seed          random seed of the first player; the others get the next numbers\n"
               "  --fights        writes only fights whose name contains this text: Downtown_3, Hard, \"Rock 10\"\n\n"
               "Most commands take some minutes. Exit codes: 0 the game is balanced or the files are written,\n"
               "1 there are problems, 2 the command could not run.\n\n",
               file);
    std::fputs(kColumns, file);
}

int Run(const Command& command, std::span<const std::string> options) {
    SimulationSize size = command.defaults;
    FightTuning tuning{.fights = "", .changesLevels = command.changesLevels};
    for (std::size_t i = 0; i < options.size(); i += 2) {
        const std::string& option = options[i];
        if (i + 1 == options.size()) throw std::invalid_argument(option + " needs a value");
        const std::string& value = options[i + 1];
        if (option == "--fights" && !command.report) {
            tuning.fights = value;
            continue;
        }
        int* const number = option == "--players" ? &size.players
                            : option == "--days"  ? &size.days
                            : option == "--seed"  ? &size.firstSeed
                                                  : nullptr;
        if (!number || *number == 0) throw std::invalid_argument(command.name + (" has no option " + option));
        *number = ParseNumber<int>(value).value_or(0);
        if (*number < 1) throw std::invalid_argument(option + " needs a number from 1, not " + value);
    }
    if (!command.report) {
        TuneFights(size, tuning);
        return 0;
    }
    const BalanceProblems problems = command.report(size);
    std::fflush(stdout);
    for (const std::string& problem : problems) std::fprintf(stderr, "%s\n", problem.c_str());
    return problems.empty() ? 0 : 1;
}

} // namespace

int main(int count, char** arguments) {
    const std::vector<std::string> words(arguments + 1, arguments + count);
    if (HasItem(words, "--help")) {
        PrintHelp(stdout);
        return 0;
    }
    const auto command = std::ranges::find_if(
        kCommands, [&](const Command& command) { return !words.empty() && words[0] == command.name; });
    if (command == kCommands.end()) {
        PrintHelp(stderr);
        return 2;
    }
    try {
        return Run(*command, std::span(words).subspan(1));
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        return 2;
    }
}
