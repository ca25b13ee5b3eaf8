#include "App/GameHost.h"

#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/InputField.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/ParseNumber.h"
#include "Platform/Values/SuggestNames.h"
#include "SharedCode/Config/GameConfig.h"
#include "UI/Controls/PointerSwipeDetector.h"
#include "UI/PopUps/PopupViewBase.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {
namespace {

constexpr Duration kFrame = std::chrono::microseconds(16'667);
constexpr Duration kTapReactionTime = std::chrono::milliseconds(100); // until the result of a tap starts to appear
constexpr Duration kMaxOpeningTime = std::chrono::seconds(2);         // the longest time that a screen takes to appear
constexpr Duration kTapTimeout = std::chrono::seconds(10);

std::string TextOf(const Node& node) {
    if (const Label* const label = node.Find<Label>()) return label->text;
    if (const InputField* const field = node.Find<InputField>()) return field->Text();
    if (const Button* const button = node.Find<Button>(); button && !button->text->empty()) return button->text;
    for (const Label* label : node.FindAllBelow<Label>())
        if (label->IsActive()) return label->text;
    return {};
}

// A screen that is opening may contain the requested node, while another node of that name can still be reached.
bool IsSomethingOpening(const Engine& engine) {
    if (engine.loop.clocks.Now(Clock::Real) - engine.events.LastPress().time < kTapReactionTime) return true;
    Node& root = engine.stage.Root();
    for (const WindowBase* window : root.FindAllBelow<WindowBase>())
        if (window->GetState() == UIStateType::UIStateOpening) return true;
    for (const PopupView* popup : root.FindAllBelow<PopupView>())
        if (popup->IsActive() && !popup->group.blocksTouches) return true; // still animated
    return false;
}

ScrollView* FindSurroundingList(const Node& node) {
    return node.Parent() ? node.Parent()->FindAbove<ScrollView>() : nullptr;
}

} // namespace

GameHost::GameHost(const GameOptions& options) : Game(options) { Frame(); }

void GameHost::Frame() { engine.Frame(kFrame); }

void GameHost::Run(Duration span) {
    for (Duration passed; passed < span; passed = passed + kFrame) Frame();
}

void GameHost::RunUntil(const std::function<bool()>& condition, Duration maxDuration, std::source_location here) {
    for (Duration passed; !condition(); passed = passed + kFrame) {
        if (passed >= maxDuration)
            throw std::runtime_error(Format("{0}:{1}: it has not come to that in {2} s", here.file_name(), here.line(),
                                            ToSeconds(maxDuration)));
        Frame();
    }
}

std::vector<Node*> GameHost::FindActive(std::string_view path) const {
    const std::size_t mark = std::min(path.find('#'), path.size());
    std::vector<Node*> found = engine.stage.Root().FindNodes(path.substr(0, mark));
    std::erase_if(found, [](const Node* node) { return !IsActive(*node); });
    if (mark == path.size()) return found;
    const std::size_t number = ParseNumber<std::size_t>(path.substr(mark + 1)).value_or(0);
    return number >= 1 && number <= found.size() ? std::vector{found[number - 1]} : std::vector<Node*>{};
}

Node& GameHost::Get(std::string_view path) const {
    const std::vector<Node*> found = FindActive(path);
    if (found.empty()) throw std::invalid_argument("there is no " + std::string(path) + SuggestNames(path));
    return *found.front();
}

std::string GameHost::SuggestNames(std::string_view path) const {
    std::vector<std::string> names;
    for (const Node* node : engine.stage.Root().FindAllBelow<Node>())
        if (IsActive(*node) && node->Parent()) names.push_back(node->Path());
    return vettle::SuggestNames(path, names);
}

std::string GameHost::Text(std::string_view path) const { return TextOf(Get(path)); }

Node& GameHost::WaitFor(std::string_view path) {
    for (Duration passed; passed < kTapTimeout; passed = passed + kFrame) {
        const bool isTooEarly = passed <= kMaxOpeningTime && IsSomethingOpening(engine);
        for (Node* node : isTooEarly ? std::vector<Node*>() : FindActive(path)) {
            // At first, only the middle of the node counts: a pop-up that will cover the node may still be moving.
            const auto point = FindReachablePoint(*node);
            if (point && (passed > kMaxOpeningTime || *point == MiddleOf(*node))) return *node;
            const Handle<Node> scrolled(*node);
            if (!ScrollTo(*node)) continue;
            if (scrolled && FindReachablePoint(*scrolled)) return *scrolled;
            break; // scrolling took time, so the other nodes may be gone
        }
        Frame();
    }
    const Node& node = Get(path);
    const std::vector<Node*> hits = engine.events.RayCast(MiddleOf(node));
    const bool isCovered =
        !hits.empty() && hits.front() != &node && !hits.front()->IsBelow(node) && !node.IsBelow(*hits.front());
    throw std::runtime_error(
        node.Path() + (isCovered ? " is covered by " + hits.front()->Path() : " is switched off or out of reach"));
}

Vector2 GameHost::MiddleOf(const Node& node) const { return engine.screen.ToScreen(node, node.Rectangle().Centre()); }

std::optional<Vector2> GameHost::FindReachablePoint(const Node& node) {
    const Box box = node.Rectangle();
    for (const Vector2 share : {Vector2(0.5f, 0.5f), {0.5f, 0.05f}, {0.5f, 0.95f}, {0.05f, 0.5f}, {0.95f, 0.5f}}) {
        const Vector2 size = box.max - box.min;
        const Vector2 point =
            engine.screen.ToScreen(node, {box.min.x + size.x * share.x, box.min.y + size.y * share.y});
        if (IsInReach(node, point)) return point;
    }
    return std::nullopt;
}

// A lesson handles the taps on the button that it highlights.
static bool IsHighlightedByLesson(const Button& button) {
    const Sorting* const sorting = button.GetSorting();
    return sorting && sorting->layer == SortingLayer::Tutorial;
}

// The node is reachable if the first hit is the node itself, a child of it, or the button that contains it.
bool GameHost::IsInReach(const Node& node, Vector2 point) {
    const Button* const button = node.FindAbove<Button>();
    if (button && !button->CanBePressed() && !IsHighlightedByLesson(*button)) return false;
    std::vector<Node*> hits = engine.events.RayCast(point);
    const auto isWindowOfLesson = [](const Node* hit) { return hit->tag == GameConfig::TutorialHighlightMaskTag; };
    if (std::ranges::any_of(hits, isWindowOfLesson)) hits.clear(); // touches pass through to the world
    if (!hits.empty()) return hits.front() == &node || hits.front()->IsBelow(node) || hits.front() == button;
    if (!engine.events.enabled || !Box{{}, engine.screen.Pixels()}.Contains(point)) return false;
    for (const Node* hit : engine.screen.CollidersAt(point)) {
        if (hit == &node) return true;
        const auto* const swipes = hit->Find<PointerSwipeDetector>();
        if (!swipes || !swipes->isClickPassthroughEnabled) return false;
    }
    return false;
}

// In nested lists, each list must show the inner one, and the innermost list must show the node.
bool GameHost::ScrollTo(Node& node) {
    ScrollView* const list = FindSurroundingList(node);
    if (!list) return false;
    if (ScrollTo(*list) || Scroll(*list, node)) return true;
    ScrollView* const outer = FindSurroundingList(*list);
    return outer && Scroll(*outer, node); // the outer list may still hide an edge of the inner one
}

bool GameHost::Scroll(ScrollView& list, Node& node) {
    const Screen& screen = engine.screen;
    const Box window = list.Viewport().Rectangle();
    const Vector2 place = screen.ToLocal(list.Viewport(), MiddleOf(node));
    if (window.Contains(place)) return false;
    const Vector2 reach = window.Size() * 0.4f;
    const Vector2 distance = window.Centre() - place;
    Move(FindDragStart(list), {std::clamp(distance.x, -reach.x, reach.x), std::clamp(distance.y, -reach.y, reach.y)});
    return true;
}

// Finds a point where a drag scrolls this list instead of a list inside it.
Vector2 GameHost::FindDragStart(ScrollView& list) const {
    constexpr int kSteps = 20;
    const Box window = list.Viewport().Rectangle();
    const auto at = [&](Vector2 share) {
        return engine.screen.ToScreen(list.Viewport(), window.min + window.Size() * share);
    };
    for (int x = 1; x < kSteps; ++x) {
        const Vector2 place = at({static_cast<float>(x) / kSteps, 0.5f});
        const std::vector<Node*> hits = engine.events.RayCast(place);
        if (!hits.empty() && hits.front()->FindAbove<ScrollView>() == &list) return place;
    }
    return at({0.5f, 0.5f});
}

void GameHost::Tap(std::string_view path) {
    const Vector2 point = FindReachablePoint(WaitFor(path)).value();
    engine.events.ForgetPress(); // so that the tap does not count as accidental
    TapAt(point);
}

void GameHost::TapAt(Vector2 point) {
    engine.input.Press(point);
    Frame();
    engine.input.Release(point);
    Frame();
}

void GameHost::Drag(std::string_view path, Vector2 distance) { Move(MiddleOf(WaitFor(path)), distance); }

void GameHost::Move(Vector2 from, Vector2 distance) {
    constexpr int kSteps = 10;
    Input& input = engine.input;
    const Vector2 pixels = distance * engine.screen.CanvasScale();
    input.Press(from);
    for (int step = 0; step <= kSteps; ++step) {
        input.MoveTo(from + pixels * (static_cast<float>(step) / kSteps));
        Frame();
    }
    Run(std::chrono::milliseconds(150)); // rests before the release, so that the list does not keep scrolling
    input.Release(from + pixels);
    Frame();
}

std::string GameHost::Tree() const {
    std::string lines;
    for (const Node* node : engine.stage.Root().FindAllBelow<Node>()) {
        if (!IsActive(*node) || !node->Parent()) continue;
        const std::string path = node->Path();
        const bool hasText = node->Find<Label>() || node->Find<Button>() || node->Find<InputField>();
        const std::string text = hasText ? TextOf(*node) : "";
        lines += std::string(2 * std::ranges::count(path, '/'), ' ') + path.substr(path.rfind('/') + 1);
        lines += text.empty() ? "\n" : ": " + text + "\n";
    }
    return lines;
}

} // namespace vettle
