#include "Platform/Records/Patches.h"
#include "Platform/Records/Bytes.h"

namespace vettle {

void FailMissingGroup(Reader& reader) { reader.Fail("a group of rows in a config patch is null"); }

// By way of its bytes, which every member has.
void CopyMember(const RecordTable& table, int tag, const void* from, void* to) {
    const MemberInfo* const member = table.Find(tag);
    if (!member) return; // it comes from a newer configuration
    const std::string bytes = WriteValue(*member->type, static_cast<const char*>(from) + member->offset, {});
    ReadValue(*member->type, bytes, static_cast<char*>(to) + member->offset, {});
}

} // namespace vettle
