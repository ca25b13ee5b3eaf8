// Checks that need a complete view on a screen.
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Engine/UI/Animator.h"
#include "Platform/Engine/UI/Builder.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/LayoutCheck.h"
#include "Platform/Engine/UI/LayoutGroup.h"
#include "Platform/Engine/UI/Screen.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/List.h"

namespace vettle {

// These parts start outside the screen, or are put into a row later.
static bool StartsOutside(std::string_view path) {
    constexpr std::array kOutside{"difficultyOptions", "cab", "leftEdge", "rightEdge"};
    return std::ranges::any_of(kOutside, [&](const char* name) { return path.find(name) != path.npos; });
}

static bool IsSizedLater(std::string_view name) {
    constexpr std::array kSized{"band", "cut", "cutEdge", "cutShade", "rope", "shaft"};
    return HasItem(kSized, name);
}

constexpr float kMinButtonSize = 30;

static const char* FindVisibilityProblem(const Node& node, const Node& view) {
    if (!node.IsActive()) return nullptr;
    const Vector2 size = node.Size(), whole = view.Size();
    const bool isDrawn = dynamic_cast<const Image*>(&node) || dynamic_cast<const Label*>(&node);
    const bool hasPlace = whole.x * whole.y != 0; // some views get their size from the view that contains them
    if ((size.x < 0 || size.y < 0) && (isDrawn || hasPlace)) return "invisible: the size is less than 0";
    const Vector2 fixedSize = node.layoutSize;
    const LayoutGroup* const row = node.ignoresLayout ? nullptr : node.Parent()->GetLayoutGroup();
    if (row && row->enabled && (fixedSize.x < 0 || fixedSize.y < 0)) return "invisible: the size is less than 0";
    if (isDrawn && (size.x == 0) != (size.y == 0) && !IsSizedLater(node.name)) return "invisible: a side is 0";
    if (!hasPlace || size.x * size.y == 0) return nullptr; // the code sets the size later
    const auto* const button = dynamic_cast<const Button*>(&node);
    if (button && std::min(size.x, size.y) < kMinButtonSize) return "too small for a finger";
    if (button && !button->interactable) return "the button is not interactable";
    const bool isScreen = whole.x >= Screen::referenceSize.x && whole.y >= Screen::referenceSize.y;
    const float beyond = isScreen ? 0 : std::max(whole.x, whole.y); // a small view may have signs outside its edges
    // Element 0 is the lower left corner, element 2 the upper right one.
    const auto place = node.WorldCorners();
    const auto edge = view.WorldCorners();
    const bool isOutside = place[2].x < edge[0].x - beyond || place[2].y < edge[0].y - beyond ||
                           place[0].x > edge[2].x + beyond || place[0].y > edge[2].y + beyond;
    return isOutside ? "invisible: outside the view" : nullptr;
}

// True for an element of a list, such as "slots/6".
static bool IsElement(const std::string& path) {
    return path.find('/') != path.npos && std::isdigit(static_cast<unsigned char>(path[path.rfind('/') + 1]));
}
// An empty list is filled later, so its length is not known yet.
static bool IsBeyondEnd(const Node& view, const std::string& path) {
    if (!IsElement(path)) return false;
    const std::size_t end = path.rfind('/');
    const Node* const list = view.FindNode(path.substr(0, end));
    return list && list->ChildCount() > 0 && !list->FindNode(path.substr(end + 1));
}

void LayoutCheck::CheckOnScreen(const std::string& name, const NodeKind& kind) {
    Stage& stage = Stage::Current();
    Node& screen = Build<Node>(stage.scenes.Active(), "screen");
    screen.SetSize(Screen::referenceSize);
    const Node& view = Builder::Assemble(kind, screen, name, stage.layouts.Outermost(), name);
    stage.screen->Arrange();
    const std::shared_ptr<const LayoutFile> file = stage.layouts.Get(name);
    for (const LayoutEntry& entry : file->Entries()) {
        const Node* const node = entry.path.empty() ? &view : view.FindNode(entry.path);
        const char* const problem = node && !StartsOutside(entry.path) ? FindVisibilityProblem(*node, view) : nullptr;
        if (problem) LogError(file->DescribePosition(entry.path) + ": " + problem);
        if (!node && IsBeyondEnd(view, entry.path))
            LogError(file->DescribePosition(entry.path) + ": the list is shorter");
    }
    for (const Animator* animator : view.FindAllBelow<Animator>())
        if (animator->CurrentState().empty())
            LogError(Format("Content/Animations: no file has an animator {0}", animator->Parent()->name));
    screen.DestroyAtOnce();
}

std::vector<int> LayoutCheck::CountElements(const std::string& name, const NodeKind& kind,
                                            std::initializer_list<const char*> lists) {
    Stage& stage = Stage::Current();
    Node& view = Builder::Assemble(kind, stage.scenes.Active(), name, stage.layouts.Outermost(), name);
    std::vector<int> counts;
    for (const char* const list : lists) {
        const Node* const found = view.FindNode(list);
        counts.push_back(found ? static_cast<int>(found->ChildCount()) : 0);
    }
    view.DestroyAtOnce();
    return counts;
}

bool LayoutCheck::HasElement(const std::string& path) {
    const std::size_t end = path.find('/');
    const std::vector<NodeKind> kinds = NodeKind::All();
    const auto kind = std::ranges::find(kinds, path.substr(0, end), &NodeKind::name);
    if (!IsElement(path) || kind == kinds.end()) return true;
    Stage& stage = Stage::Current();
    Node& view = Builder::Assemble(*kind, stage.scenes.Active(), "tried", stage.layouts.Outermost());
    const bool isThere = !IsBeyondEnd(view, path.substr(end + 1));
    view.DestroyAtOnce();
    return isThere;
}

} // namespace vettle
