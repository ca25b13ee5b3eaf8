// A view declares each part that it works with once. Its node tree is built from these fields, and the layout sets
// their positions.
//
//     class IdleIncomeWindow : public View {
//         Part<Button> _claimRewardButton{this, "claimRewardButton"};
//         Part<RewardView> _idleIncomeReward{this, "idleIncomeReward", Optional};
//         PartList<ChestView> _chests{this, "chests", 5};
//         Setting<float> _logoDelay{this, "logoDelay", 3.0f};
//     };
#pragma once

#include "Platform/Engine/Scene/Handle.h"
#include "Platform/Engine/UI/LayoutFile.h"

namespace vettle {

class Field;

class View : public Node {
public:
    void Draw(Brush& brush) override;
    bool IsCream(bool isAround) const override;

protected:
    // Sets a layout property of the view itself, such as "text" of a label. Returns false if it does not exist.
    // Overrides of this function and of `OnBuilt` call their base.
    virtual bool Set(const LayoutProperty& property);
    virtual void OnBuilt() {} // the parts and the layout exist, but no hook has been called yet

    bool _placesParts = false; // the view places its parts itself if it has no layout
    bool _fillsScreen = false; // without a layout, the parts are in a panel in the middle of the view

private:
    friend class Field;
    friend class Builder;
    friend class LayoutCheck;

    std::vector<Field*> _fields;  // in the order of declaration, those of a base class first
    Node* _partsPlace = this;     // parent of the parts without a position in the layout
    View* _panel = this;          // parent of the parts with a position in the layout
    std::string _frame = "none";  // the box behind the parts
    float _head = 0;              // height of the frame's title bar
    std::optional<bool> _isCream; // null: depends on the frame
};

// Returns the default caption for a part: "claimRewardButton" becomes "Claim Reward".
std::string Caption(std::string_view name, std::string_view ending);

// Makes nodes of a class that the caller does not know.
struct NodeKind {
    std::string_view name;
    std::unique_ptr<Node> (*make)();
    FrameCalls calls;

    template <std::derived_from<Node> T> static NodeKind Of() {
        (void)&Listed<T>::kind;
        return {ClassName(__PRETTY_FUNCTION__), []() -> std::unique_ptr<Node> { return std::make_unique<T>(); },
                FrameCalls::Of<T>()};
    }

    // Returns all node classes of the program, in no particular order.
    static std::vector<NodeKind> All();

private:
    static std::string_view ClassName(std::string_view prettyFunction);
    // The linker collects these pointers in one table.
    template <class T> struct Listed {
        [[gnu::section("node_kinds"), gnu::used]] static inline NodeKind (*const kind)() = &NodeKind::Of<T>;
    };
};

// Builds a node with all its parts, applies the layouts, and calls `OnCreated` and `OnEnabled`.
Node& Build(const NodeKind& kind, Node& parent, std::string name, const LayoutScope* scope = nullptr);
template <std::derived_from<Node> T = Node> T& Build(Node& parent, std::string name) {
    return static_cast<T&>(Build(NodeKind::Of<T>(), parent, std::move(name)));
}

// Optional: exists unless the layout removes it. Absent: exists only if the layout adds it.
enum Need { Required, Optional, Absent };

class Field {
public:
    Field(View* view, const char* name) : _view(*view), _name(name) { view->_fields.push_back(this); }
    Field(const Field&) = delete;
    virtual ~Field() = default;
    std::string_view Name() const { return _name; }

protected:
    friend class Builder;
    friend class LayoutCheck;
    virtual void Build(const LayoutScope& scope) = 0;
    virtual void Link(const LayoutScope&) {} // called when all parts exist
    virtual bool MakesNode() const { return false; }
    virtual Node* OwnNode() const { return nullptr; }
    // Class of its node or of the nodes in its list; null if it has none.
    virtual std::optional<NodeKind> Kind() const { return std::nullopt; }
    Node& FindPlace(std::string_view inside, const LayoutScope& own) const; // the parent for its node

    View& _view;
    const char* const _name;
};

class PartField : public Field {
protected:
    PartField(View* view, const char* name, NodeKind kind, Need need, const char* inside)
        : Field(view, name), _kind(kind), _need(need), _inside(inside) {}
    void Build(const LayoutScope& scope) override;
    bool MakesNode() const override { return true; }
    Node* OwnNode() const override { return _node.Get(); }
    std::optional<NodeKind> Kind() const override { return _kind; }
    Node& Get() const;

    const NodeKind _kind;
    const Need _need;
    const char* const _inside;
    Handle<Node> _node;
};

// A part with its own node. `inside` names the part of the same view that contains it; by default the view itself does.
template <class T> class Part : public PartField {
public:
    Part(View* view, const char* name, Need need = Required, const char* inside = "")
        : PartField(view, name, NodeKind::Of<T>(), need, inside) {}

    explicit operator bool() const { return static_cast<bool>(_node); }
    T* operator->() const { return &**this; }
    T& operator*() const { return static_cast<T&>(Get()); }
    T* Find() const { return static_cast<T*>(_node.Get()); } // null if the part is absent
};

class PartListField : public Field {
protected:
    PartListField(View* view, const char* name, NodeKind kind, int length, const char* inside)
        : Field(view, name), _kind(kind), _length(length), _inside(inside) {}
    void Build(const LayoutScope& scope) override;
    bool MakesNode() const override { return true; }
    Node* OwnNode() const override { return _group.Get(); }
    std::optional<NodeKind> Kind() const override { return _kind; }
    virtual void Add(Node& node) = 0;

private:
    const NodeKind _kind;
    const int _length;
    const char* const _inside;
    Handle<Node> _group;
};

// Several parts of one class. Their nodes are named "0", "1" and so on, below a node with the name of the list. The
// layout can change their number.
template <class T> class PartList : public PartListField {
public:
    PartList(View* view, const char* name, int length, const char* inside = "")
        : PartListField(view, name, NodeKind::Of<T>(), length, inside) {}

    T* const* begin() const { return _nodes.data(); }
    T* const* end() const { return _nodes.data() + _nodes.size(); }
    int Count() const { return static_cast<int>(_nodes.size()); }
    T& operator[](int index) const { return *_nodes.at(index); }

private:
    void Add(Node& node) override { _nodes.push_back(static_cast<T*>(&node)); }

    std::vector<T*> _nodes;
};

class LinksField : public Field {
protected:
    using Field::Field;
    void Build(const LayoutScope&) override {}
    void Link(const LayoutScope& scope) override;
    virtual bool Add(Node& node) = 0;
};

// Refers to existing nodes anywhere below the view. The layout lists their paths; by default, the list is empty.
template <class T = Node> class Links : public LinksField {
public:
    Links(View* view, const char* name) : LinksField(view, name) {}

    std::vector<Handle<T>> Handles() const { // for flows, because the nodes may be destroyed during a wait
        std::vector<Handle<T>> handles;
        for (T* const node : _nodes) handles.emplace_back(*node);
        return handles;
    }
    T* const* begin() const { return _nodes.data(); }
    T* const* end() const { return _nodes.data() + _nodes.size(); }
    int Count() const { return static_cast<int>(_nodes.size()); }
    T& operator[](int index) const { return *_nodes.at(index); }

private:
    bool Add(Node& node) override {
        T* const found = node.Find<T>();
        if (found) _nodes.push_back(found);
        return found;
    }

    std::vector<T*> _nodes;
};

class TemplateField : public Field {
protected:
    TemplateField(View* view, const char* name, NodeKind kind) : Field(view, name), _kind(kind) {}
    void Build(const LayoutScope& scope) override { _scope = scope.Below(_name); }
    std::optional<NodeKind> Kind() const override { return _kind; }

    const NodeKind _kind;
    LayoutScope _scope;
};

// A view that the code can copy, such as the cell of a list. The field itself makes no node.
template <class T> class Template : public TemplateField {
public:
    Template(View* view, const char* name) : TemplateField(view, name, NodeKind::Of<T>()) {}
    T& Instantiate(Node& parent) const {
        return static_cast<T&>(vettle::Build(_kind, parent, std::string(_name) + "(Clone)", &_scope));
    }
};

// A value that a layout can set: a number, enum, text, colour or asset key. The layout of the outermost view takes
// precedence: "WorkshopHUD/currencyComponent/currencyContaines/1/type", then "UICurrencyContainer/type", then
// `defaultValue`.
template <class T> class Setting : public Field {
public:
    Setting(View* view, const char* name, T defaultValue = {}) : Field(view, name), _value(std::move(defaultValue)) {}
    operator const T&() const { return _value; }
    const T& Get() const { return _value; }
    const T* operator->() const { return &_value; }

private:
    void Build(const LayoutScope& scope) override {
        scope.Take(_name, [this](const LayoutValue& value) { _value = value.As<T>(); });
    }

    T _value;
};

} // namespace vettle
