#include "Platform/Engine/UI/LayoutCheck.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Engine/UI/Builder.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Values/Format.h"
#include "Platform/Values/List.h"
#include "Platform/Values/SuggestNames.h"

namespace vettle {

void LayoutCheck::Check(const std::string& name, const NodeKind& kind) {
    const Files layouts = OwnFiles(kind, name);
    const std::shared_ptr<const LayoutFile> file = Stage::Current().layouts.Get(name);
    for (const LayoutEntry& entry : file->Entries()) {
        LayoutScope own;
        own.Add(file);
        try {
            TryProperties(Find(kind, layouts, entry.path), entry.path.empty() ? own : own.Below(entry.path));
        } catch (const std::exception& problem) {
            LogError(file->DescribePosition(entry.path) + ": " + problem.what());
        }
    }
}

std::vector<std::string> LayoutCheck::FindViewsWithoutLayout() {
    std::vector<std::string> names;
    for (const NodeKind& kind : NodeKind::All()) {
        const std::unique_ptr<Node> node = kind.make();
        const auto* const view = dynamic_cast<const View*>(node.get());
        if (view && Builder::HasParts(*view) && !Stage::Current().layouts.Get(kind.name)) names.emplace_back(kind.name);
    }
    return names;
}

// A button without a position in a layout would cover other parts in the middle of the view. The buttons in
// `kStandardButtons` have a position in Parts.json.
void LayoutCheck::CheckButtons(const std::string& name, const NodeKind& kind) {
    constexpr std::array kStandardButtons{"closeAllButton", "closeButton", "infoButton"};
    const Files files = OwnFiles(kind, name);
    const std::unique_ptr<Node> node = kind.make();
    const auto* const view = dynamic_cast<const View*>(node.get());
    if (!view || files.empty()) return;
    for (const Field* field : view->_fields) {
        const std::string part(field->Name());
        if (!field->MakesNode() || !dynamic_cast<const Button*>(field->Kind()->make().get())) continue;
        const auto isPlaced = [&](const auto& file) {
            return std::ranges::any_of(file->Entries(), [&](const LayoutEntry& entry) {
                return entry.path == part || entry.path.starts_with(part + "/");
            });
        };
        if (!HasItem(kStandardButtons, part) && std::ranges::none_of(files, isPlaced))
            LogError(Format("Content/Layouts/{0}.json: no place for {1}", name, part));
    }
}

std::set<std::string> LayoutCheck::GetPartNames() {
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

// Returns the class of the node at `path`: a part of the view, or a node that one of its layouts adds. Throws if there
// is none.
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
    throw std::invalid_argument(std::string(kind.name) + " has no " + first + SuggestNames(first, known));
}

void LayoutCheck::TryProperties(const NodeKind& kind, const LayoutScope& scope) {
    const std::unique_ptr<Node> node = kind.make();
    Builder::Apply(*node, scope);
    if (auto* const view = dynamic_cast<View*>(node.get()))
        for (Field* field : view->_fields)
            if (!field->Kind()) field->Build(scope);
}

} // namespace vettle
