// A family is the set of classes that derive from a base. Each feature lists its classes; the base finds its own among
// them at run time.
#pragma once

#include "Platform/Records/TypeOf.h"

namespace vettle {

struct CodedClass {
    const ValueType* type; // the type of `Owned<Class>`
    Poly<Polymorphic> (*make)();
    // The address of the record's members; null if the record is of another class.
    const void* (*find)(const Polymorphic& record);

    const RecordTable& table() const { return type->table(); }
};

// Compiles the whole table of the class, so use it in source files only.
template <class Class> constexpr CodedClass Coded() {
    return {kTypeOf<Owned<Class>>, [] { return Poly<Polymorphic>(Class()); },
            [](const Polymorphic& record) -> const void* { return dynamic_cast<const Class*>(&record); }};
}

using ClassesOfFeature = std::span<const CodedClass>;
// The lists of all features. They are joined explicitly: the linker would drop classes that register themselves.
std::span<const ClassesOfFeature> AllCodedClasses();

// A base and the classes that derive from it. To check a class, `admits` gets a new record of it.
struct Family {
    using Admits = bool (*)(const Polymorphic& record);
    Family(std::string name, bool countsDepth, std::span<const ClassesOfFeature> classes, Admits admits);
    Family(std::string name, std::span<const ClassesOfFeature> classes, const std::set<std::string>& admitted);

    std::string name;
    bool countsDepth = false; // records may contain others of the same family, so nesting is limited
    std::map<int, const CodedClass*> byCode;
    std::unordered_map<std::type_index, const CodedClass*> byType;

    // Null if there is none; a class that is not listed counts as its listed base.
    const CodedClass* ClassOf(const Polymorphic& record) const;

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
