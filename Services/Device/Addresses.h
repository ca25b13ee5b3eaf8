#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Text.h"

namespace vettle {

// Where the game sends the player outside of it: `Content/Addresses.json`.
struct Addresses {
    Text store;
    Text support; // an e-mail address
    Text termsOfUse;
    Text privacyPolicy;
    Text community;

    static Addresses Read();
    static void Describe(Record<Addresses>& record);
};

} // namespace vettle
