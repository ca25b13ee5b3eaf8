// One node, or an attachment of one, seen from outside its tree: null as soon as it no longer exists.
#pragma once

#include "Platform/Engine/Scene/Node.h"

namespace vettle {

template <class T> class Handle {
public:
    Handle() = default;
    Handle(T& object) : _life(object.GetLife()), _object(&object) {}

    T* Get() const { return _life && _life->Exists() ? _object : nullptr; }
    explicit operator bool() const { return Get() != nullptr; }
    T* operator->() const { return Get(); }
    T* GetInMemory() const { return _life && _life->node ? _object : nullptr; } // also until it is removed
    T& operator*() const { return *Get(); }
    friend bool operator==(const Handle& a, const Handle& b) { return a.Get() == b.Get(); }

private:
    std::shared_ptr<const Life> _life;
    T* _object = nullptr;
};

} // namespace vettle
