// Compares all declared records, codes and enums with the tables of the saved format.
#include "Platform/Model/Action.h"
#include "Platform/Records/Bytes.h"
#include "Platform/Records/IndexedTypes.h"
#include "Platform/Records/Json.h"
#include "SharedCode/SavedTypes.h"
#include "Tests/Support/Hex.h"
#include "Tests/Support/Table.h"

#include <gtest/gtest.h>

namespace vettle {

// Returns the type of a member as `members.tsv` names it. A list is saved like an array.
std::string GetFormat(const ValueType& type) {
    static const std::map<const ValueType*, const char*> scalars{{kTypeOf<int>, "int32"},
                                                                 {kTypeOf<std::int64_t>, "int64"},
                                                                 {kTypeOf<std::uint64_t>, "uint64"},
                                                                 {kTypeOf<bool>, "bool"},
                                                                 {kTypeOf<float>, "float"},
                                                                 {kTypeOf<Fix32>, "fix32"},
                                                                 {kTypeOf<Fix64>, "fix64"},
                                                                 {kTypeOf<ModelGuid>, "guid"},
                                                                 {kTypeOf<Text>, "string"},
                                                                 {kTypeOf<EpochTime>, "time"},
                                                                 {kTypeOf<ModelDuration>, "duration"},
                                                                 {kTypeOf<ByteArray>, "bytes"}};
    if (const auto scalar = scalars.find(&type); scalar != scalars.end()) return scalar->second;
    const auto of = [&](const char* name) {
        return std::string(name) + "<" + GetFormat(*type.first) + (type.second ? "," + GetFormat(*type.second) : "") +
               ">";
    };
    switch (type.shape) {
    case Shape::Scalar: return (!type.names ? "id:" : type.names().isClosed ? "dynenum:" : "enum:") + NameOf(type);
    case Shape::Record: return "struct:" + NameOf(type);
    case Shape::Owned: return "class:" + NameOf(type);
    case Shape::Content: return "whole:" + type.table().name;
    case Shape::Poly: return "poly:" + NameOf(type);
    case Shape::Optional: return of("optional");
    case Shape::List: return of(type.generic == std::string_view("Queue") ? "queue" : "list");
    case Shape::Set: return of("set");
    case Shape::Map: return of("map");
    case Shape::ConfigPtr: return "configptr:" + type.table().name;
    case Shape::ConfigRef: return "configref:" + type.table().name;
    }
    return {};
}

std::string Replaced(std::string text, std::string_view from, std::string_view to) {
    for (std::size_t at = 0; (at = text.find(from, at)) != text.npos; at += to.size())
        text.replace(at, from.size(), to);
    return text;
}

bool IsZeroOrNull(const ValueType& type, const void* value) {
    switch (type.shape) {
    case Shape::Record:
        return std::ranges::all_of(type.table().members, [&](const MemberInfo& member) {
            return IsZeroOrNull(*member.type, static_cast<const char*>(value) + member.offset);
        });
    case Shape::Scalar: {
        if (type.names && type.names().isClosed) return TextOf(type, value) == "None";
        const std::string bytes = WriteValue(type, value, {}).substr(1);
        return bytes == "\1" ? type.wireType == WireType::String : bytes.find_first_not_of('\0') == bytes.npos;
    }
    case Shape::ConfigPtr: return static_cast<const ConfigPtrBase*>(value)->IsNull();
    case Shape::ConfigRef: return static_cast<const ConfigRefBase*>(value)->IsNull();
    case Shape::Owned:
    case Shape::Content:
    case Shape::Poly: return static_cast<const RecordHolder*>(value)->IsNull();
    default: return type.parts(value).count < 0;
    }
}

// Checks the value of a member that the saved data lacks against the column `absent`.
bool IsAbsentValue(const std::string& expected, const ValueType& type, const void* value) {
    if (expected.empty()) return IsZeroOrNull(type, value);
    if (expected == "now" || expected == "fresh" || expected == "new") return !IsZeroOrNull(type, value);
    const std::string shown = Replaced(Replaced(WriteJson(type, value), "\n", ""), " ", "");
    if (expected == "[]") return shown == "[]" || shown == "{}";
    if (expected.starts_with("new:")) return shown.find("\"" + expected.substr(4) + "\"") != shown.npos;
    if (expected.ends_with("ms")) return shown == "{\"Milliseconds\":" + expected.substr(0, expected.size() - 2) + "}";
    return shown == expected;
}

void Compare(const RecordTable& record, const MemberInfo& member, const TableRow& row) {
    const auto number = [&](const char* column, int blank) {
        return row[column].empty() ? blank : std::stoi(row[column]);
    };
    const std::string form =
        Replaced(Replaced(row["value_type"], "array<", "list<"), "dynenum:ClientSlot", "dynenum:ClientSlotGame");
    EXPECT_EQ(member.name, row["name"]);
    EXPECT_EQ(CanonicalName(GetFormat(*member.type)), CanonicalName(form));
    EXPECT_EQ(member.flags, number("flags", 0));
    EXPECT_EQ(member.removedInVersion, number("version_max", 0));
    if (member.type->shape != Shape::Content) EXPECT_EQ(member.limit, number("limit", MemberInfo::kDefaultLimit));
    EXPECT_EQ(member.isNullOnFailure, !row["on_failure"].empty());
    MemberInfo declared = member;
    declared.declaredBy = row["declared_by"].empty() ? record.name : row["declared_by"];
    EXPECT_EQ(member.FullName(), declared.FullName());

    if (!record.make || record.name.starts_with("ConfigLibraryPatch")) return; // its groups are never null
    const AnyValue fresh = record.make();
    const void* const value = static_cast<const char*>(fresh.get()) + member.offset;
    EXPECT_TRUE(IsAbsentValue(row["absent"], *member.type, value))
        << "absent is '" << row["absent"] << "', but a new record has " << WriteJson(*member.type, value);
}

// Returns the row of a member in `members.tsv`. Few members need the columns after `declared_by`.
std::string RowFor(const RecordTable& record, const MemberInfo& member) {
    return Format("{0}\t{1}\t{2}\t{3}\t{4}\t{5}\t{6}\t\t\t\t\t", record.name, member.tag, member.name,
                  GetFormat(*member.type), static_cast<int>(member.type->Wire()), member.flags,
                  member.declaredBy == record.name ? "" : member.declaredBy);
}

TEST(SavedFormat, HasTheListedMembers) {
    std::map<std::string, std::map<int, TableRow>> expected; // by record and tag
    for (const TableRow& row : ReadTable("members.tsv"))
        if (!expected[CanonicalName(row["type"])].emplace(std::stoi(row["tag"]), row).second)
            ADD_FAILURE() << "Tests/Data/members.tsv has two rows for " << row["type"] << ", " << row["tag"];
    for (const auto& [name, record] : SavedTypes().Records()) {
        const std::map<int, TableRow>& rows = expected[name];
        for (const MemberInfo& member : record->members)
            if (!rows.contains(member.tag))
                ADD_FAILURE() << "Add this row to Tests/Data/members.tsv. The record must never have used its tag:\n"
                              << RowFor(*record, member);
        for (const auto& [tag, row] : rows) {
            SCOPED_TRACE(name + ", " + row["tag"] + " " + row["name"]);
            const MemberInfo* const member = record->Find(tag);
            if (member)
                Compare(*record, *member, row);
            else
                ADD_FAILURE() << "it is missing";
        }
    }
}

TEST(SavedFormat, HasTheListedWireTypesAndCodes) {
    std::map<std::string, std::set<int>> admitted; // codes by base class
    std::set<std::string> names;
    for (const ListedType& listed : ListOfSavedTypes()) {
        for (const std::string& base : listed.bases) admitted[CanonicalName(base)].insert(listed.code);
        names.insert(listed.name);
        const ValueType* const type = SavedTypes().Find(listed.name);
        if (!type) continue;
        SCOPED_TRACE(listed.name);
        if (type->shape != Shape::ConfigPtr) EXPECT_EQ(static_cast<int>(type->Wire()), listed.wire);
        if (type->shape == Shape::Owned) EXPECT_EQ(type->table().code, listed.code);
        for (const std::string& base : listed.bases) {
            const ValueType* const admitting = SavedTypes().Find(base);
            if (admitting && admitting->shape == Shape::Poly)
                EXPECT_TRUE(admitting->GetFamily().byCode.contains(listed.code)) << base << " does not admit it";
        }
    }
    for (const auto& [name, type] : SavedTypes().Types()) {
        if (type->shape != Shape::Poly || !admitted.contains(name)) continue;
        for (const auto& [code, coded] : type->GetFamily().byCode)
            // A class of the platform.
            EXPECT_TRUE(admitted[name].contains(code) || !names.contains(coded->table().name))
                << name << " admits " << coded->table().name;
    }
}

// Saved games name a record's class by this code. SavedTypes.tsv lists the other classes.
TEST(SavedFormat, LaterClassesKeepTheirCodes) {
    std::map<std::string, int> codes{{"AddDivisionHistoryEntryAction", 7105},
                                     {"AddEventAction", 7102},
                                     {"ApplyPurchaseAction", 7101},
                                     {"BackendOfferGroupModel", 100},
                                     {"ConcludeDivisionAction", 7201},
                                     {"DeliverMailAction", 7100},
                                     {"EditEventAction", 7103},
                                     {"OfferPerGroupStateBase", 100},
                                     {"OfferPerPlayerStateBase", 100},
                                     {"OfferPurchaseContent", 100},
                                     {"PlayerPropertyRange", 1},
                                     {"RecurringCalendarSchedule", 1},
                                     {"RemoveEventAction", 7104},
                                     {"SimplePlayerMail", 1},
                                     {"SocialAuthEntry", 1},
                                     {"UpdateAvatarDivisionAction", 7200}};
    for (const ListedType& listed : ListOfSavedTypes()) codes[listed.name] = listed.code;
    for (const ClassesOfFeature& classes : AllCodedClasses())
        for (const CodedClass& coded : classes)
            if (!coded.make().As<ClientActionRoot>()) // these are never saved
                EXPECT_EQ(codes[coded.table().name], coded.table().code)
                    << coded.table().name << " has another code than in this test. Add it there if it is new.";
}

TEST(SavedFormat, CorrectsInvalidInput) {
    struct Case {
        const char* type;
        const char* read;
        const char* written;
    };
    const IndexedTypes types(SavedTypes(), ListOfSavedTypes());
    for (const Case& c :
         {Case{"ArtifactBoxReward", "0F 02 0E 02 00 0E 04 00 11",
               "0F 02 0E 02 02 11 0E 04 02 11 02 06 00 02 08 00 02 0A 00 11"},
          Case{"ConsumeLevelRewardsCheatsAction", "0F 02 02 02 06 12 04 01 11", "0F 02 02 02 06 12 04 00 0E 11"},
          Case{"QuestsFeatureUnlockReward", "0F 02 02 02 01 11", "0F 02 02 02 00 11"}}) {
        const std::string bytes = Bytes(c.read);
        Reader reader(bytes, {});
        const AnyValue value = types.DeserializeObject(reader, types.IndexOf(c.type));
        Writer writer{Pass()};
        types.SerializeObject(writer, types.IndexOf(c.type), value.get());
        EXPECT_EQ(Hex(writer.Take()), c.written) << c.type;
    }
}

TEST(SavedFormat, ContainsAllListedTypes) {
    // Only the platform's own tools write these types. No record, action or message of the game contains them.
    static const std::set<std::string> others{
        "AnalyticsLabel",
        "BackendDefaultConfigBuildParameters",
        "BackendDefaultLocalizationsBuildParameters",
        "BackendGoogleSheetBuildSourceMetadata",
        "BackendSingleStaticDataBuildSource",
        "BackendStaticDataDictionaryBuildSource",
        "ConfigSpecializationKey",
        "ConfigSpecializationPatches",
        "ExperimentVariantId[]",
        "NoopAction",
        "OrderedMap<ExperimentVariantId,byte[]>",
        "OrderedMap<PlayerExperimentId,OrderedMap<ExperimentVariantId,byte[]>>",
        "OrderedMap<string,byte[]>",
    };
    std::set<std::string> listed;
    for (const ListedType& type : ListOfSavedTypes()) listed.insert(type.name);
    for (const TableRow& row : ReadTable("members.tsv")) listed.insert(row["type"]); // also the platform's records
    for (const std::string& name : listed)
        EXPECT_TRUE(SavedTypes().Find(name) || others.contains(name))
            << name << " is not declared, or nothing leads there";
}

TEST(SavedFormat, HasTheListedEnumValues) {
    std::map<std::string, std::map<std::string, int>> expected;
    for (const TableRow& row : ReadTable("enums.tsv")) expected[row["enum"]][row["name"]] = std::stoi(row["value"]);
    for (const auto& [name, type] : SavedTypes().Types()) {
        if (!type->names) continue;
        std::map<std::string, int> declared;
        for (const EnumNames::Entry& entry : type->names().entries)
            if (!type->names().isClosed || entry.value != -1)
                declared[std::string(entry.name)] = entry.value; // -1 stands for null
        EXPECT_EQ(declared, expected[name])
            << name << " has other values than in Tests/Data/enums.tsv. A new one has a row there, too.";
    }
}

// A record that can contain itself must count its depth. Otherwise harmful data could nest it until the stack
// overflows.
class NestingCheck {
public:
    void Enter(const RecordTable& record) {
        if (!_open.insert(&record).second)
            ADD_FAILURE() << record.name << " may contain itself without counting";
        else if (_done.insert(&record).second)
            for (const MemberInfo& member : record.members) Enter(*member.type);
        _open.erase(&record);
    }

private:
    void Enter(const ValueType& type) {
        if (type.first) Enter(*type.first);
        if (type.second) Enter(*type.second);
        const bool isWhole = type.shape == Shape::Record || type.shape == Shape::Owned || type.shape == Shape::Content;
        if (isWhole && !type.table().countsDepth) Enter(type.table());
        if (type.shape == Shape::Poly && !type.GetFamily().countsDepth)
            for (const auto& [code, coded] : type.GetFamily().byCode) Enter(coded->table());
    }

    std::set<const RecordTable*> _open, _done;
};

TEST(SavedFormat, RecursiveRecordsCountTheirDepth) {
    NestingCheck nesting;
    for (const auto& [name, record] : SavedTypes().Records()) nesting.Enter(*record);
}

} // namespace vettle
