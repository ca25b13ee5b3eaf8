#pragma once

#include "Platform/Records/Families.h"

namespace vettle {

// Wraps a class without virtual functions, so that `Poly` can hold it. In the list of saved types, such a class has a
// base that does not exist in C++.
template <class Class> struct Boxed : Polymorphic {
    Class record;
};

template <class Class> constexpr CodedClass CodedInBox() {
    return {kTypeOf<Owned<Class>>, [] { return Poly<Polymorphic>(Boxed<Class>()); },
            [](const Polymorphic& record) -> const void* {
                const auto* const box = dynamic_cast<const Boxed<Class>*>(&record);
                return box ? &box->record : nullptr;
            }};
}

} // namespace vettle
