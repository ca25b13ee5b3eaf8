// An event calls its listeners in the order in which they subscribed.
#pragma once

namespace vettle {

std::string ListenerName(std::string_view prettyFunction);

// For example "CurrencyBar.OnCurrencyUpdated". A lambda is named after its position in the source.
template <auto Member> std::string NameOf() { return ListenerName(__PRETTY_FUNCTION__); }
template <class Function> std::string NameOfFunction() { return ListenerName(__PRETTY_FUNCTION__); }

// Identifies a listener. `name` also distinguishes the member functions of one object.
struct Listener {
    const void* object = nullptr; // null for a lambda
    std::string (*name)() = nullptr;

    bool operator==(const Listener&) const = default;
};
template <class Class, class Function> Class& ClassOf(Function Class::*);
template <auto Member, class Object> Listener ListenerOf(const Object& object) {
    const std::remove_reference_t<decltype(ClassOf(Member))>& listener = object;
    return {&listener, &NameOf<Member>};
}

// An event's entry for one listener.
struct ListenerCall {
    explicit ListenerCall(Listener listener) : listener(listener) {}
    virtual ~ListenerCall() = default;

    const Listener listener;
    bool isActive = true;
};

// Lets a subscription remove its listener. Outlives the event while the event is being raised.
class Listeners {
public:
    virtual ~Listeners() = default;
    virtual void Remove(ListenerCall& call) = 0;
};

class ListenerList : public Listeners {
public:
    using Call = ListenerCall;
    class Raising {
    public:
        explicit Raising(std::shared_ptr<ListenerList> list) : _list(std::move(list)) { ++_list->_raises; }
        ~Raising();
        Raising(const Raising&) = delete;

        std::size_t Count() const { return _list->_calls.size(); }
        const Call& operator[](std::size_t index) const { return *_list->_calls[index]; }

    private:
        const std::shared_ptr<ListenerList> _list;
    };

    bool IsEmpty() const;
    void Add(std::shared_ptr<Call> call) { _calls.push_back(std::move(call)); }
    void Remove(Call& call) override;
    void RemoveLast(const Listener& listener);
    void RemoveWhere(const std::function<bool(const Call&)>& isGone);

private:
    void CleanUp();

    std::vector<std::shared_ptr<Call>> _calls;
    int _raises = 0;
    bool _hasRemoved = false;
};

// Ends when it is destroyed.
class [[nodiscard]] Subscription {
public:
    Subscription() = default;
    Subscription(std::weak_ptr<Listeners> list, std::weak_ptr<ListenerCall> call)
        : _list(std::move(list)), _call(std::move(call)) {}
    Subscription(Subscription&&) noexcept = default;
    Subscription& operator=(Subscription&& other) noexcept;
    ~Subscription() { End(); }

    bool IsActive() const;
    void End();

private:
    std::weak_ptr<Listeners> _list;
    std::weak_ptr<ListenerCall> _call;
};

// A listener that is removed during a raise is no longer called. One that is added is first called by the next raise.
// An exception from a listener ends the raise and reaches the caller of `Raise`.
template <class... Args> class Event {
public:
    using Function = std::function<void(const Args&...)>;

    Event() = default;
    Event(const Event&) = delete;

    template <auto Member, class Object> Subscription Listen(Object& object) {
        return Keep(ListenerOf<Member>(object), Call<Member>(object));
    }
    Subscription Listen(auto function) {
        return Keep({nullptr, &NameOfFunction<decltype(function)>}, std::move(function));
    }

    // Adds a listener without a subscription. It must live as long as the event or remove itself.
    template <auto Member, class Object> void Add(Object& object) {
        Append(ListenerOf<Member>(object), Call<Member>(object));
    }
    void Add(auto function) { Append({nullptr, &NameOfFunction<decltype(function)>}, std::move(function)); }

    // Removes the last one if the function was added several times.
    template <auto Member, class Object> void Remove(const Object& object) {
        if (_listeners) _listeners->RemoveLast(ListenerOf<Member>(object));
    }
    template <auto Member, class Object> void RemoveAll(const Object& object) {
        const Listener gone = ListenerOf<Member>(object);
        if (_listeners) _listeners->RemoveWhere([&](const auto& call) { return call.listener == gone; });
    }
    void Clear() {
        if (_listeners) _listeners->RemoveWhere([](const auto&) { return true; });
    }
    bool HasListeners() const { return _listeners && !_listeners->IsEmpty(); }

    void Raise(Args... args) const { // by value: a listener may destroy the sender and its data
        if (!_listeners) return;
        const ListenerList::Raising calls(_listeners);
        for (std::size_t i = 0, count = calls.Count(); i < count; ++i)
            if (calls[i].isActive) static_cast<const TypedCall&>(calls[i]).function(args...);
    }

private:
    struct TypedCall : ListenerCall {
        TypedCall(Listener listener, Function function) : ListenerCall(listener), function(std::move(function)) {}
        const Function function;
    };

    template <auto Member, class Object> static Function Call(Object& object) {
        return [&object](const Args&... args) { (object.*Member)(args...); };
    }
    std::shared_ptr<TypedCall> Append(Listener listener, Function function) {
        if (!_listeners) _listeners = std::make_shared<ListenerList>();
        auto call = std::make_shared<TypedCall>(listener, std::move(function));
        _listeners->Add(call);
        return call;
    }
    Subscription Keep(Listener listener, Function function) {
        auto call = Append(listener, std::move(function));
        return {_listeners, std::move(call)};
    }

    std::shared_ptr<ListenerList> _listeners; // null until the first listener is added
};

} // namespace vettle
