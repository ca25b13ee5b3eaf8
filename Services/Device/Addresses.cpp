#include "Services/Device/Addresses.h"

#include "Platform/Engine/Render/GameFiles.h"
#include "Platform/Records/Json.h"
#include "Platform/Records/Record.h"

namespace vettle {

void Addresses::Describe(Record<Addresses>& record) {
    record.Member(1, "store", &Addresses::store);
    record.Member(2, "support", &Addresses::support);
    record.Member(3, "termsOfUse", &Addresses::termsOfUse);
    record.Member(4, "privacyPolicy", &Addresses::privacyPolicy);
}

Addresses Addresses::Read() { return FromJson<Addresses>(ReadGameFile("Content/Addresses.json")); }

} // namespace vettle
