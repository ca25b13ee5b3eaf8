// The device's store, where the player pays with money. A desktop has none: prices stand in Content/StorePrices.json,
// whoever shows the game asks in place of the payment sheet, and nothing is charged.
#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Core/Flows.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/Fix64.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Text.h"

namespace vettle {

class DeviceSystem;
class Files;

struct StoreProduct {
    std::string id;
    Fix64 amount;
    std::string currency; // "USD"
    Fix64 reportPrice;    // in the currency of the reports
};

VETTLE_ENUM(StoreAnswer, Paid = 0, Cancelled, Declined, WaitsForApproval, NoStore, UnknownProduct);

struct StorePurchase {
    Text transaction;
    Text product;
    Text order;          // what the game called it when it asked
    bool isPaid = false; // else somebody has to approve it first

    static void Describe(Record<StorePurchase>& record);
};

class Store : public Service {
public:
    Store(Files& files, const DeviceSystem& system);

    Task<std::vector<StoreProduct>> LoadProductsAsync(); // none when there is no store
    Task<StoreAnswer> BuyAsync(std::string product, std::string order);
    // The store hands these out again and again, until the game says that the player has got what he paid for.
    const List<StorePurchase>& Unfinished() const { return _unfinished; }
    void Finish(const Text& transaction);

    Event<> approved; // something that had waited is paid

    // The desktop's part
    std::function<Task<bool>(StoreProduct)> ask; // in place of the payment sheet; without it everything is paid
    std::optional<StoreAnswer> nextAnswer;       // without a question; a test and the command line set it
    bool isThere = true;
    void Approve(); // all that waits; it also happens when the game starts again

private:
    std::optional<StoreProduct> Find(const std::string& id) const;
    void Save();

    Files& _files;
    const DeviceSystem& _system;
    List<StorePurchase> _unfinished;
};

std::map<std::string, double> ReadStorePrices(); // by product

} // namespace vettle
