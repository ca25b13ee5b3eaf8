// A header that declares a record includes only this file. The description is in the source file, which includes
// `Record.h`:
//     static void Describe(Record<ModuleSaveData>& record);
#pragma once

namespace vettle {

template <class T> class Record;

// The purpose of the bytes. A member is left out if one of its flags shares a bit with the purpose.
enum class Purpose { All = 0, Network = 1, Checksum = 2, Persisted = 4, EventLog = 16 };

enum MemberFlags {
    NoFlags = 0,
    Hidden = 1,     // not sent over the network
    NoChecksum = 2, // may differ between client and server
    ServerOnly = Hidden | NoChecksum,
    Transient = 4, // not saved
    ExcludeFromEventLog = 16
};
constexpr MemberFlags operator|(MemberFlags a, MemberFlags b) {
    return static_cast<MemberFlags>(static_cast<int>(a) | static_cast<int>(b));
}

} // namespace vettle
