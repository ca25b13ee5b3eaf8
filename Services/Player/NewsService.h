// What the player has got, or has to hear, until he has seen it: the next game tells it when this one is closed before.
#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Core/Flows.h"
#include "Platform/Model/PurchaseContent.h"
#include "Services/Player/Granted.h"
#include "Services/Shop/OrderBook.h"

namespace vettle {

class BackendClient;

struct News {
    PaymentEnd end{};                          // what nobody has paid for with money is delivered
    Poly<BackendPurchaseContent> content = {}; // what it was for; null if nobody can tell any more
    Granted granted = {};
    ByteArray note = {};                     // what else its telling needs
    Text order = {};                         // null: nothing is kept of it
    std::shared_ptr<const void> teller = {}; // while somebody has it, nobody else tells the player
};

// Who gives the player something keeps it, shows it, and notes that he has seen it:
//     const News gift = news.KeepPresent("mail", granted);
//     co_await ShowRewardScreensAsync(gift.granted);
//     news.NoteSeen(gift);
// All that nobody is telling him is told where he next has time for it:
//     while (news.HasNews()) co_await TellOfPaymentAsync(news.TakeNews());
class NewsService : public Service {
public:
    NewsService(const Store& store, Files& files, const WallClock& clock, BackendClient& backend);

    News Keep(News brought);
    News KeepPresent(const OfferPlacementId& from, List<Poly<PlayerReward>> granted, ByteArray note = {}); // not bought
    void NoteSeen(const News& news);
    bool HasNews() const; // that nobody is telling him
    News TakeNews();
    Event<> onNews;
    Running telling; // wherever he is: one after the other

    struct Telling { // of what a reward screen can't show
        std::function<bool(const BackendPurchaseContent&)> isOf;
        std::function<Task<>(News)> tellAsync; // all of it
    };
    std::vector<Telling> tellings; // each feature enters its own
    void EnterPresents(OfferPlacementId from, std::function<Task<>(News)> tellAsync);

    // For the reward screens: the rules of the plant are asked once for what news has brought.
    BlueprintDust DustFrom(const Text& order) const;
    void NoteDust(const Text& order, BlueprintDust dust);

    // Payments become news when something has come of them.
    OrderBook orders;
    bool NoteEnd(const Text& order, PaymentEnd end,
                 const List<Poly<PlayerReward>>& granted = Empty); // no: it was known
    News TakeNewsOf(const PurchaseOrder& order);
    bool HasGoneOn(const Text& order, PaymentEnd told) const; // since then

private:
    const PurchaseOrder* FindNews() const;

    BackendClient& _backend;
    std::map<Text, std::weak_ptr<const void>> _tellers; // by order
};

} // namespace vettle
