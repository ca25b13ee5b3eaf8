#include "Services/Device/Addresses.h"

#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Records/Json.h"
#include "Platform/Records/Record.h"

namespace vettle {

void Addresses::Describe(Record<Addresses>& record) {
    record.Member(1, "store", &Addresses::store);
    record.Member(2, "support", &Addresses::support);
    record.Member(3, "termsOfUse", &Addresses::termsOfUse);
    record.Member(4, "privacyPolicy", &Addresses::privacyPolicy);
    record.Member(5, "community", &Addresses::community);
}

// An unreadable file only disables the links; the game still starts.
Addresses Addresses::Read() {
    try {
        return FromJson<Addresses>(ReadGameFile("Content/Addresses.json"));
    } catch (const std::exception& problem) {
        LogError(std::string("Content/Addresses.json: ") + problem.what());
        return {};
    }
}

} // namespace vettle
