#include "App/CommandLine.h"

#include "App/Cheats.h"
#include "App/GameHost.h"
#include "App/SavedGameFolder.h"
#include "Features/Accounts/DevelopmentSignIn.h"
#include "Platform/Device/AlreadyRunningError.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/Core/SdlAudio.h"
#include "Platform/Engine/Render/Window.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/ParseNumber.h"
#include "Platform/Values/SuggestNames.h"
#include "Services/GameServices.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Texts/LocalizationService.h"
#include "Services/Texts/TextFiles.h"

namespace vettle {
namespace {

// A step has one of three functions: `prepare` runs before the game starts, `change` runs while the game runs, and
// `play` needs a headless game, whose clock the step controls.
struct CommandStep {
    std::string_view name;
    std::string_view value = {}; // its name in the help text; empty if the step takes no value
    std::string_view meaning;
    void (*prepare)(GameOptions& options, const std::string& value) = nullptr;
    void (*change)(Game& game, const std::string& value) = nullptr;
    void (*play)(GameHost& host, const std::string& value) = nullptr;
    bool isAllowedInOwnGame = false; // does not affect saved progress, so the player may use it in the real game
};
using StepsWithValues = std::vector<std::pair<const CommandStep*, std::string>>;

double ToNumber(const std::string& text) {
    if (const auto number = ParseNumber<double>(text); number && std::isfinite(*number)) return *number;
    throw std::invalid_argument('"' + text + "\" is no number");
}

Vector2 ToSize(const std::string& text) { // for example "2400x1080"
    const std::size_t middle = text.find('x');
    if (middle == text.npos) throw std::invalid_argument(text + " is no size like 1920x1080");
    const Vector2 size{static_cast<float>(ToNumber(text.substr(0, middle))),
                       static_cast<float>(ToNumber(text.substr(middle + 1)))};
    if (std::min(size.x, size.y) < 1 || std::max(size.x, size.y) > 8192)
        throw std::invalid_argument(text + " is no size");
    return size;
}

void SetInsets(Game& game, const std::string& text) { // left, lower, right and upper edge, for example "90,0,0,40"
    std::array<float, 4> edges{};
    std::istringstream rest(text);
    std::size_t count = 0;
    for (std::string edge; std::getline(rest, edge, ','); ++count)
        if (count < edges.size()) edges[count] = static_cast<float>(ToNumber(edge));
    if (count != edges.size() || std::ranges::min(edges) < 0)
        throw std::invalid_argument(text + " are no insets like 90,0,0,40");
    Screen& screen = game.engine.screen;
    screen.SetCoveredEdges({{edges[0], edges[1]}, {edges[2], edges[3]}});
    screen.isTurnedLeft = edges[0] >= edges[2];
}

UtcTime ToDate(const std::string& text) { // "2026-02-14", or with a time "2026-02-14T18:30" or "2026-02-14T18:30:15"
    int year = 0, hour = 0, minute = 0, second = 0, end = 0;
    unsigned month = 0, day = 0;
    std::sscanf(text.c_str(), "%d-%u-%u%nT%d:%d%n:%d%n", &year, &month, &day, &end, &hour, &minute, &end, &second,
                &end);
    const std::chrono::year_month_day date{std::chrono::year(year), std::chrono::month(month), std::chrono::day(day)};
    const bool isTime = hour >= 0 && hour < 24 && minute >= 0 && minute < 60 && second >= 0 && second < 60;
    const bool isDate = date.ok() && year >= 1000 && year <= 9999;
    if (end == 0 || static_cast<std::size_t>(end) != text.size() || !isDate || !isTime)
        throw std::invalid_argument(text + " is no date like 2026-02-14 or 2026-02-14T18:30");
    return std::chrono::sys_days(date) + std::chrono::hours(hour) + std::chrono::minutes(minute) +
           std::chrono::seconds(second);
}

// The saved game of this computer's user.
std::filesystem::path PlayerFolder() {
    if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data) return std::filesystem::path(data) / "vettle";
    const char* home = std::getenv("HOME");
    return std::filesystem::path(home ? home : ".") / ".local/share/vettle";
}

void SetLanguage(Game& game, const std::string& id) {
    if (!IsTranslatedTo(LanguageId(id))) throw std::invalid_argument("the game does not speak \"" + id + '"');
    game.backend.SetTemporaryLanguage(LanguageId(id));
}

void SavePlayer(Game& game, const std::filesystem::path& folder) {
    game.backend.Connection().Save();
    game.device->preferences.Save();
    for (const std::string& name : game.device->files.Names())
        DiskFiles(folder).Write(name, game.device->files.Read(name).value());
}

constexpr std::array kSteps{
    CommandStep{.name = "--player",
                .value = "FOLDER",
                .meaning = "starts with a copy of the saved game in this folder",
                .prepare =
                    [](GameOptions& options, const std::string& value) {
                        options.files = ReadSavedGame(value);
                        if (options.files.all.empty()) throw std::invalid_argument("no saved game in " + value);
                    }},
    CommandStep{.name = "--date",
                .value = "2026-02-14T18:30",
                .meaning = "starts at this time, as if the player came back then",
                .prepare = [](GameOptions& options, const std::string& value) { options.date = ToDate(value); }},
    CommandStep{.name = "--cheats",
                .meaning = "accepts cheats, and shows the offers for developers",
                .prepare = [](GameOptions& options, const std::string&) { options.acceptsCheats = true; }},
    CommandStep{.name = "--size",
                .value = "1920x1080",
                .meaning = "sets the size of the screen; a window fits the desktop, and has bars if higher than 4:3",
                .change = [](Game& game, const std::string& value) { game.engine.screen.Resize(ToSize(value)); },
                .isAllowedInOwnGame = true},
    CommandStep{.name = "--insets",
                .value = "90,0,0,40",
                .meaning = "covers pixels at the left, lower, right and upper edge, as a notch does",
                .change = &SetInsets,
                .isAllowedInOwnGame = true},
    CommandStep{.name = "--language",
                .value = "de",
                .meaning = "uses this language until the game ends; the settings change it permanently",
                .change = &SetLanguage,
                .isAllowedInOwnGame = true},
    CommandStep{.name = "--fault",
                .value = "FAULT",
                .meaning = "simulates a fault of the server or the store: see below",
                .change = [](Game& game, const std::string& value) { game.backend.Connection().faults.Set(value); }},
    CommandStep{.name = "--cheat",
                .value = "CHEAT",
                .meaning = "runs a cheat: see below",
                .prepare = [](GameOptions& options, const std::string&) { options.acceptsCheats = true; },
                .change = &RunCheat},
    CommandStep{.name = "--sign-in",
                .meaning = "asks for the token of a test account and signs in with it",
                .prepare = [](GameOptions& options, const std::string&) { options.acceptsCheats = true; },
                .change =
                    [](Game& game, const std::string&) {
                        AwaitSession(game);
                        SignInWithDevelopmentTokenAsync();
                    }},
    CommandStep{.name = "--verbose",
                .meaning = "also prints information to the console, not only warnings and errors",
                .change = [](Game& game, const std::string&) { game.engine.loop.isVerbose = true; },
                .isAllowedInOwnGame = true},
    CommandStep{.name = "--save",
                .value = "FOLDER",
                .meaning = "saves the game in this folder when it ends",
                .prepare = [](GameOptions&, const std::string& value) { CreateTargetFolder(value); }},
    CommandStep{.name = "--tap",
                .value = "NODE",
                .meaning =
                    "taps the node as soon as a finger can reach it; \"claimButton#2\" is the second of that name",
                .play = [](GameHost& host, const std::string& value) { host.Tap(value); }},
    CommandStep{.name = "--wait",
                .value = "SECONDS",
                .meaning = "runs the game for this time",
                .play = [](GameHost& host, const std::string& value) { host.Run(Seconds(ToNumber(value))); }},
    CommandStep{.name = "--shot",
                .value = "FILE.png",
                .meaning = "saves a picture of the screen",
                .play = [](GameHost& host, const std::string& value) { host.SavePicture(value); }},
    CommandStep{.name = "--tree",
                .meaning = "prints the nodes on the screen with their texts",
                .play = [](GameHost& host, const std::string&) { std::cout << host.Tree(); }},
};

void PrintSteps(bool (*isWanted)(const CommandStep& step)) {
    for (const CommandStep& step : kSteps)
        if (isWanted(step))
            std::cout << "  " << std::left << std::setw(26) << Format("{0} {1}", step.name, step.value) << step.meaning
                      << '\n';
}

void PrintHelp() {
    std::cout << "vettle                      plays in a window (F11 or Alt+Enter: full screen) and saves the game\n"
              << "                            in " << PlayerFolder().string() << ". Options:\n";
    PrintSteps([](const CommandStep& step) { return step.isAllowedInOwnGame; });
    std::cout << "vettle STEP...              plays a separate game, which is lost at its end without --save:\n";
    PrintSteps([](const CommandStep& step) { return !step.isAllowedInOwnGame && !step.play; });
    std::cout << "vettle --headless STEP...   plays it without a window, one step after another. More steps:\n";
    PrintSteps([](const CommandStep& step) { return step.play != nullptr; });
    std::cout << "\nFaults, such as --fault loss:NoInternetConnection*1 (once) or --fault -late (ends the fault):\n";
    for (const FaultKind& fault : AllFaults()) {
        const std::string name = Format(fault.argument.empty() ? "{0}" : "{0}:{1}", fault.name, fault.argument);
        std::cout << "  " << std::left << std::setw(26) << name << fault.meaning << '\n';
        if (!fault.choices.empty()) std::cout << std::string(28, ' ') << fault.choices << '\n';
    }
    std::cout << "\nCheats, for example --cheat 'SetAllModuleLevelsCheatAction {\"_targetLevel\": 9}':\n";
    for (const std::string& cheat : ListCheats()) std::cout << "  " << cheat << '\n';
}

const CommandStep& FindStep(std::string_view name) {
    const auto step = std::ranges::find(kSteps, name, &CommandStep::name);
    if (step != kSteps.end()) return *step;
    std::vector<std::string> names{"--headless", "--help"};
    for (const CommandStep& known : kSteps) names.emplace_back(known.name);
    throw std::invalid_argument("there is no " + std::string(name) + SuggestNames(name, names));
}

StepsWithValues ReadSteps(std::span<const char* const> arguments) { // reads all steps before the first one runs
    StepsWithValues steps;
    for (std::size_t i = 0; i < arguments.size(); ++i) {
        const CommandStep& step = FindStep(arguments[i]);
        const bool hasValue = !step.value.empty();
        if (hasValue && ++i == arguments.size()) throw std::invalid_argument(std::string(step.name) + " needs a value");
        steps.emplace_back(&step, hasValue ? arguments[i] : "");
    }
    return steps;
}

GameOptions GetOptions(const StepsWithValues& steps, GameOptions options = {}) {
    for (const auto& [step, value] : steps)
        if (step->prepare) step->prepare(options, value);
    return options;
}

void SavePlayers(Game& game, const StepsWithValues& steps) {
    for (const auto& [step, value] : steps)
        if (step->name == "--save") SavePlayer(game, value);
}

void PlayWithoutWindow(const StepsWithValues& steps) {
    GameHost host(GetOptions(steps));
    for (const auto& [step, value] : steps) {
        if (step->change) step->change(host, value);
        if (step->play) step->play(host, value);
    }
    const GameServices* const services = host.engine.loop.services;
    if (services && services->states.failure) std::rethrow_exception(services->states.failure);
    SavePlayers(host, steps);
}

constexpr Vector2 kWindow{1280, 720};

// A player who starts the game by its icon sees no terminal, so a window shows this message and the next one.
void ShowAlreadyRunning() {
    const Loop loop;
    DiskFiles files(PlayerFolder());
    const Language language = ReadLanguage(GetInitialLanguage(Preferences(files), DesktopSystem()));
    ShowMessageBox("Vettle", language.translations.At("game_is_running").String());
}

void CheckPlayerFolder() {
    try {
        CheckOwnFolder(PlayerFolder());
    } catch (const std::exception& error) {
        ShowMessageBox("Vettle", error.what());
        throw;
    }
}

void PlayInWindow(const StepsWithValues& steps) {
    for (const auto& [step, value] : steps)
        if (step->play) throw std::invalid_argument(std::string(step->name) + " needs --headless");
    const auto has = [&](std::string_view name) {
        return std::ranges::any_of(steps, [&](const auto& step) { return step.first->name == name; });
    };
    const bool isOwnGame = std::ranges::all_of(steps, [](const auto& step) { return step.first->isAllowedInOwnGame; });
    if (!isOwnGame && !has("--save"))
        std::cout
            << "This is not your own game, and it is forgotten when it ends. With --save FOLDER it is kept there, "
               "and --player FOLDER goes on with it."
            << std::endl;
    if (isOwnGame) CheckPlayerFolder();
    SdlAudio audio;
    Game game(GetOptions(steps, {.pixels = kWindow, .folder = isOwnGame ? PlayerFolder() : ""}));
    game.engine.loop.audio = &audio;
    game.engine.Frame({}); // creates the objects that the steps change
    for (const auto& [step, value] : steps)
        if (step->change) step->change(game, value);
    Window(game.engine, "Vettle", !has("--size")).Run();
    SavePlayers(game, steps);
}

} // namespace

int RunCommandLine(std::span<const char* const> arguments) {
    try {
        std::vector<const char*> steps(arguments.begin(), arguments.end());
        const bool isHeadless = std::erase(steps, std::string_view("--headless")) > 0;
        if (HasItem(arguments, std::string_view("--help")))
            PrintHelp();
        else if (isHeadless)
            PlayWithoutWindow(ReadSteps(steps));
        else
            PlayInWindow(ReadSteps(steps));
        if (!std::cout.flush()) throw std::runtime_error("the output can't be written");
        return 0;
    } catch (const std::exception& error) {
        std::cerr << "vettle: " << error.what() << '\n';
        if (dynamic_cast<const AlreadyRunningError*>(&error)) ShowAlreadyRunning();
        return 1;
    }
}

} // namespace vettle
