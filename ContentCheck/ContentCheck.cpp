#include "ContentCheck/ContentCheck.h"

#include "ContentCheck/ContentFiles.h"
#include "ContentCheck/InGame/ContentInGame.h"
#include "ContentCheck/Mistakes.h"
#include "ContentCheck/Outliers/EmptyCells.h"
#include "ContentCheck/Outliers/ForgottenMembers.h"
#include "ContentCheck/Outliers/IdsAndAmounts.h"
#include "ContentCheck/Outliers/OddValues.h"
#include "ContentCheck/Outliers/WorseBargains.h"
#include "ContentCheck/Rules/ConfigMistakes.h"
#include "ContentCheck/Rules/FileMistakes.h"
#include "ContentCheck/Rules/LessonMistakes.h"
#include "ContentCheck/Rules/MissingMembers.h"
#include "ContentCheck/Rules/OperationMistakes.h"
#include "ContentCheck/Rules/TextMistakes.h"
#include "ContentCheck/Rules/UnreadValues.h"
#include "Platform/Device/Store.h"
#include "Platform/Engine/Core/Catalogue.h"
#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Model/ConfigBuild/SourceFetcher.h"
#include "Platform/Model/ConfigBuild/SpreadsheetTable.h"
#include "Platform/Records/JsonPlaces.h"
#include "Services/StaticData/GameData.h"
#include "Services/StaticData/StaticDataFiles.h"
#include "SharedCode/Config/Parsing/GameConfigBuild.h"
#include "SharedCode/Server/OperationsPlan.h"

#include <future>

namespace vettle {

static std::vector<std::string> FindOutliers() {
    std::vector<std::string> notes;
    const auto add = [&](const std::vector<std::string>& found) {
        notes.insert(notes.end(), found.begin(), found.end());
    };
    ForgottenMembers members;
    IdsAndAmounts words;
    for (const char* folder : {"Content/Config", "Content/Operations"})
        for (const auto& entry : std::filesystem::directory_iterator(GameFile(folder))) {
            const std::string name = std::string(folder) + "/" + entry.path().filename().string();
            if (!name.ends_with(".csv")) continue;
            const SpreadsheetTable table = ParseCsv(ReadGameFile(name), entry.path().stem().string(), name);
            add(FindEmptyCells(table));
            add(FindOddValues(table));
            words.Add(table);
        }
    for (const ContentFile& file : FilesIn("Data")) {
        const std::vector<JsonPlace> places = ReadJsonPlaces(ReadGameFile(file.Path()));
        add(FindOddValues(file.Path(), places));
        members.Add(file.Path(), places);
        words.Add(file.Path(), places);
    }
    members.Add("Content/Providers.json", ReadJsonPlaces(ReadGameFile("Content/Providers.json")));
    for (const char* folder : {"Layouts", "Sceneries", "Sounds", "Tutorials"})
        for (const ContentFile& file : FilesIn(folder)) {
            const std::vector<JsonPlace> places = ReadJsonPlaces(ReadGameFile(file.Path()));
            if (file.folder == "Sounds" || file.folder == "Tutorials") add(FindUpperOutliers(file.Path(), places));
            members.Add(file.Path(), places);
        }
    add(members.Find());
    add(words.Find());
    add(FindRepeatedTurns(ReadGameFile("Content/Data/TutorialLevelStaticData.json")));
    const auto read = [](const std::string& file) { return ParseCsv(ReadGameFile(file), "", file); };
    add(FindWorseBargains(read("Content/Config/Offers.csv"), read("Content/Config/GachaChests.csv"),
                          ReadStorePrices()));
    return notes;
}

void ContentReport::Add(const Mistakes& mistakes) {
    std::ranges::copy(mistakes.all, std::back_inserter(problems));
    std::ranges::copy(mistakes.notes, std::back_inserter(notes));
}

ContentReport CheckContent(const GameConfigs& configs, ConfigValidationResult& tables) {
    ContentReport report;
    report.problems = FindUnreadableFiles();
    if (!report.problems.empty()) return report; // the other checks would report consequences of the unreadable file
    const auto run = [&](const std::function<void()>& check) {
        try {
            check();
        } catch (const std::exception& problem) {
            report.problems.emplace_back(problem.what());
        }
    };
    // Reads only files, so it can run beside the other checks.
    auto outliers = std::async(std::launch::async, FindOutliers);
    run([&] { CheckTexts(*configs.shared, report); });
    run([&] { CheckAllWords(report.problems); });
    run([&] { std::ranges::move(FindMissingMembers(), std::back_inserter(report.problems)); });
    run([&] { std::ranges::move(FindUnreadValues(ReadGameFile), std::back_inserter(report.problems)); });
    run([&] {
        for (const ContentFile& lesson : FilesIn("Tutorials"))
            std::ranges::move(FindLessonMistakes(lesson, ReadGameFile(lesson.Path())),
                              std::back_inserter(report.problems));
    });
    std::shared_ptr<const OperationsPlan> plan; // null if it has errors
    run([&] {
        plan =
            ReadOperationsPlan(SourceFetcherProvider(GameFile("Content/Operations")), *configs.shared, *configs.server);
        CheckOperations(configs, *plan, tables, report);
    });
    run([&] {
        Catalogue catalogue;
        const std::shared_ptr<StaticDataFiles> data = ReadGameData();
        AddGameData(catalogue, data); // links the records to each other
        report.Add(FindConfigMistakes(*configs.shared, *configs.server, *data, tables));
    });
    run([&] { CheckSettings(report.problems); });
    run([&] { CheckStore(*configs.shared, report.problems); });
    run([&] { CheckInGame(configs, plan, tables, report); });
    run([&] { std::ranges::move(outliers.get(), std::back_inserter(report.notes)); });
    std::set<std::string> reported; // several checks report an error that keeps the game from starting
    std::erase_if(report.problems, [&](const std::string& problem) { return !reported.insert(problem).second; });
    return report;
}

} // namespace vettle
