#pragma once

#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Text.h"

namespace vettle {

// The addresses that the game opens outside itself, from `Content/Addresses.json`.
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
