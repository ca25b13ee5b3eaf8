#include "Platform/Engine/UI/View.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Engine/UI/Brush.h"
#include "Platform/Engine/UI/Builder.h"
#include "Platform/Engine/UI/Placement.h"
#include "Platform/Values/List.h"

namespace vettle {

std::string_view NodeKind::ClassName(std::string_view prettyFunction) { // the input ends in "[T = vettle::RewardView]"
    const std::size_t start = prettyFunction.rfind(':') + 1;
    return prettyFunction.substr(start, prettyFunction.size() - start - 1);
}

extern "C" { // start and end of the linker's table
extern NodeKind (*const __start_node_kinds[])();
extern NodeKind (*const __stop_node_kinds[])();
}

std::vector<NodeKind> NodeKind::All() {
    std::vector<NodeKind> kinds;
    for (const auto& kind : std::span(__start_node_kinds, __stop_node_kinds)) kinds.push_back(kind());
    return kinds;
}

std::string Caption(std::string_view name, std::string_view ending) {
    if (name.ends_with(ending) && name.size() > ending.size()) name.remove_suffix(ending.size());
    std::string caption;
    for (const char letter : name) {
        if (letter == '_') continue;
        if (std::isupper(static_cast<unsigned char>(letter)) && !caption.empty()) caption += ' ';
        caption += caption.empty() ? static_cast<char>(std::toupper(static_cast<unsigned char>(letter))) : letter;
    }
    return caption;
}

void View::Draw(Brush& brush) {
    Box box = Rectangle();
    brush.DrawBox(box, brush.GetLook().GetBox(_frame));
    if (_head <= 0 || brush.isOnCream) return; // on cream, a title is readable without its own box
    box.min.y = box.max.y - _head;
    brush.DrawBox(box, brush.GetLook().GetBox("head"));
}

static bool IsCreamOn(Ground ground, bool isAround) {
    return ground == Ground::Any ? isAround : ground == Ground::Cream;
}

bool View::IsCream(bool isAround) const {
    return _isCream.value_or(IsCreamOn(Stage::Current().look.GetBox(_frame).ground, isAround));
}

bool View::Set(const LayoutProperty& property) {
    const auto& [name, value] = property;
    if (HasItem(_fields, name, &Field::Name)) return true;
    if (name == "frame")
        _frame = value.Text();
    else if (name == "head")
        _head = value.Number();
    else if (name == "cream")
        _isCream = value.IsTrue();
    else if (name == "key" && Stage::Current().showTextOfKey)
        Stage::Current().showTextOfKey(*this, value.Text());
    else
        return SetPlacement(*this, property);
    return true;
}

// Returns the parent for the node of this field. If the part called `inside` is absent, the parent is the same as for a
// field without `inside`.
Node& Field::FindPlace(std::string_view inside, const LayoutScope& own) const {
    const auto holder = std::ranges::find(_view._fields, inside, &Field::Name);
    if (holder == _view._fields.end() && !inside.empty())
        throw std::logic_error(_view.name + " has no part " + std::string(inside) + " to hold " + _name);
    if (holder != _view._fields.end() && (*holder)->OwnNode()) return *(*holder)->OwnNode();
    const bool isPlaced = own.Find("anchor") || own.Find("margins");
    return isPlaced ? *_view._panel : *_view._partsPlace;
}

void PartField::Build(const LayoutScope& scope) {
    const LayoutScope own = scope.Below(_name);
    bool isThere = _need != Absent;
    own.Take("there", [&](const LayoutValue& value) {
        if (_need == Required && !value.IsTrue()) throw std::invalid_argument("the view needs this part");
        isThere = value.IsTrue();
    });
    if (isThere) _node = Builder::Assemble(_kind, FindPlace(_inside, own), _name, own);
}

// Also returns a destroyed node until its memory is freed: a view that has closed itself may still finish its function.
Node& PartField::Get() const {
    if (Node* const node = _node.GetInMemory()) return *node;
    throw std::logic_error(_view.name + "/" + _name + " is not there");
}

void PartListField::Build(const LayoutScope& scope) {
    const LayoutScope own = scope.Below(_name);
    const LayoutValue* const length = own.Find("length");
    Node& group = Builder::Assemble(NodeKind::Of<PartGroup>(), FindPlace(_inside, own), _name, own);
    _group = group;
    for (int i = 0; i < (length ? length->As<int>() : _length); ++i) {
        const std::string name = std::to_string(i);
        Add(Builder::Assemble(_kind, group, name, own.Below(name)));
    }
}

void LinksField::Link(const LayoutScope& scope) {
    const LayoutValue* const paths = scope.Find(_name);
    if (!paths) return;
    for (const std::string& path : paths->texts) {
        Node* const node = _view.FindNode(path);
        if (!node || !Add(*node)) LogError(_view.name + "/" + _name + " names " + path + ", which is no such part");
    }
}

} // namespace vettle
