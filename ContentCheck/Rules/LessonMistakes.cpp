#include "ContentCheck/Rules/LessonMistakes.h"

#include "ContentCheck/ContentFiles.h"
#include "Features/Tutorial/TutorialNodes.h"
#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Records/JsonPlaces.h"
#include "Platform/Values/Format.h"
#include "Services/Player/ITutorialService.h"
#include "SharedCode/Tutorial/MainTutorialPhase.h"

#include <nlohmann/json.hpp>

namespace vettle {
namespace {

using StepJson = nlohmann::json;

std::set<std::string> NamesOfNext(const StepJson& steps) {
    std::set<std::string> names;
    for (const StepJson& step : steps) {
        const auto next = step.find("next");
        if (next == step.end()) continue;
        for (const StepJson& name : next->is_array() ? *next : StepJson::array({*next}))
            names.insert(std::string(name));
    }
    return names;
}

class LessonCheck {
public:
    LessonCheck(const ContentFile& file, const std::string& json, std::vector<std::string>& problems)
        : _file(file), _json(json), _steps(StepJson::parse(_json)), _problems(problems) {}

    void Check() {
        const std::size_t first = !_steps.empty() && _steps[0].contains("begins") ? 1 : 0;
        if (first >= _steps.size()) return Report(0, "the lesson has no steps");
        if (!IsNode(first, "StartNode")) Report(first, "the first step must be a StartNode");
        if (std::ranges::none_of(_steps, [](const StepJson& step) { return step.value("isLastNode", false); }))
            Report(_steps.size() - 1, "the lesson never ends: a CompletedNode needs isLastNode");
        const std::set<std::string> next = NamesOfNext(_steps);
        for (std::size_t i = first; i < _steps.size(); ++i) {
            if (i > first && _steps[i - 1].contains("next") && !next.contains(_steps[i].value("id", "")))
                Report(i, "no other step leads to this step");
            if (IsNode(i, "CompletedNode") && !_steps[i].contains("tutorialType") && !_steps[i].contains("isLastNode"))
                Report(i, "a CompletedNode needs tutorialType or isLastNode");
            const bool isSwitch =
                _steps[i].value("node", std::string()).ends_with("StateNode") && !_steps[i].contains("phase");
            if (isSwitch && !_steps[i].contains("state")) Report(i, "the node needs a state: true or false");
        }
        CheckCompletionIsSaved();
        CheckInput();
        CheckNames();
    }

private:
    bool IsNode(std::size_t step, const char* node) const { return _steps[step].value("node", "") == node; }

    // A lesson must save that it is completed. Exceptions: the lessons that lead to the card of a new feature are
    // taught again for each feature, and lessons that start with an event are saved under the name of their file.
    void CheckCompletionIsSaved() {
        if (!FromName<TutorialType>(_file.name)) return;
        const auto records = [](const StepJson& step) { return step.contains("tutorialType"); };
        if (std::ranges::none_of(_steps, records) && _json.find("\"GameHubEntryCardItem\"") == _json.npos)
            Report(_steps.size() - 1, "the lesson would be taught again and again: a CompletedNode needs tutorialType");
    }

    // A battle can't end while the player's input is off, so no step may wait for its end then.
    void CheckInput() {
        std::vector<bool> isInputOff(_steps.size() + 1); // when the step starts
        for (std::size_t i = 0; i < _steps.size(); ++i) {
            const StepJson& step = _steps[i];
            const auto says = [&step](const char* member, const StepJson& value) {
                return step.contains(member) && step[member] == value;
            };
            const bool isEndOfFight = IsNode(i, "VictoryNode") || IsNode(i, "DefeatNode") ||
                                      says("eventType", "OnVictory") || says("eventType", "OnDefeat");
            if (isInputOff[i] && isEndOfFight)
                Report(i, "the player's input is off, so the battle can't end: put { \"node\": \"InputStateNode\", "
                          "\"state\": true } before this step");
            const NodeClass* const kind = FindNodeClass(step.value("node", std::string()));
            bool leavesInputOff =
                isInputOff[i] || step.contains("tap") || step.contains("say") || (kind && kind->leavesInputOff);
            if (IsNode(i, "InputStateNode")) leavesInputOff = !says("state", true) && !says("state", "true");
            const std::set<std::string> next = NamesOfNext(StepJson::array({step}));
            for (std::size_t j = i + 1; j < _steps.size() && leavesInputOff; ++j)
                if (step.contains("next") ? next.contains(_steps[j].value("id", "")) : j == i + 1) isInputOff[j] = true;
        }
    }

    // The lesson must not name another lesson, because it would save the wrong one as completed.
    void CheckNames() {
        CheckPlaces(_file.Path(), ReadJsonPlaces(_json), _problems, [&](const JsonPlace& place) {
            const bool isLesson = FromName<TutorialType>(place.text) || FromName<MainTutorialPhase>(place.text);
            if (isLesson && place.isText && place.text != "None" && place.text != _file.name)
                throw std::invalid_argument("this is the name of another lesson");
            if (place.name != "savedAs") return;
            const auto isSame = [&place](const JsonPlace& other) {
                return other.name == "savedAs" && other.text == place.text;
            };
            for (const ContentFile& other : FilesIn("Tutorials")) // players who reached it there would start here
                if (other.name != _file.name && std::ranges::any_of(ReadJsonPlaces(ReadGameFile(other.Path())), isSame))
                    throw std::invalid_argument("the lesson " + other.name + " uses the same name");
        });
    }

    void Report(std::size_t step, const char* what) {
        _problems.push_back(
            Format("{0}:{1}, step {2}: {3}", _file.Path(), LineOf(_json, std::to_string(step)), step + 1, what));
    }

    const ContentFile& _file;
    const std::string _json;
    const StepJson _steps;
    std::vector<std::string>& _problems;
};

} // namespace

std::vector<std::string> FindLessonMistakes(const ContentFile& lesson, const std::string& json) {
    std::vector<std::string> problems;
    LessonCheck(lesson, json, problems).Check();
    return problems;
}

std::vector<std::string> FindRepeatedTurns(const std::string& json) {
    const StepJson fight = StepJson::parse(json);
    std::vector<std::string> notes;
    for (std::size_t i = 0; i < fight.at("turnsRounds").size(); ++i) {
        std::set<std::string> acted;
        const StepJson& turns = fight["turnsRounds"][i].at("turnsSequences");
        for (std::size_t j = 0; j < turns.size(); ++j)
            if (!acted.insert(turns[j].dump()).second)
                notes.push_back(
                    Format("Content/Data/TutorialLevelStaticData.json:{0}: this robot acts twice in a round",
                           LineOf(json, Format("turnsRounds/{0}/turnsSequences/{1}", i, j))));
    }
    return notes;
}

} // namespace vettle
