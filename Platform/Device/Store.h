// The device's store, where the player pays with money. A desktop has none: prices come from Content/StorePrices.json,
// the game shows its own dialog instead of the payment sheet, and nothing is charged.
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
    Fix64 reportPrice;    // in the currency of the analytics reports
};

VETTLE_ENUM(StoreAnswer, Paid = 0, Cancelled, Declined, WaitsForApproval, NoStore, UnknownProduct);

struct StorePurchase {
    Text transaction;
    Text product;
    Text order;          // the order id passed to `BuyAsync`, or `transaction` if the store does not return it
    bool isPaid = false; // false: the purchase waits for approval, for example by a parent

    static void Describe(Record<StorePurchase>& record);
};

class Store : public Service {
public:
    Store(Files& files, const DeviceSystem& system);

    Task<std::vector<StoreProduct>> LoadProductsAsync(); // empty if there is no store
    Task<StoreAnswer> BuyAsync(std::string product, std::string order);
    // Purchases that the game has not finished. The store reports them at each start until `Finish` confirms that the
    // player has received the content.
    const List<StorePurchase>& Unfinished() const { return _unfinished; }
    void Finish(const Text& transaction);

    Event<> approved; // raised when waiting purchases are approved and paid

    // Replaces the payment sheet of a real store. Returns true if the player pays. If it is empty, every purchase is
    // paid.
    std::function<Task<bool>(StoreProduct)> confirmPurchase;
    // The answer to the next purchase, without asking the player. Set by tests and the command line.
    std::optional<StoreAnswer> nextAnswer;
    bool isAvailable = true;
    void Approve(); // approves all waiting purchases; a restart of the game does the same

private:
    std::optional<StoreProduct> Find(const std::string& id) const;
    void Save();

    Files& _files;
    const DeviceSystem& _system;
    List<StorePurchase> _unfinished;
};

std::map<std::string, double> ReadStorePrices(); // by product

} // namespace vettle
