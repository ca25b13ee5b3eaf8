#include "Platform/Records/Families.h"

namespace vettle {

Family::Family(std::string name, bool countsDepth, std::span<const ClassesOfFeature> classes, Admits admits)
    : name(std::move(name)), countsDepth(countsDepth) {
    for (const ClassesOfFeature& feature : classes)
        for (const CodedClass& candidate : feature)
            if (admits(*candidate.make())) Add(candidate);
}

Family::Family(std::string name, std::span<const ClassesOfFeature> classes, const std::set<std::string>& admitted)
    : name(std::move(name)) {
    for (const ClassesOfFeature& feature : classes)
        for (const CodedClass& candidate : feature)
            if (admitted.contains(candidate.table().name)) Add(candidate);
}

void Family::Add(const CodedClass& coded) {
    const RecordTable& table = coded.table();
    if (table.code == 0) throw std::logic_error(table.name + " has no type code"); // code 0 means null
    const auto [known, isNew] = byCode.emplace(table.code, &coded);
    if (!isNew)
        throw std::logic_error(
            Format("{0} and {1} have the same type code {2}", known->second->table().name, table.name, table.code));
    byType.emplace(table.type, &coded);
}

const CodedClass* Family::ClassOf(const Polymorphic& record) const {
    if (const auto exact = byType.find(typeid(record)); exact != byType.end()) return exact->second;
    for (const auto& [code, candidate] : byCode)
        if (candidate->find(record)) return candidate;
    return nullptr;
}

} // namespace vettle
