// Families: the classes that a base admits. Each feature lists its own, and a base finds those it admits at run time.
#pragma once

#include "Platform/Records/TypeOf.h"

namespace vettle {

struct CodedClass {
    const ValueType* type; // as a record of its own class
    Poly<Polymorphic> (*make)();
    const void* (*find)(const Polymorphic& record); // where its members begin; null if the record is of another class

    const RecordTable& table() const { return type->table(); }
};

// Compiles the whole table of the class: list classes in source files, not in headers.
template <class Class> constexpr CodedClass Coded() {
    return {kTypeOf<Owned<Class>>, [] { return Poly<Polymorphic>(Class()); },
            [](const Polymorphic& record) -> const void* { return dynamic_cast<const Class*>(&record); }};
}

using ClassesOfFeature = std::span<const CodedClass>;
// The program joins the lists. Nothing registers itself: a linker would drop it.
std::span<const ClassesOfFeature> AllCodedClasses();

// A base and all that it admits. A fresh record of each class tells whether it derives from the base.
struct Family {
    using Admits = bool (*)(const Polymorphic& record);
    Family(std::string name, bool countsDepth, std::span<const ClassesOfFeature> classes, Admits admits);
    Family(std::string name, std::span<const ClassesOfFeature> classes, const std::set<std::string>& admitted);

    std::string name;
    bool countsDepth = false; // may contain its own kind
    std::map<int, const CodedClass*> byCode;
    std::unordered_map<std::type_index, const CodedClass*> byType;

    const CodedClass* ClassOf(const Polymorphic& record) const; // a derived class counts as the coded one

private:
    void Add(const CodedClass& coded);
};

template <class Base> const Family& FamilyOf() {
    static const Family family = [] {
        const auto admits = [](const Polymorphic& record) { return dynamic_cast<const Base*>(&record) != nullptr; };
        if constexpr (requires(Record<Base>& record) { Base::Describe(record); })
            return Family(TableOf<Base>().name, TableOf<Base>().countsDepth, AllCodedClasses(), admits);
        else
            return Family(TypeName<Base>(), false, AllCodedClasses(), admits);
    }();
    return family;
}

} // namespace vettle
