#include "Platform/Records/Patches.h"
#include "Platform/Records/Bytes.h"

namespace vettle {

void FailMissingGroup(Reader& reader) { reader.Fail("a group of rows in a config patch is null"); }

// Copies through the bytes, since this works for a member of any type.
void CopyMember(const RecordTable& table, int tag, const void* from, void* to) {
    const MemberInfo* const member = table.Find(tag);
    if (!member) return; // the member comes from a newer configuration
    const std::string bytes = WriteValue(*member->type, static_cast<const char*>(from) + member->offset, {});
    ReadValue(*member->type, bytes, static_cast<char*>(to) + member->offset, {});
}

} // namespace vettle
