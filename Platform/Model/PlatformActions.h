// Actions that change the platform's data about a player.
#pragma once

#include "Platform/Model/Action.h"
#include "Platform/Model/BackendRecords.h"
#include "Platform/Model/Division.h"
#include "Platform/Model/Mail.h"
#include "Platform/Model/Offers.h"
#include "Platform/Model/PlayerLiveOpsEventModel.h"
#include "Platform/Model/PurchaseContent.h"
#include "Platform/Values/Fix64.h"

namespace vettle {

struct PurchaseClaimedMessage {
    Text transactionId;
    StoreProductId productId;
};

// Nothing was granted, because the content is no longer available.
struct PurchaseMissedMessage {
    Text transactionId;
};

// Issued by the client:

struct ConsumeMailAction : ClientActionRoot {
    ModelGuid mailId;
    ActionOutcome Run(PlayerModelBase& player, bool commit) const override;
    static void Describe(Record<ConsumeMailAction>& record);
};

struct ReadMailAction : ClientActionRoot {
    ModelGuid mailId;
    ActionOutcome Run(PlayerModelBase& player, bool commit) const override;
    static void Describe(Record<ReadMailAction>& record);
};

struct DeleteMailAction : ClientActionRoot { // fails if the mail has rewards that were not consumed
    ModelGuid mailId;
    ActionOutcome Run(PlayerModelBase& player, bool commit) const override;
    static void Describe(Record<DeleteMailAction>& record);
};

struct RefreshOfferGroupsAction : ClientActionRoot {
    OfferGroupsRefreshInfo info;
    ActionOutcome Run(PlayerModelBase& player, bool commit) const override;
    static void Describe(Record<RefreshOfferGroupsAction>& record);
};

struct SetLanguageAction : ClientActionRoot {
    LanguageId language;
    BackendLanguageSelectionSource source{};
    ActionOutcome Run(PlayerModelBase& player, bool commit) const override;
    static void Describe(Record<SetLanguageAction>& record);
};

struct ClaimPastDivisionAction : ClientActionRoot {
    EntityId divisionId;
    ActionOutcome Run(PlayerModelBase& player, bool commit) const override;
    static void Describe(Record<ClaimPastDivisionAction>& record);
};

// Issued by the server. Client and server run them between the same two ticks:

using SynchronizedActionRoot = ActionOf<ActionKind::SynchronizedServer>;

struct DeliverMailAction : SynchronizedActionRoot {
    Poly<PlayerMailItem> item;
    ActionOutcome Run(PlayerModelBase& player, bool commit) const override;
    static void Describe(Record<DeliverMailAction>& record);
};

struct ApplyPurchaseAction : SynchronizedActionRoot {
    Poly<BackendPurchaseContent> content;
    Text transactionId;
    StoreProductId productId;
    Fix64 price; // in the currency of the analytics reports
    ActionOutcome Run(PlayerModelBase& player, bool commit) const override;
    void OnRefused(PlayerModelBase& player) const override;
    static void Describe(Record<ApplyPurchaseAction>& record);
};

struct AddEventAction : SynchronizedActionRoot {
    Poly<PlayerLiveOpsEventModel> event; // a new event model with id, schedule and content
    ActionOutcome Run(PlayerModelBase& player, bool commit) const override;
    static void Describe(Record<AddEventAction>& record);
};

struct EditEventAction : SynchronizedActionRoot {
    ModelGuid eventId;
    Owned<LiveOpsEventScheduleInfo> schedule;
    Poly<LiveOpsEventContent> content;
    ActionOutcome Run(PlayerModelBase& player, bool commit) const override;
    static void Describe(Record<EditEventAction>& record);
};

struct RemoveEventAction : SynchronizedActionRoot {
    ModelGuid eventId;
    ActionOutcome Run(PlayerModelBase& player, bool commit) const override;
    static void Describe(Record<RemoveEventAction>& record);
};

struct AddDivisionHistoryEntryAction : SynchronizedActionRoot {
    Poly<DivisionHistoryEntryBase> entry;
    ActionOutcome Run(PlayerModelBase& player, bool commit) const override;
    static void Describe(Record<AddDivisionHistoryEntryAction>& record);
};

} // namespace vettle
