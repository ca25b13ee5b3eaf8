#pragma once

#include "Platform/Values/Owned.h"
#include "Platform/Values/Text.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

struct MetaResourceBase;

struct CurrencyUpdatedMessage {
    CurrenciesType type{};
    int amount = 0; // the change, not the balance
};

// The player's keys or tickets of a live event have changed.
struct MetaResourceAmountUpdatedMessage {
    Poly<MetaResourceBase> resource;
    Text currencyName;
    int balance = 0;
    int amount = 0; // the change
};

struct ResourceConvertedMessage {
    Poly<MetaResourceBase> received;
    int amount = 0;
};

} // namespace vettle
