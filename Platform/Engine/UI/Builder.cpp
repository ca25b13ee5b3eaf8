#include "Platform/Engine/UI/Builder.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/Darkness.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/LayoutGroup.h"
#include "Platform/Engine/UI/Line.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "Platform/Engine/UI/ParticleEffect.h"
#include "Platform/Engine/UI/Placement.h"
#include "Platform/Engine/UI/RobotFigure.h"
#include "Platform/Engine/UI/Scenery.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "Platform/Values/List.h"
#include "Platform/Values/SuggestNames.h"

namespace vettle {
namespace {

constexpr float kPadding = 28;
constexpr float kWideMargin = 48; // leaves room for half a button on the frame's edge
constexpr float kMaxWidth = 1400;
constexpr float kLip = 8; // height of the visible edge below a button

constexpr std::array kBuilderProperties{"add", "inside", "there",
                                        "length"}; // properties that the builder applies itself

// Properties of widgets, for error messages.
constexpr std::array kWidgetProperties{
    "text",         "key",   "style", "textSize",       "align", "shadow", "outline",   "sprite",
    "box",          "color", "fill",  "fillsClockwise", "frame", "head",   "iconShare", "catchesTouches",
    "interactable", "on",    "cream"};

} // namespace

// Returns a class that a layout can add. Throws if the name is not one of these.
NodeKind Builder::KindOf(std::string_view name) {
    std::vector<std::string> known;
    for (const NodeKind& kind :
         {NodeKind::Of<Image>(), NodeKind::Of<Label>(), NodeKind::Of<View>(), NodeKind::Of<RobotFigure>(),
          NodeKind::Of<Scenery>(), NodeKind::Of<ParticleEffect>(), NodeKind::Of<Line>(), NodeKind::Of<Darkness>()}) {
        if (kind.name == name) return kind;
        known.emplace_back(kind.name);
    }
    throw std::invalid_argument("a layout cannot add " + std::string(name) + SuggestNames(name, known));
}

PartGroup::PartGroup() { Attach<LayoutGroup>(Arrange::Flow); }

Node& Build(const NodeKind& kind, Node& parent, std::string name, const LayoutScope* scope) {
    Node& node =
        Builder::Assemble(kind, parent, std::move(name), scope ? *scope : Stage::Current().layouts.Outermost());
    Builder::CallCreationHooks(node);
    return node;
}

Node& NodeTemplate::Instantiate(Node* parent) const {
    Stage& stage = Stage::Current();
    Node& node = Builder::Assemble(_kind, parent ? *parent : stage.scenes.Active(), std::string(_kind.name) + "(Clone)",
                                   stage.layouts.Outermost(), _layout);
    Builder::CallCreationHooks(node);
    return node;
}

void Builder::CallCreationHooks(Node& node) {
    node.Create();
    node.UpdateEnabled(node.Parent()->_isEnabled);
}

Node& Builder::Assemble(const NodeKind& kind, Node& parent, std::string name, LayoutScope scope,
                        std::string_view ownLayout) {
    Stage& stage = Stage::Current();
    std::unique_ptr<Node> owned = kind.make();
    Node& node = *owned;
    node.name = std::move(name);
    node._frameCalls = kind.calls;
    node._parent = &parent;
    parent._children.push_back(std::move(owned));
    stage.Note(Change::Layout);

    OwnLayouts layouts{stage.layouts.Get(kind.name)};
    if (!ownLayout.empty() && ownLayout != kind.name) layouts.insert(layouts.begin(), stage.layouts.Get(ownLayout));
    std::erase(layouts, nullptr);
    const bool isOutermost = scope.IsOutermost();
    for (const auto& layout : layouts) scope.Add(layout);
    auto* const view = dynamic_cast<View*>(&node);
    if (view && layouts.empty() && !view->_placesParts && HasParts(*view)) ArrangeByDefault(*view, isOutermost);
    if (view) BuildParts(*view, scope, layouts);
    if (view && view->_partsPlace != view) MoveToFrameEdge(*view);
    Apply(node, scope);
    if (view) view->OnBuilt();
    return node;
}

bool Builder::HasParts(const View& view) { return std::ranges::any_of(view._fields, &Field::MakesNode); }

void Builder::BuildParts(View& view, const LayoutScope& scope, const OwnLayouts& layouts) {
    for (Field* field : view._fields) field->Build(scope);
    for (const auto& layout : layouts | std::views::reverse) AddLayoutNodes(view, scope, *layout);
    for (Field* field : view._fields) field->Link(scope);
}

// Looks among the children first, since a part of a part may have the same name.
static Node* FindOwn(const View& view, const std::string& path) {
    const std::size_t slash = path.find('/');
    const std::string first = path.substr(0, slash);
    for (Node* const child : view.Children()) {
        if (child->name != first) continue;
        Node* const found = slash == std::string::npos ? child : child->FindNode(path.substr(slash + 1));
        if (found) return found;
    }
    return view.FindNode(path);
}

// Adds the layout's nodes, and sorts the view's children in the file's order, from back to front. Children that the
// file does not name are in front of them.
void Builder::AddLayoutNodes(View& view, const LayoutScope& scope, const LayoutFile& layout) {
    std::vector<Node*> named;
    for (const LayoutEntry& entry : layout.Entries()) {
        const bool isOwn = !entry.path.empty() && entry.path.find('/') == std::string::npos;
        if (Node* const added = Add(entry, view, scope, layout))
            named.push_back(added);
        else if (Node* const part = isOwn ? FindOwn(view, entry.path) : nullptr)
            named.push_back(part);
    }
    for (const LayoutEntry& entry : layout.Entries())
        if (const LayoutValue* const holder = entry.Find("inside"))
            if (!MoveInto(view, entry.path, holder->Text()))
                LogError(layout.DescribePosition(entry.path, "inside") + ": there is no " + holder->Text() +
                         " to hold it");
    for (Node* node : named | std::views::reverse) node->SetSiblingIndex(0);
}

Node* Builder::Add(const LayoutEntry& entry, View& view, const LayoutScope& scope, const LayoutFile& layout) {
    const LayoutValue* const kind = entry.Find("add");
    if (!kind) return nullptr;
    const std::size_t slash = entry.path.rfind('/');
    Node* const parent = slash == std::string::npos ? &view : FindOwn(view, entry.path.substr(0, slash));
    try {
        if (!parent) throw std::invalid_argument("there is no part that could contain the new one");
        return &Assemble(KindOf(kind->Text()), *parent, entry.path.substr(slash + 1), scope.Below(entry.path));
    } catch (const std::invalid_argument& problem) { // the screen still opens, without this node
        LogError(layout.DescribePosition(entry.path, "add") + ": " + problem.what());
        return nullptr;
    }
}

bool Builder::MoveInto(const View& view, const std::string& part, const std::string& holder) {
    Node* const node = FindOwn(view, part);
    Node* const parent = FindOwn(view, holder);
    if (node && parent) node->SetParent(*parent);
    return !node || parent;
}

void Builder::Apply(Node& node, const LayoutScope& scope) {
    auto* const view = dynamic_cast<View*>(&node);
    for (const LayoutProperty& property : scope.Properties()) {
        if (HasItem(kBuilderProperties, property.name)) continue;
        try {
            if (!(view ? view->Set(property) : SetPlacement(node, property))) ThrowUnknownProperty(property.name, view);
        } catch (const std::exception& problem) {
            LogError(scope.DescribePosition(property.name) + ": " + problem.what());
        }
    }
}

void Builder::ThrowUnknownProperty(const std::string& property, const View* view) {
    if (HasItem(kWidgetProperties, property))
        throw std::invalid_argument("this kind of part has no property " + property);
    std::vector<std::string> known = PlacementProperties();
    if (view) known.insert(known.end(), kWidgetProperties.begin(), kWidgetProperties.end());
    if (view)
        for (const Field* field : view->_fields)
            if (!field->Kind()) known.emplace_back(field->Name());
    throw std::invalid_argument("there is no property " + property + SuggestNames(property, known));
}

// The default layout: a frame with the parts in their order, like words on a page. An outermost view scrolls if they do
// not fit.
void Builder::ArrangeByDefault(View& view, bool isOutermost) {
    const bool isAlone = isOutermost && !view.Parent()->GetLayoutGroup();
    if (view._fillsScreen && isAlone) {
        auto& panel = static_cast<View&>(Assemble(NodeKind::Of<View>(), view, "panel", {}));
        ArrangeByDefault(panel, true);
        view._frame = "shade";
        view._panel = &panel;
        view._partsPlace = panel._partsPlace;
        return;
    }
    LayoutGroup& group = view.GetLayoutGroup() ? *view.GetLayoutGroup() : view.Attach<LayoutGroup>(Arrange::Flow);
    group.padding = isAlone ? Vector2{kWideMargin, kWideMargin} : Vector2{kPadding, kPadding};
    view._frame = isAlone ? "popup" : "group";
    if (!isAlone) return;
    group.fitsWidth = true;
    group.maxWidth = kMaxWidth;
    group.fitsHeight = true;
    auto& scroll = static_cast<ScrollView&>(Assemble(NodeKind::Of<ScrollView>(), view, "parts", {}));
    scroll.Content().GetLayoutGroup()->arrange = Arrange::Flow;
    // Without this padding, the lower edge of buttons would be cut off.
    scroll.Content().GetLayoutGroup()->padding = Vector2{0, kLip};
    view._partsPlace = &scroll.Content();
}

// Moves parts with their own position, such as a close button, to the frame's edge, where they don't cover other parts.
void Builder::MoveToFrameEdge(View& view) {
    for (Node* child : view._panel->Children())
        if (child->ignoresLayout)
            child->anchoredPosition = Vector3(child->Size() * (child->pivot - Vector2{0.5f, 0.5f}));
}

} // namespace vettle
