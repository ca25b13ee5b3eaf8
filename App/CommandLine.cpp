#include "App/CommandLine.h"

#include "App/GameHost.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/SdlAudio.h"
#include "Platform/Engine/Render/Window.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/NearestNames.h"
#include "Services/GameServices.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Texts/LocalizationService.h"

namespace vettle {
namespace {

struct CommandStep {
    std::string_view name;
    std::string_view value; // what it is called; none if it takes none
    std::string_view meaning;
    void (*run)(GameHost& host, const std::string& value);
    void (*prepare)(GameOptions& options, const std::string& value) = [](GameOptions&, const std::string&) {};
};

double ToNumber(const std::string& text) {
    double number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) throw std::invalid_argument(text + " is no number");
    return number;
}

Vector2 ToSize(const std::string& text) { // "2400x1080"
    const std::size_t middle = std::min(text.find('x'), text.size());
    const Vector2 size{static_cast<float>(ToNumber(text.substr(0, middle))),
                       static_cast<float>(ToNumber(text.substr(std::min(middle + 1, text.size()))))};
    if (std::min(size.x, size.y) < 1 || std::max(size.x, size.y) > 8192)
        throw std::invalid_argument(text + " is no size");
    return size;
}

UtcTime ToDate(const std::string& text) { // "2026-02-14", or with a time "2026-02-14T18:30"
    int year = 0, hour = 0, minute = 0;
    unsigned month = 0, day = 0;
    const int count = std::sscanf(text.c_str(), "%d-%u-%uT%d:%d", &year, &month, &day, &hour, &minute);
    const std::chrono::year_month_day date{std::chrono::year(year), std::chrono::month(month), std::chrono::day(day)};
    if ((count != 3 && count != 5) || !date.ok() || hour < 0 || hour > 23 || minute < 0 || minute > 59)
        throw std::invalid_argument(text + " is no date like 2026-02-14 or 2026-02-14T18:30");
    return std::chrono::sys_days(date) + std::chrono::hours(hour) + std::chrono::minutes(minute);
}

MemoryFiles ReadFiles(const std::string& folder) {
    MemoryFiles files;
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
        if (!entry.is_regular_file()) continue; // what analytics were told lies in a folder of its own
        if (const auto bytes = DiskFiles(folder).Read(entry.path().filename()))
            files.Write(entry.path().filename(), *bytes);
    }
    return files;
}

constexpr auto kAtOnce = [](GameHost&, const std::string&) {};

constexpr std::array kSteps{
    CommandStep{"--player", "FOLDER", "begins with a copy of the player who is kept there", kAtOnce,
                [](GameOptions& options, const std::string& value) { options.files = ReadFiles(value); }},
    CommandStep{"--date", "2026-02-14T18:30", "begins at that time, by which the player's clock may have gone on",
                kAtOnce, [](GameOptions& options, const std::string& value) { options.date = ToDate(value); }},
    CommandStep{"--tap", "NODE", "presses it as soon as a finger can reach it",
                [](GameHost& host, const std::string& value) { host.Tap(value); }},
    CommandStep{"--wait", "SECONDS", "runs the game",
                [](GameHost& host, const std::string& value) { host.Run(Seconds(ToNumber(value))); }},
    CommandStep{"--shot", "FILE.png", "takes a picture",
                [](GameHost& host, const std::string& value) { host.SavePicture(value); }},
    CommandStep{"--tree", "", "prints the nodes on the screen with their texts",
                [](GameHost& host, const std::string&) { std::cout << host.Tree(); }},
    CommandStep{"--size", "1920x1080", "resizes the screen",
                [](GameHost& host, const std::string& value) { host.game.engine.screen.Resize(ToSize(value)); }},
    CommandStep{"--language", "ID", "speaks another language",
                [](GameHost&, const std::string& value) { Services().localization.SetLanguage(value); }},
    CommandStep{"--verbose", "", "tells from now on also what goes well",
                [](GameHost& host, const std::string&) { host.game.engine.loop.isVerbose = true; }},
    CommandStep{"--fault", "FAULT", "disturbs the server, as Platform/Backend/Faults.h says",
                [](GameHost& host, const std::string& value) { host.SetFault(value); }},
};

void PrintHelp() {
    std::cout << "vettle                      plays in a window\n"
                 "vettle --headless STEP...   plays without one, step by step:\n";
    for (const CommandStep& step : kSteps)
        std::cout << "  " << std::left << std::setw(26) << Format("{0} {1}", step.name, step.value) << step.meaning
                  << '\n';
}

const CommandStep& FindStep(std::string_view name) {
    const auto step = std::ranges::find(kSteps, name, &CommandStep::name);
    if (step != kSteps.end()) return *step;
    std::vector<std::string> names{"--headless", "--help"};
    for (const CommandStep& known : kSteps) names.emplace_back(known.name);
    throw std::invalid_argument("there is no " + std::string(name) + NearestNames(name, names));
}

void RunSteps(std::span<const char* const> arguments) {
    std::vector<std::pair<const CommandStep*, std::string>> steps; // all of them are read before the first one is run
    for (std::size_t i = 0; i < arguments.size(); ++i) {
        const CommandStep& step = FindStep(arguments[i]);
        const bool hasValue = !step.value.empty();
        if (hasValue && ++i == arguments.size()) throw std::invalid_argument(std::string(step.name) + " needs a value");
        steps.emplace_back(&step, hasValue ? arguments[i] : "");
    }
    GameOptions options;
    for (const auto& [step, value] : steps) step->prepare(options, value);
    GameHost host(options);
    for (const auto& [step, value] : steps) step->run(host, value);
    const GameServices* const services = host.game.engine.loop.services;
    if (services && services->states.failure) std::rethrow_exception(services->states.failure);
}

// Where the desktop keeps what belongs to the player.
std::filesystem::path PlayerFolder() {
    if (const char* data = std::getenv("XDG_DATA_HOME"); data && *data) return std::filesystem::path(data) / "vettle";
    const char* home = std::getenv("HOME");
    return std::filesystem::path(home ? home : ".") / ".local/share/vettle";
}

void PlayInWindow() {
    SdlAudio audio;
    Game game({.folder = PlayerFolder()});
    game.engine.loop.log = LogToFile(PlayerFolder() / "game.log"); // for whoever looks into what a player reports
    game.engine.loop.audio = &audio;
    Window(game.engine, "Vettle").Run();
}

} // namespace

int RunCommandLine(std::span<const char* const> arguments) {
    try {
        if (std::ranges::count(arguments, std::string_view("--help")) > 0) {
            PrintHelp();
        } else if (!arguments.empty() && arguments[0] == std::string_view("--headless")) {
            RunSteps(arguments.subspan(1));
        } else {
            if (!arguments.empty()) FindStep(arguments[0]);
            if (!arguments.empty())
                throw std::invalid_argument(std::string(arguments[0]) + " needs --headless before it");
            PlayInWindow();
        }
        return 0;
    } catch (const std::exception& error) {
        std::cerr << "vettle: " << error.what() << '\n';
        return 1;
    }
}

} // namespace vettle
