#include "Platform/Device/Store.h"

#include "Platform/Device/DeviceSystem.h"
#include "Platform/Engine/Core/Culture.h"
#include "Platform/Engine/Core/Files.h"
#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Records/Bytes.h"

#include <nlohmann/json.hpp>

namespace vettle {

static constexpr const char* kStoreFile = "store";

std::map<std::string, double> ReadStorePrices() {
    const auto json = nlohmann::json::parse(ReadGameFile("Content/StorePrices.json"));
    std::map<std::string, double> prices;
    for (const auto& [product, price] : json.items()) {
        if (!price.is_number())
            throw std::runtime_error("Content/StorePrices.json: the price of " + product +
                                     " is a number without quotes, 4.99");
        prices[product] = price;
    }
    return prices;
}

Store::Store(Files& files, const DeviceSystem& system) : _files(files), _system(system) {
    try {
        if (const auto saved = ReadIfPossible(_files, kStoreFile))
            _unfinished = FromBytes<List<StorePurchase>>(*saved, {.purpose = Purpose::Persisted});
    } catch (const std::exception& error) {
        LogError(std::string("The store's purchases can't be read: ") + error.what());
    }
    for (StorePurchase& purchase : _unfinished) purchase.isPaid = true;
}

static StoreProduct ToProduct(const std::string& id, double price, const DeviceSystem& system) {
    const bool isEuro = system.culture.ends_with("-DE") || system.culture.ends_with("-AT");
    const Fix64 amount = ParseFix64(ToFixed(price, 2)).value_or(Fix64());
    return {.id = id, .amount = amount, .currency = isEuro ? "EUR" : "USD", .reportPrice = amount};
}

Task<std::vector<StoreProduct>> Store::LoadProductsAsync() {
    co_await NextFrameStart();
    std::vector<StoreProduct> products;
    if (isAvailable)
        for (const auto& [id, price] : ReadStorePrices()) products.push_back(ToProduct(id, price, _system));
    co_return products;
}

std::optional<StoreProduct> Store::Find(const std::string& id) const {
    const std::map<std::string, double> prices = ReadStorePrices();
    const auto found = prices.find(id);
    return found == prices.end() ? std::nullopt : std::optional(ToProduct(id, found->second, _system));
}

Task<StoreAnswer> Store::BuyAsync(std::string id, std::string order) {
    co_await NextFrameStart();
    if (!isAvailable) co_return StoreAnswer::NoStore;
    const std::optional<StoreProduct> product = Find(id);
    if (!product) co_return StoreAnswer::UnknownProduct;
    StoreAnswer answer = StoreAnswer::Paid;
    if (nextAnswer)
        answer = *std::exchange(nextAnswer, std::nullopt);
    else if (confirmPurchase && !co_await confirmPurchase(*product))
        answer = StoreAnswer::Cancelled;
    if (answer != StoreAnswer::Paid && answer != StoreAnswer::WaitsForApproval) co_return answer;
    StorePurchase purchase;
    purchase.transaction = Text("desktop-" + order);
    purchase.product = Text(id);
    purchase.order = Text(order);
    purchase.isPaid = answer == StoreAnswer::Paid;
    _unfinished.Add(std::move(purchase));
    Save();
    co_return answer;
}

void Store::Finish(const Text& transaction) {
    _unfinished.RemoveIf([&](const StorePurchase& purchase) { return purchase.transaction == transaction; });
    Save();
}

void Store::Approve() {
    bool isAny = false;
    for (StorePurchase& purchase : _unfinished) isAny |= !std::exchange(purchase.isPaid, true);
    if (!isAny) return;
    Save();
    approved.Raise();
}

void Store::Save() {
    try {
        _files.Write(kStoreFile, ToBytes(_unfinished, {.purpose = Purpose::Persisted}));
    } catch (const std::exception& error) { // the game continues: a real store keeps purchases on its own servers
        LogError(std::string("The store's purchases can't be saved: ") + error.what());
    }
}

void StorePurchase::Describe(Record<StorePurchase>& record) {
    record.Member(1, "Transaction", &StorePurchase::transaction);
    record.Member(2, "Product", &StorePurchase::product);
    record.Member(3, "Order", &StorePurchase::order);
    record.Member(4, "IsPaid", &StorePurchase::isPaid);
}

} // namespace vettle
