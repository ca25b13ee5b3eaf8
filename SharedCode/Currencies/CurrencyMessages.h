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

// Of a resource that a live event keeps: its keys or tickets.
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
