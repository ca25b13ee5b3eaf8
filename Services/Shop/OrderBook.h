#pragma once

#include "Platform/Model/Ids.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/ByteArray.h"
#include "Platform/Values/EntityId.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/Fix64.h"
#include "Platform/Values/List.h"
#include "Platform/Values/OrderedMap.h"
#include "SharedCode/Config/Ids.h"

namespace vettle {

class Files;
class Store;
class WallClock;
struct Pass;
struct PlayerModel;

VETTLE_ENUM(PaymentEnd, Delivered = 0, Cancelled, Declined, NoStore, UnknownProduct,
            NotForSale,       // it would bring nothing now; nobody has asked for money
            WaitsForApproval, // it comes when somebody has approved it
            Late,             // paid, and it comes when the server answers again
            Kept);            // paid, and it can't be granted now: tried again until it can

// How much of it a rule of the plant has made of one blueprint of each module; 0: it has stayed a blueprint.
using BlueprintDust = OrderedMap<ModuleTemplateId, int>;

// What the player wanted when he paid, or has got without. It is kept until he has seen what came of it.
struct PurchaseOrder {
    Text id;
    EntityId player;
    StoreProductId product; // null: no money was asked for
    Fix64 reportPrice;
    ByteArray content;             // null when the order was lost: then the product tells
    std::optional<PaymentEnd> end; // saved by its number; none while nothing has come of it
    ByteArray granted;
    ByteArray note;
    bool isSeen = false; // the end
    BlueprintDust scrapDust; // of those that he has seen

    static void Describe(Record<PurchaseOrder>& record);
};

struct PurchaseOrders {
    int lastNumber = 0;
    List<PurchaseOrder> all = Empty;

    static void Describe(Record<PurchaseOrders>& record);
};

// What was ordered, and what has come of it that the player hasn't seen. Both are one record in one file, so that no
// end of the game comes between an order's end and the news of it.
class OrderBook {
public:
    OrderBook(const Store& store, Files& files, const WallClock& clock);

    const List<PurchaseOrder>& All() const { return _orders.all; }
    List<PurchaseOrder>& All() { return _orders.all; }
    const PurchaseOrder* Find(const Text& id) const;
    PurchaseOrder* Find(const Text& id);
    Text Add(PurchaseOrder order); // with a new id; it isn't saved yet
    void Forget(const Text& id);
    bool Save();
    bool IsInStore(const Text& id) const; // which has still to hear that it is done

private:
    const Store& _store;
    Files& _files;
    const WallClock& _clock;
    PurchaseOrders _orders;
};

Pass ContentPass(const PlayerModel& player); // for the bytes in an order

} // namespace vettle
