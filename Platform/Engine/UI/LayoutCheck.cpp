#include "Platform/Engine/UI/LayoutCheck.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Engine/UI/Animator.h"
#include "Platform/Engine/UI/Builder.h"
#include "Platform/Engine/UI/Image.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/LayoutGroup.h"
#include "Platform/Engine/UI/Screen.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/NearestNames.h"

namespace vettle {

void LayoutCheck::Check(const std::string& name, const NodeKind& kind) {
    const Files layouts = OwnFiles(kind, name);
    const std::shared_ptr<const LayoutFile> file = Stage::Current().layouts.Get(name);
    for (const LayoutEntry& entry : file->Entries()) {
        LayoutScope own;
        own.Add(file);
        try {
            TryOn(Find(kind, layouts, entry.path), entry.path.empty() ? own : own.Below(entry.path));
        } catch (const std::exception& problem) {
            LogError(file->PlaceOf(entry.path) + ": " + problem.what());
        }
    }
}

// These wait beyond the edge, or are put into a row later.
static bool WaitsOutside(std::string_view path) {
    constexpr std::array kOutside{"difficultyOptions", "cab", "leftEdge", "rightEdge"};
    return std::ranges::any_of(kOutside, [&](const char* name) { return path.find(name) != path.npos; });
}

static bool IsSizedLater(std::string_view name) {
    constexpr std::array kSized{"band", "cut", "cutEdge", "cutShade", "rope", "shaft"};
    return std::ranges::find(kSized, name) != kSized.end();
}

static const char* WhatHides(const Node& node, const Node& view) {
    if (!node.IsActive()) return nullptr;
    const Vector2 size = node.Size(), whole = view.Size();
    const bool isDrawn = dynamic_cast<const Image*>(&node) || dynamic_cast<const Label*>(&node);
    const bool hasPlace = whole.x * whole.y != 0; // some views take that of whoever shows them
    if ((size.x < 0 || size.y < 0) && (isDrawn || hasPlace)) return "nobody sees it: its size is less than 0";
    const Vector2 told = node.layoutSize;
    const LayoutGroup* const row = node.ignoresLayout ? nullptr : node.Parent()->GetLayoutGroup();
    if (row && row->enabled && (told.x < 0 || told.y < 0)) return "nobody sees it: its size is less than 0";
    if (isDrawn && (size.x == 0) != (size.y == 0) && !IsSizedLater(node.name)) return "nobody sees it: a side is 0";
    if (!hasPlace || size.x * size.y == 0) return nullptr; // the code has the last word
    const bool isScreen = whole.x >= Screen::referenceSize.x && whole.y >= Screen::referenceSize.y;
    const float beyond = isScreen ? 0 : std::max(whole.x, whole.y); // signs may hang on a small view
    const auto place = node.WorldCorners();                         // from the lower left, the third is opposite
    const auto edge = view.WorldCorners();
    const bool isOutside = place[2].x < edge[0].x - beyond || place[2].y < edge[0].y - beyond ||
                           place[0].x > edge[2].x + beyond || place[0].y > edge[2].y + beyond;
    return isOutside ? "nobody sees it: it stands outside" : nullptr;
}

// "slots/6", where the list has six. One that is filled later has none yet.
static bool IsElement(const std::string& path) {
    return path.find('/') != path.npos && std::isdigit(static_cast<unsigned char>(path[path.rfind('/') + 1]));
}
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
        const char* const problem = node && !WaitsOutside(entry.path) ? WhatHides(*node, view) : nullptr;
        if (problem) LogError(file->PlaceOf(entry.path) + ": " + problem);
        if (!node && IsBeyondEnd(view, entry.path)) LogError(file->PlaceOf(entry.path) + ": the list is shorter");
    }
    for (const Animator* animator : view.FindAllBelow<Animator>())
        if (animator->CurrentState().empty())
            LogError(Format("Content/Animations: no file has an animator {0}", animator->Parent()->name));
    screen.DestroyAtOnce();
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

std::vector<std::string> LayoutCheck::WithoutLayout() {
    std::vector<std::string> names;
    for (const NodeKind& kind : NodeKind::All()) {
        const std::unique_ptr<Node> node = kind.make();
        const auto* const view = dynamic_cast<const View*>(node.get());
        if (view && Builder::HasParts(*view) && !Stage::Current().layouts.Get(kind.name)) names.emplace_back(kind.name);
    }
    return names;
}

std::set<std::string> LayoutCheck::NamesOfParts() {
    std::set<std::string> names;
    for (const NodeKind& kind : NodeKind::All()) {
        names.emplace(kind.name);
        const std::unique_ptr<Node> node = kind.make();
        if (const auto* const view = dynamic_cast<const View*>(node.get()))
            for (const Field* field : view->_fields) names.emplace(field->Name());
    }
    return names;
}

LayoutCheck::Files LayoutCheck::OwnFiles(const NodeKind& kind, const std::string& name) {
    Layouts& layouts = Stage::Current().layouts;
    Files files{layouts.Get(kind.name)};
    if (!name.empty() && name != kind.name) files.insert(files.begin(), layouts.Get(name));
    std::erase(files, nullptr);
    return files;
}

// What stands there: the view's own part, or what one of its layouts has added.
NodeKind LayoutCheck::Find(const NodeKind& kind, const Files& layouts, const std::string& path) {
    if (path.empty()) return kind;
    for (std::size_t end = path.size(); end != std::string::npos && end > 0; end = path.rfind('/', end - 1))
        for (const auto& layout : layouts) {
            const LayoutEntry* const entry = layout->Find(path.substr(0, end));
            const LayoutValue* const added = entry ? entry->Find("add") : nullptr;
            if (!added) continue;
            const NodeKind found = Builder::KindOf(added->Text());
            return end == path.size() ? found : Find(found, OwnFiles(found), path.substr(end + 1));
        }
    return FindField(kind, layouts, path);
}

NodeKind LayoutCheck::FindField(const NodeKind& kind, const Files& layouts, const std::string& path) {
    const std::size_t end = std::min(path.find('/'), path.size());
    const std::string first = path.substr(0, end);
    std::string rest = path.substr(std::min(end + 1, path.size()));
    std::vector<std::string> known;
    for (const auto& layout : layouts)
        for (const LayoutEntry& entry : layout->Entries())
            if (entry.Find("add")) known.push_back(entry.path);

    const std::unique_ptr<Node> node = kind.make();
    if (const auto* const view = dynamic_cast<const View*>(node.get()))
        for (const Field* field : view->_fields) {
            const std::optional<NodeKind> found = field->Kind();
            if (!found) continue;
            known.emplace_back(field->Name());
            if (field->Name() != first) continue;
            if (dynamic_cast<const PartListField*>(field)) {
                if (rest.empty()) return NodeKind::Of<PartGroup>();
                if (std::isdigit(static_cast<unsigned char>(rest[0])))
                    rest = rest.substr(std::min(rest.find('/'), rest.size() - 1) + 1);
            }
            return Find(*found, OwnFiles(*found), rest);
        }
    throw std::invalid_argument(std::string(kind.name) + " has no " + first + NearestNames(first, known));
}

void LayoutCheck::TryOn(const NodeKind& kind, const LayoutScope& scope) {
    const std::unique_ptr<Node> node = kind.make();
    Builder::Apply(*node, scope);
    if (auto* const view = dynamic_cast<View*>(node.get()))
        for (Field* field : view->_fields)
            if (!field->Kind()) field->Build(scope);
}

} // namespace vettle
