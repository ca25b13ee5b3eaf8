#include "Services/Shop/OrderBook.h"

#include "Platform/Backend/SealedFile.h"
#include "Platform/Device/Store.h"
#include "Platform/Engine/Core/Files.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/Core/WallClock.h"
#include "Platform/Records/Bytes.h"
#include "Services/StaticData/StaticData.h"
#include "SharedCode/Config/CoreOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

static constexpr TwoFiles kOrdersFiles{"orders", "orders.copy"};
static constexpr Pass kOrdersPass{.purpose = Purpose::Persisted};
static constexpr int kMostOrders = 100; // of which the store has told no end

OrderBook::OrderBook(const Store& store, Files& files, const WallClock& clock)
    : _store(store), _files(files), _clock(clock) {
    ReadEither(_files, kOrdersFiles, [this](const std::string& saved) {
        try {
            _orders = FromBytes<PurchaseOrders>(saved, kOrdersPass);
            return true;
        } catch (const std::exception& error) {
            LogError(Format("What was paid for can't be read: {0}", error.what()));
            return false;
        }
    });
}

const PurchaseOrder* OrderBook::Find(const Text& id) const { return FindFirst(_orders.all, &PurchaseOrder::id, id); }
PurchaseOrder* OrderBook::Find(const Text& id) { return const_cast<PurchaseOrder*>(std::as_const(*this).Find(id)); }

Text OrderBook::Add(PurchaseOrder order) {
    order.id = Text(Format("{0}-{1}", TicksOf(_clock.UtcNow()), ++_orders.lastNumber));
    return _orders.all.Add(std::move(order)).id;
}

void OrderBook::Forget(const Text& id) {
    _orders.all.RemoveIf([&](const PurchaseOrder& each) { return each.id == id; });
    Save();
}

bool OrderBook::IsInStore(const Text& id) const { return FindFirst(_store.Unfinished(), &StorePurchase::order, id); }

// An order goes when its payment has ended. Of those that the store never tells of, the latest stay.
bool OrderBook::Save() {
    for (int i = 0; i < _orders.all.Size() && _orders.all.Size() > kMostOrders;)
        if (_orders.all[i].end || IsInStore(_orders.all[i].id))
            ++i;
        else
            _orders.all.RemoveAt(i);
    try {
        WriteTwice(_files, kOrdersFiles, ToBytes(_orders, kOrdersPass));
        return true;
    } catch (const std::exception& error) {
        LogError(Format("What the player pays for can't be saved: {0}", error.what()));
        return false;
    }
}

Pass ContentPass(const PlayerModel& player) {
    return {.purpose = Purpose::Persisted, .version = kLogicVersion, .resolver = &player.Config()};
}

void PurchaseOrder::Describe(Record<PurchaseOrder>& record) {
    record.Member(1, "Id", &PurchaseOrder::id);
    record.Member(2, "Player", &PurchaseOrder::player);
    record.Member(3, "Product", &PurchaseOrder::product);
    record.Member(4, "ReportPrice", &PurchaseOrder::reportPrice);
    record.Member(5, "Content", &PurchaseOrder::content);
    record.Member(6, "IsSeen", &PurchaseOrder::isSeen);
    record.Member(7, "End", &PurchaseOrder::end);
    record.Member(8, "Granted", &PurchaseOrder::granted);
    record.Member(9, "Note", &PurchaseOrder::note);
    record.Member(10, "ScrapDust", &PurchaseOrder::scrapDust);
}

void PurchaseOrders::Describe(Record<PurchaseOrders>& record) {
    record.Member(1, "LastNumber", &PurchaseOrders::lastNumber);
    record.Member(2, "All", &PurchaseOrders::all);
}

} // namespace vettle
