#include "Features/Tutorial/TutorialGraph.h"

#include "Features/Tutorial/TutorialNodes.h"
#include "Platform/Values/Format.h"

#include <nlohmann/json.hpp>

namespace vettle {
namespace {

using Json = nlohmann::ordered_json;

// Opacity of the darkness over the rest of the screen.
constexpr double kDarknessAroundTarget = 0.33;
constexpr double kDarknessBehindSpeaker = 0.25;
constexpr double kHighlightFadeIn = 0.2; // seconds; taps are ignored until the highlight is fully visible

constexpr std::array kStepKeys{"node", "id", "next", "order", "reports"}; // read by `LessonReader`, not by the node

constexpr std::array kShorthandKeys{"tap",  "on", "text", "say",   "of",      "atMost", "speaker",
                                    "face", "id", "next", "order", "reports", "offset", "isOffsetFromScreenCenter"};

struct Entry {
    std::string id;
    std::string place;
    int order = 0;
    Json json;
    std::vector<std::string> next;
};

// For a step's "on": the node class that waits for the tap, and whether the target is on a canvas.
const std::map<std::string, std::pair<const char*, bool>, std::less<>> kClickNodes{
    {"button", {"ClickNode", true}},
    {"world", {"ClickNode", false}},
    {"unit", {"UnitClickNode", false}},
    {"level", {"PVELevelPointClickNode", false}},
    {"sector", {"GlobalMapPointClickNode", false}},
};

class LessonReader {
public:
    LessonReader(std::string name, const ConfigResolver* resolver) : _name(std::move(name)), _resolver(resolver) {}

    std::shared_ptr<TutorialGraph> Read(const std::string& text) {
        Json file;
        try {
            file = Json::parse(text);
        } catch (const Json::exception& error) {
            throw std::runtime_error(_name + ": " + error.what());
        }
        for (const Json& step : file)
            if (&step == &file.front() && step.contains("begins"))
                _startEvent = CheckStartEvent(step["begins"]);
            else
                AddStep(step, static_cast<int>(&step - &file.front()));
        ConnectAllSteps();
        return Build();
    }

private:
    // One step of the file. A short form such as {"tap": ...} becomes several nodes.
    struct Step {
        std::string id;
        std::string place;
        std::vector<std::string> first;               // nodes that start with the step
        std::string last;                             // node that leads to the next step
        std::optional<std::vector<std::string>> next; // ids; if absent, the following step
    };

    std::string CheckStartEvent(const std::string& name) const {
        try {
            FindStartEvent(name);
        } catch (const std::exception& problem) {
            Fail(_name, problem.what());
        }
        return name;
    }

    [[noreturn]] static void Fail(const std::string& place, const std::string& problem) {
        throw std::runtime_error(place + ": " + problem);
    }

    void AddStep(const Json& json, int number) {
        Step step;
        step.id = json.value("id", Format("step {0}", number + 1));
        step.place = Format("{0}, step {1}", _name, number + 1);
        if (json.contains("next")) {
            step.next.emplace();
            if (json["next"].is_array())
                for (const Json& id : json["next"]) step.next->push_back(id.get<std::string>());
            else
                step.next->push_back(json["next"].get<std::string>());
        }
        for (const auto& [name, value] : json.items())
            if (!json.contains("node") && !HasItem(kShorthandKeys, name))
                Fail(step.place, "there is no parameter " + name);
        if (json.contains("tap"))
            AddTap(step, json);
        else if (json.contains("say"))
            AddSpeech(step, json);
        else if (json.contains("node"))
            step.first = {step.last = AddNode(step, step.id, json)};
        else
            Fail(step.place, "a step needs \"node\", \"say\" or \"tap\"");
        if (json.contains("reports")) { // a branch of its own: the lesson does not wait for it
            AddNode(step, step.id + " report", {{"node", "AnalyticNode"}, {"eventName", json["reports"]}});
            ConnectNodes(step.last, step.id + " report");
        }
        if (!_byId.emplace(step.id, _steps.size()).second) Fail(step.place, "two steps have the id " + step.id);
        _steps.push_back(std::move(step));
    }

    // {"tap": ...}: highlights the target, shows a text beside it, and continues when the player taps the target.
    void AddTap(Step& step, const Json& json) {
        const std::string kind = json.value("on", "button");
        const auto tap = kClickNodes.find(kind);
        if (tap == kClickNodes.end()) Fail(step.place, "there is no kind of target " + kind);
        const auto& [node, isCanvas] = tap->second;
        const std::string target = json["tap"];
        const std::string light = step.id + " light", text = step.id + " text";

        Json click{{"node", node}, {"clickObjectName", target}};
        if (std::string_view(node) == "ClickNode") click["isCanvas"] = isCanvas;
        if (kind == "unit" && target.starts_with("PlayerRobot_")) click["team"] = "Player";
        if (json.contains("atMost")) click["maxTargetWaitSeconds"] = json["atMost"];
        AddHighlight(step, json, light, target, isCanvas);
        AddNode(step, step.last = step.id + " tap", click);
        ConnectNodes(light, step.last);
        if (!json.contains("text")) return;
        AddText(step, json, text, json["text"], false);
        AddNode(step, step.id + " hide", {{"node", "HideTextNode"}, {"textObjectName", text}});
        ConnectNodes(step.last, step.id + " hide");
        step.last = step.id + " hide";
    }

    // {"say": ...}: a character speaks, and the lesson continues when the player closes the text. Everything else is
    // dark, except the target given by "of".
    void AddSpeech(Step& step, const Json& json) {
        const std::string light = step.id + " light", text = step.id + " text";
        const std::string target = json.value("of", text);
        AddText(step, json, text, json["say"], true);
        AddHighlight(step, json, light, target, true);
        AddNode(step, step.id + " input", {{"node", "InputStateNode"}, {"state", true}});
        AddNode(step, step.last = step.id + " hide", {{"node", "HideHighlightNode"}, {"destroyNodeName", light}});
        ConnectNodes(light, step.id + " input");
        ConnectNodes(text, step.last);
    }

    void AddHighlight(Step& step, const Json& json, const std::string& id, const std::string& target, bool isCanvas) {
        const bool hasTarget = json.contains("tap") || json.contains("of");
        Json light{{"node", "HighlightNode"},
                   {"nodeName", id},
                   {"highlightObjectName", target},
                   {"isCanvasObject", isCanvas},
                   {"enableGraphicRaycast", json.contains("tap")},
                   {"showDuration", kHighlightFadeIn},
                   {"fadeIn", hasTarget ? kDarknessAroundTarget : kDarknessBehindSpeaker}};
        if (json.contains("atMost")) light["maxTargetWaitSeconds"] = json["atMost"];
        step.first.push_back(AddNode(step, id, light));
    }

    void AddText(Step& step, const Json& json, const std::string& id, const Json& key, bool hasButton) {
        Json text{{"node", "TextNode"}, {"name", id}, {"localizationTextKey", key}, {"isShowButton", hasButton}};
        text["speaker"] = "Bernard";
        text["sortingOrder"] = 5000; // above all highlighted targets
        for (const char* own : {"speaker", "face", "offset", "isOffsetFromScreenCenter"})
            if (json.contains(own)) text[own] = json[own];
        step.first.push_back(AddNode(step, id, text));
    }

    std::string AddNode(const Step& step, const std::string& id, const Json& json) {
        _entries.push_back({id, step.place, json.value("order", static_cast<int>(_entries.size())), json, {}});
        return id;
    }

    Entry& Find(const std::string& id) { return *std::ranges::find(_entries, id, &Entry::id); }
    void ConnectNodes(const std::string& from, const std::string& to) { Find(from).next.push_back(to); }

    void ConnectAllSteps() {
        for (std::size_t i = 0; i < _steps.size(); ++i) {
            const Step& step = _steps[i];
            if (!step.next) {
                if (i + 1 < _steps.size()) ConnectSteps(step, _steps[i + 1]);
                continue;
            }
            for (const std::string& id : *step.next) {
                const auto next = _byId.find(id);
                if (next == _byId.end()) Fail(step.place, "there is no step " + id + ", which \"next\" names");
                if (next->second <= i) Fail(step.place, "the step leads back to " + id);
                ConnectSteps(step, _steps[next->second]);
            }
        }
    }
    void ConnectSteps(const Step& step, const Step& next) {
        for (const std::string& first : next.first) ConnectNodes(step.last, first);
    }

    std::shared_ptr<TutorialGraph> Build() {
        std::ranges::stable_sort(_entries, {}, &Entry::order);
        auto graph = std::make_shared<TutorialGraph>();
        graph->name = _name;
        graph->startEvent = _startEvent;
        std::map<std::string, TutorialNode*> nodes;
        for (Entry& entry : _entries) {
            const std::string name = entry.json["node"];
            const NodeClass* const kind = FindNodeClass(name);
            if (!kind) Fail(entry.place, "there is no " + name);
            for (const char* own : kStepKeys) entry.json.erase(own);
            try {
                graph->nodes.push_back(
                    std::make_shared<TutorialNode>(*kind, entry.place, kind->read(entry.json.dump(), _resolver)));
            } catch (const std::exception& problem) {
                Fail(entry.place, name + ": " + problem.what());
            }
            nodes[entry.id] = graph->nodes.back().get();
        }
        for (const Entry& entry : _entries)
            for (const std::string& next : entry.next) {
                nodes[entry.id]->outputs.push_back(nodes[next]);
                nodes[next]->inputs.push_back(nodes[entry.id]);
            }
        return graph;
    }

    const std::string _name;
    const ConfigResolver* const _resolver;
    std::string _startEvent;
    std::vector<Step> _steps;
    std::map<std::string, std::size_t> _byId;
    std::vector<Entry> _entries;
};

} // namespace

std::shared_ptr<TutorialGraph> ReadTutorialGraph(const std::string& name, const std::string& json,
                                                 const ConfigResolver* resolver) {
    return LessonReader(name, resolver).Read(json);
}

} // namespace vettle
