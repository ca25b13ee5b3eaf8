// A safe reference to a node or an attachment. It becomes null as soon as the object no longer exists.
#pragma once

#include "Platform/Engine/Scene/Node.h"

namespace vettle {

template <class T> class Handle {
public:
    Handle() = default;
    Handle(T& object) : _life(object.GetLife()), _object(&object) {}
    Handle(T* object) { // may be null
        if (object) *this = *object;
    }

    T* Get() const { return _life && _life->Exists() ? _object : nullptr; }
    explicit operator bool() const { return Get() != nullptr; }
    T* operator->() const { return Get(); }
    // Also valid after `Destroy`, until the object is removed from memory.
    T* GetInMemory() const { return _life && _life->node ? _object : nullptr; }
    T& operator*() const { return *Get(); }
    friend bool operator==(const Handle& a, const Handle& b) { return a.Get() == b.Get(); }

private:
    std::shared_ptr<const Life> _life;
    T* _object = nullptr;
};

} // namespace vettle
