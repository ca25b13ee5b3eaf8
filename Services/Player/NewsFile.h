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
            NotForSale,       // it would bring nothing now; the store was not opened
            WaitsForApproval, // the store delivers it after the payment has been approved
            Late,             // paid; it is granted when the server answers again
            Kept);            // paid, but it can't be granted now: tried again until it can

// How much scrap dust the processing plant has made of one blueprint of each module. 0: it is still a blueprint.
using BlueprintDust = OrderedMap<ModuleTemplateId, int>;

// Something that the player has not seen yet: a letter, a farewell, or the outcome of a purchase. An order for the
// store is saved before it has an outcome.
struct SavedNews {
    Text id; // the store returns it as `StorePurchase::order`
    EntityId player;
    Text feature; // that shows it, a key of `NewsService::featurePresenters`; null for purchases

    // Only purchases have these.
    ByteArray content;      // what was bought; null if the order was lost: then `product` determines it
    StoreProductId product; // null if no money was paid
    Fix64 reportPrice;

    std::optional<PaymentEnd> end; // the outcome; empty while the store has not answered
    ByteArray granted;             // the rewards
    ByteArray note;                // extra data for the presenter
    bool isSeen = false;           // the outcome
    BlueprintDust scrapDust;       // of the blueprints that the player has seen

    static void Describe(Record<SavedNews>& record);
};

// The news of all players on this device. Orders and their outcomes are one record in one file, so they can't
// contradict each other after a sudden end of the game.
class NewsFile {
public:
    NewsFile(const Store& store, Files& files, const WallClock& clock);

    const List<SavedNews>& All() const { return _content.all; }
    List<SavedNews>& All() { return _content.all; }
    const SavedNews* Find(const Text& newsId) const;
    SavedNews* Find(const Text& newsId);
    Text Add(SavedNews news); // returns its new id; call `Save` afterwards
    void Remove(const Text& newsId);
    bool Save();
    bool IsInStore(const Text& newsId) const; // the store has not been told yet that the purchase is finished

private:
    struct Content {
        int lastNumber = 0;
        List<SavedNews> all = Empty;

        static void Describe(Record<Content>& record);
    };

    const Store& _store;
    Files& _files;
    const WallClock& _clock;
    Content _content;
};

Pass ContentPass(const PlayerModel& player); // for the bytes in `SavedNews`

} // namespace vettle
