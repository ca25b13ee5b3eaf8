// Views: a node that names the parts it works with, once. Its tree is built from them, the layout says where they
// stand.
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
    // For widgets; both call their base. The layout's word about the view itself: a label takes "text".
    virtual bool Set(const LayoutProperty& property);
    virtual void OnBuilt() {} // parts and layout are there, nobody has been told yet

    bool _placesParts = false; // itself: without a layout they are not put in order
    bool _fillsScreen = false; // without a layout they stand in a panel in its middle

private:
    friend class Field;
    friend class Builder;
    friend class LayoutCheck;

    std::vector<Field*> _fields;  // in the order of declaration, so those of a base come first
    Node* _partsPlace = this;     // where those stand that nobody has placed
    View* _panel = this;          // and those that have
    std::string _frame = "none";  // around them
    float _head = 0;              // of the frame, for a title
    std::optional<bool> _isCream; // if its layout says so
};

// What to write on a part that nobody has named: "claimRewardButton" is called "Claim Reward".
std::string Caption(std::string_view name, std::string_view ending);

// What is needed to make a node of some class without knowing the class.
struct NodeKind {
    std::string_view name;
    std::unique_ptr<Node> (*make)();
    FrameCalls calls;

    template <std::derived_from<Node> T> static NodeKind Of() {
        (void)&Listed<T>::kind;
        return {ClassName(__PRETTY_FUNCTION__), []() -> std::unique_ptr<Node> { return std::make_unique<T>(); },
                FrameCalls::Of<T>()};
    }

    // All that the program can make, in no order.
    static std::vector<NodeKind> All();

private:
    static std::string_view ClassName(std::string_view prettyFunction);
    // The linker puts them together in one table.
    template <class T> struct Listed {
        [[gnu::section("node_kinds"), gnu::used]] static inline NodeKind (*const kind)() = &NodeKind::Of<T>;
    };
};

// Builds a node with all its parts, places it as the layouts say and runs its created and enabled hooks.
Node& Build(const NodeKind& kind, Node& parent, std::string name, const LayoutScope* scope = nullptr);
template <std::derived_from<Node> T = Node> T& Build(Node& parent, std::string name) {
    return static_cast<T&>(Build(NodeKind::Of<T>(), parent, std::move(name)));
}

enum Need { Required, Optional, Absent }; // Optional: there, unless the layout leaves it out. Absent: the other way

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
    virtual void Link(const LayoutScope&) {} // once all parts are there
    virtual bool MakesNode() const { return false; }
    virtual Node* OwnNode() const { return nullptr; }
    virtual std::optional<NodeKind> Kind() const { return std::nullopt; }   // of its node, or of each in its list
    Node& FindPlace(std::string_view inside, const LayoutScope& own) const; // the node that shall hold it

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

// A child of its own. `inside` names the part of the same view that holds it, the view itself by default.
template <class T> class Part : public PartField {
public:
    Part(View* view, const char* name, Need need = Required, const char* inside = "")
        : PartField(view, name, NodeKind::Of<T>(), need, inside) {}

    explicit operator bool() const { return static_cast<bool>(_node); }
    T* operator->() const { return &**this; }
    T& operator*() const { return static_cast<T&>(Get()); }
    T* Find() const { return static_cast<T*>(_node.Get()); } // null when it is not there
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

// Several of one kind, named "0", "1" and so on in a node of the list's name. The layout may change their number.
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

// Parts that stand elsewhere in the view. Makes no node; the layout lists their paths, none by default.
template <class T = Node> class Links : public LinksField {
public:
    Links(View* view, const char* name) : LinksField(view, name) {}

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

// A view to make copies of, a list's cell for example. Makes no node by itself.
template <class T> class Template : public TemplateField {
public:
    Template(View* view, const char* name) : TemplateField(view, name, NodeKind::Of<T>()) {}
    T& Instantiate(Node& parent) const {
        return static_cast<T&>(vettle::Build(_kind, parent, std::string(_name) + "(Clone)", &_scope));
    }
};

// Numbers, enums, texts, colours and asset keys. The outermost layout that names this very instance wins:
// "WorkshopHUD/currencyComponent/currencyContaines/1/type", then "UICurrencyContainer/type", then `usual`.
template <class T> class Setting : public Field {
public:
    Setting(View* view, const char* name, T usual = {}) : Field(view, name), _value(std::move(usual)) {}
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
