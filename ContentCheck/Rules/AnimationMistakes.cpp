#include "ContentCheck/Rules/AnimationMistakes.h"

#include "ContentCheck/ContentFiles.h"
#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Engine/UI/RobotFigure.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/Letters.h"
#include "Platform/Values/SuggestNames.h"

#include <nlohmann/json.hpp>

namespace vettle {
namespace {

using StatesJson = nlohmann::json;
constexpr double kMaxPause = 2.5; // seconds without a movement

double EndOf(const StatesJson& moves) {
    double end = 0;
    for (const StatesJson& move : moves) end = std::max(end, double(move.at(0)) + double(move.at(1)));
    return end;
}

std::set<std::string> FollowersOf(const StatesJson& state) {
    std::set<std::string> names;
    if (state.contains("next"))
        for (const StatesJson& next : state["next"]) names.insert(std::string(next.is_array() ? next[0] : next));
    return names;
}

class AnimationCheck {
public:
    AnimationCheck(const ContentFile& file, const std::set<std::string>& words, std::vector<std::string>& problems)
        : _file(file), _words(words), _problems(problems) {}

    void Check() {
        const StatesJson all = StatesJson::parse(ReadGameFile(_file.Path()));
        if (all.contains("timelines"))
            for (const auto& [name, moves] : all["timelines"].items()) CheckMoves(name, moves);
        if (all.contains("skeletons"))
            for (const auto& [name, states] : all["skeletons"].items())
                for (const StatesJson& state : states) CheckMovement(name, state);
        if (all.contains("animators"))
            for (const auto& [name, states] : all["animators"].items()) CheckStates(name, states);
    }

private:
    template <class... Arguments> void Report(const char* text, const Arguments&... arguments) {
        _problems.push_back(_file.Path() + ": " + Format(text, arguments...));
    }

    void CheckMovement(const std::string& skeleton, const StatesJson& state) {
        if (const std::string pose = state.value("pose", ""); !pose.empty() && !FromName<RobotPose>(pose))
            Report("{0}: no robot has a pose {1}", skeleton, pose);
        CheckKeys(skeleton, state);
    }

    // A state is entered if it is the first of its layer, follows another state, or is named in the code.
    void CheckStates(const std::string& animator, const StatesJson& states) {
        std::set<std::string> entered, layers;
        for (const StatesJson& state : states) {
            if (layers.insert(state.value("layer", "")).second) entered.insert(state.at("name"));
            entered.merge(FollowersOf(state));
        }
        for (const std::string& layer : layers)
            for (const std::string& other : layers)
                if (layer < other && IsMisprint(layer, other) && !IsDigit(layer.back()))
                    Report("{0}: one of the layers {1} and {2} is probably misspelt", animator, layer, other);
        for (const std::string& name : entered)
            if (std::ranges::none_of(states, [&](const StatesJson& state) { return state.at("name") == name; }))
                Report("{0}: no state {1}, which another state names in \"next\"", animator, name);
        std::set<std::string> names;
        for (const StatesJson& state : states) {
            const std::string name = state.at("name");
            if (!names.insert(state.value("layer", "") + "." + name).second)
                Report("{0} has two states {1}", animator, name);
            if (!entered.contains(name) && !IsInCode(name) && !IsInCode(state.value("trigger", name)))
                Report("neither a state nor the code leads to the state {0} of {1}", name, animator);
            CheckKeys(animator + "/" + name, state);
        }
    }

    bool IsInCode(std::string name) const { // the code adds a number to names such as "Rank"
        while (IsDigit(name.back())) name.pop_back();
        // names with spaces are not collected from the code
        return _words.empty() || _words.contains(name) || name.find(' ') != name.npos;
    }

    void CheckKeys(const std::string& name, const StatesJson& state) {
        const StatesJson moves = state.value("moves", StatesJson::array());
        CheckMoves(name, moves);
        const double end = state.contains("length") ? double(state["length"]) : EndOf(moves);
        for (const StatesJson& key : state.value("keys", StatesJson::array())) {
            const std::string cue = key.at(1);
            if (double(key.at(0)) > end) Report("{0} ends before the key {1}", name, cue);
            if (!IsInCode(cue)) Report("{0}: no code waits for the key {1}", name, cue);
        }
    }

    void CheckMoves(const std::string& name, StatesJson moves) {
        std::sort(moves.begin(), moves.end(),
                  [](const StatesJson& one, const StatesJson& other) { return one.at(0) < other.at(0); });
        double end = 0;
        for (const StatesJson& move : moves) {
            if (double(move.at(0)) > end + kMaxPause)
                Report("{0}: {1} begins to move only at {2} s, long after all other parts have stopped", name,
                       std::string(move.at(2)), double(move.at(0)));
            end = std::max(end, double(move.at(0)) + double(move.at(1)));
        }
        CheckLongest(name, moves);
    }

    // Code that waits for the end of a timeline would wait for a single part.
    void CheckLongest(const std::string& name, const StatesJson& moves) {
        constexpr double kMaxLengthRatio = 3;
        std::vector<double> ends;
        for (const StatesJson& move : moves) ends.push_back(double(move.at(0)) + double(move.at(1)));
        std::ranges::sort(ends, std::greater());
        if (ends.size() > 2 && ends[0] > kMaxLengthRatio * ends[1] + kMaxPause)
            Report("{0}: one part moves until {1} s, but all others stop at {2} s", name, ends[0], ends[1]);
    }

    const ContentFile& _file;
    const std::set<std::string>& _words;
    std::vector<std::string>& _problems;
};

} // namespace

std::vector<std::string> FindAnimationMistakes(const std::set<std::string>& wordsOfCode) {
    std::vector<std::string> problems;
    for (const ContentFile& file : FilesIn("Animations")) AnimationCheck(file, wordsOfCode, problems).Check();
    return problems;
}

} // namespace vettle
