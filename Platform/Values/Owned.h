// Records that may be null. A copy of an `Owned` or a `Poly` has its own copy of the record. A `Ref` shares the record,
// so records count their references.
#pragma once

#include "Platform/Values/Tags.h"

namespace vettle {

// The root of every class that `Poly` can hold.
class Polymorphic {
public:
    virtual ~Polymorphic() = default;

protected:
    Polymorphic() = default;
    Polymorphic(const Polymorphic&) = default;
    Polymorphic(Polymorphic&&) = default;
    Polymorphic& operator=(const Polymorphic&) = default;
    Polymorphic& operator=(Polymorphic&&) = default;
};

// A record in memory with its type and its reference count. There are hundreds of record types, so this has little code
// for each.
struct HeldRecord {
    struct Type {
        HeldRecord* (*copy)(const HeldRecord&);
        void (*destroy)(HeldRecord*);
    };
    const Type* type;
    void* record;
    std::atomic<int> referenceCount = 1;
};

template <class Root, class Class> struct HeldAs : HeldRecord {
    template <class... Arguments> explicit HeldAs(Arguments&&... arguments)
        : HeldRecord{&kType, nullptr}, value(std::forward<Arguments>(arguments)...) {
        record = static_cast<Root*>(&value);
    }
    static HeldRecord* Copy(const HeldRecord& held) { return new HeldAs(static_cast<const HeldAs&>(held).value); }
    static void Destroy(HeldRecord* held) { delete static_cast<HeldAs*>(held); }
    static constexpr Type kType{Copy, Destroy};

    Class value;
};

class HeldPointer { // a counted reference
public:
    HeldPointer() = default;
    explicit HeldPointer(HeldRecord* held) : _held(held) {}
    HeldPointer(const HeldPointer& other) : _held(other._held) {
        if (_held) ++_held->referenceCount;
    }
    HeldPointer(HeldPointer&& other) noexcept : _held(std::exchange(other._held, nullptr)) {}
    HeldPointer& operator=(HeldPointer other) noexcept {
        std::swap(_held, other._held);
        return *this;
    }
    ~HeldPointer() {
        if (_held) Release();
    }

    HeldRecord* Get() const { return _held; }
    bool operator==(const HeldPointer&) const = default;

private:
    void Release();

    HeldRecord* _held = nullptr;
};

// The part of `Owned` and `Poly` that does not depend on their type.
class RecordHolder {
public:
    RecordHolder() = default;
    RecordHolder(const RecordHolder& other);
    RecordHolder(RecordHolder&&) = default;
    RecordHolder& operator=(const RecordHolder& other) { return *this = RecordHolder(other); }
    RecordHolder& operator=(RecordHolder&&) = default;

    bool IsNull() const { return !_held.Get(); }
    explicit operator bool() const { return !IsNull(); }

protected:
    template <class> friend class Ref;
    friend struct HolderAccess; // reads and writes the held record without knowing its type

    // The record's address is stored as a pointer to `Root`.
    template <class Root, class Class, class... Arguments> Class& Hold(Arguments&&... arguments) {
        auto* const held = new HeldAs<Root, Class>(std::forward<Arguments>(arguments)...);
        _held = HeldPointer(held);
        return held->value;
    }
    void* Record() const {
        if (IsNull()) ThrowNull();
        return _held.Get()->record;
    }

private:
    [[noreturn]] static void ThrowNull();

    HeldPointer _held;
};

// Holds a record of exactly the type `T`. A derived record is refused, because only the members of `T` would be
// written.
template <class T> class Owned : public RecordHolder {
public:
    Owned() = default;
    Owned(std::nullptr_t) {}
    Owned(NewTag) { Renew(); }
    template <std::same_as<T> Class> Owned(Class record) { this->template Hold<T, T>(std::move(record)); }

    T& Renew() { return this->template Hold<T, T>(); } // replaces the held record with a new one

    T& operator*() { return *static_cast<T*>(Record()); }
    T* operator->() { return &**this; }
    const T& operator*() const { return *static_cast<const T*>(Record()); }
    const T* operator->() const { return &**this; }

    bool operator==(const Owned& other) const {
        return IsNull() || other.IsNull() ? IsNull() == other.IsNull() : **this == *other;
    }
    std::size_t Hash() const
        requires requires(const T& record) { record.Hash(); }
    {
        return IsNull() ? 0 : (*this)->Hash();
    }
};

// Holds a record of any class that derives from `Base`.
template <class Base> class Poly : public RecordHolder {
public:
    Poly() = default;
    Poly(std::nullptr_t) {}
    template <std::derived_from<Base> Class> Poly(Class record) { Hold<Polymorphic, Class>(std::move(record)); }
    // Holds the same record as another base of its class. Throws `std::bad_cast` if the class does not have that base.
    template <class Other> explicit Poly(Poly<Other> other) : RecordHolder(std::move(other)) {
        if (!IsNull() && !As<Base>()) throw std::bad_cast();
    }

    Base& operator*() { return static_cast<Base&>(*static_cast<Polymorphic*>(Record())); }
    Base* operator->() { return &**this; }
    const Base& operator*() const { return static_cast<const Base&>(*static_cast<const Polymorphic*>(Record())); }
    const Base* operator->() const { return &**this; }

    // Null if the record is null or of another class.
    template <class Class> Class* As() {
        return IsNull() ? nullptr : dynamic_cast<Class*>(static_cast<Polymorphic*>(Record()));
    }
    template <class Class> const Class* As() const { return const_cast<Poly*>(this)->template As<Class>(); }
};

// Shares a record, which stays readable after the model has dropped it.
template <class T> class Ref;
template <class T> class Ref<const T> {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(const Owned<T>& owned) { Share(owned); }
    template <std::derived_from<T> Class> Ref(const Poly<Class>& owned) { Share(owned); }

    const T* Get() const { return _record; }
    const T& operator*() const {
        if (!_record) RecordHolder::ThrowNull();
        return *_record;
    }
    const T* operator->() const { return &**this; }
    bool IsNull() const { return !_record; }
    explicit operator bool() const { return !IsNull(); }
    bool operator==(const Ref&) const = default; // true for the same record only, not for an equal one

private:
    template <class Holder> void Share(const Holder& holder) {
        _held = holder._held;
        if (!holder.IsNull()) _record = &*holder;
    }

    HeldPointer _held;
    const T* _record = nullptr;
};

} // namespace vettle
