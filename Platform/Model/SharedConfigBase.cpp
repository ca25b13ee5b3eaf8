#include "Platform/Model/SharedConfigBase.h"

#include "Platform/Model/ConfigValidationResult.h"
#include "Platform/Records/Record.h"
#include "Platform/Records/References.h"
#include "Platform/Values/SuggestNames.h"

namespace vettle {

void LanguageInfo::Describe(Record<LanguageInfo>& record) {
    record.Member(1, "LanguageId", &LanguageInfo::languageId);
    record.Member(2, "DisplayName", &LanguageInfo::displayName);
    record.Key(&LanguageInfo::languageId);
}

void SharedConfigBase::Link(ConfigValidationResult& problems) {
    _rows.clear();
    for (const ConfigEntry& entry : Entries()) {
        if (!entry.library) continue;
        const ConfigLibraryBase* library = entry.library(*this);
        _rows.emplace(entry.record().type, Rows{library, nullptr});
        if (entry.rowBase) _rows.emplace(*entry.rowBase, Rows{library, entry.toBase});
    }
    ResolveReferencesIn(*this, problems);
    DeriveOfferGroups();
}

static std::string_view ColumnOf(const FoundReference& searched, const RecordTable& row, void* members) {
    std::string_view column;
    for (const MemberInfo& member : row.members)
        WalkReferences(*member.type, static_cast<char*>(members) + member.offset, [&](const FoundReference& found) {
            if (&found.reference == &searched.reference) column = member.name;
        });
    return column;
}

void SharedConfigBase::ResolveReferencesIn(GameConfigBase& config, ConfigValidationResult& problems) const {
    for (const ConfigEntry& entry : config.Entries()) {
        const auto resolveIn = [&](void* record, const std::string& key) {
            WalkReferences(entry.record(), record, [&](const FoundReference& found) {
                if (FindRow(found.row.type, {found.reference.Key()}))
                    found.Resolve(*this);
                else
                    problems.Error(entry.name, key, DescribeMissing(found), ColumnOf(found, entry.record(), record));
            });
        };
        if (entry.object) resolveIn(entry.object(config), "");
        for (int i = 0; entry.library && i < entry.library(config)->Count(); ++i) {
            const void* row = entry.library(config)->RowAt(i);
            resolveIn(const_cast<void*>(row), KeyTextOf(entry.record(), row));
        }
    }
}

std::string SharedConfigBase::DescribeMissing(const FoundReference& found) const {
    const auto rows = _rows.find(found.row.type);
    if (rows == _rows.end()) return Format("there is no table of {0}", found.row.name);
    std::string_view table;
    std::vector<std::string> known;
    for (const ConfigEntry& entry : Entries())
        if (entry.LibraryOf(*this) == rows->second.library) table = entry.name;
    const ConfigLibraryBase& library = *rows->second.library;
    for (int i = 0; i < library.Count(); ++i) known.push_back(KeyTextOf(library.RowTable(), library.RowAt(i)));
    const Text key = found.reference.Key();
    return Format("there is no {0} in {1}", key, table) + SuggestNames(key.View(), known);
}

void SharedConfigBase::DeriveOfferGroups() {
    _groupsByPlacement = Empty;
    _groupsByOffer = Empty;
    const auto found = _rows.find(typeid(OfferGroupInfoBase));
    if (found == _rows.end()) return;
    const Rows& rows = found->second;
    for (int i = 0; i < rows.library->Count(); ++i) {
        const auto* group = static_cast<const OfferGroupInfoBase*>(rows.ToRequestedType(rows.library->RowAt(i)));
        _groupsByPlacement[group->placement].Add(group);
        for (const auto& offer : group->offers) _groupsByOffer[OfferId(offer.Key())].Add(group);
    }
    for (auto& [placement, groups] : _groupsByPlacement)
        std::ranges::stable_sort(groups, {}, [](const auto& group) { return group->priority; });
}

const void* SharedConfigBase::FindRow(std::type_index row, const ConfigKey& key) const {
    const auto found = _rows.find(row);
    return found == _rows.end() ? nullptr : found->second.ToRequestedType(found->second.library->FindRow(key));
}

const OfferGroupList& SharedConfigBase::OfferGroupsWith(const OfferId& offer) const {
    static const OfferGroupList none;
    const OfferGroupList* groups = _groupsByOffer.Find(offer);
    return groups ? *groups : none;
}

const OfferGroupInfoBase* SharedConfigBase::FindOfferGroup(const OfferGroupId& id) const {
    return static_cast<const OfferGroupInfoBase*>(FindRow(typeid(OfferGroupInfoBase), {id.View()}));
}

const OfferInfoBase* SharedConfigBase::FindOffer(const OfferId& id) const {
    return static_cast<const OfferInfoBase*>(FindRow(typeid(OfferInfoBase), {id.View()}));
}

} // namespace vettle
