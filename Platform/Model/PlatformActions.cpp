#include "Platform/Model/PlatformActions.h"

#include "Platform/Model/PlayerModelBase.h"
#include "Platform/Records/Record.h"

namespace vettle {

using namespace PlatformResult;

namespace {
int IndexOfMail(const PlayerModelBase& player, const ModelGuid& id) { // -1 if there is none
    const auto& inbox = player.mailInbox;
    const auto found = std::ranges::find_if(inbox, [&](const auto& item) { return item && item->Id() == id; });
    return found == inbox.end() ? -1 : static_cast<int>(found - inbox.begin());
}

DivisionClientStateBase* LeagueStateOf(PlayerModelBase& player) {
    auto* state = player.playerSubClientStates.Find(ClientSlot::TournamentLeague);
    return state ? state->As<DivisionClientStateBase>() : nullptr;
}
} // namespace

ActionOutcome ConsumeMailAction::Run(PlayerModelBase& player, bool commit) const {
    const int index = IndexOfMail(player, mailId);
    if (index < 0) return UnknownError;
    if (player.mailInbox[index]->hasBeenConsumed) return RewardAlreadyClaimed;
    if (commit) player.mailInbox[index]->ConsumeRewards(player);
    return Success;
}

ActionOutcome ReadMailAction::Run(PlayerModelBase& player, bool commit) const {
    const int index = IndexOfMail(player, mailId);
    if (index < 0) return UnknownError;
    PlayerMailItem& item = *player.mailInbox[index];
    if (!commit || item.isRead) return Success;
    item.isRead = true;
    item.readAt = player.Now();
    return Success;
}

ActionOutcome DeleteMailAction::Run(PlayerModelBase& player, bool commit) const {
    const int index = IndexOfMail(player, mailId);
    if (index < 0) return UnknownError;
    const PlayerMailItem& item = *player.mailInbox[index];
    if (item.contents->MustBeConsumed() && !item.hasBeenConsumed) return UnknownError;
    if (commit) player.mailInbox.RemoveAt(index);
    return Success;
}

ActionOutcome RefreshOfferGroupsAction::Run(PlayerModelBase& player, bool commit) const {
    for (const OfferGroupList* groups :
         {&info.groupsToFinalize, &info.groupsWithOffersToRefresh, &info.groupsToActivate})
        if (std::ranges::any_of(*groups, [](const auto& group) { return group.IsNull(); })) return UnknownError;
    if (!commit) return Success;
    player.BaseOfferGroups().FinalizeAndRefresh(info, player);
    player.TryActivateOfferGroups(&info);
    return Success;
}

ActionOutcome SetLanguageAction::Run(PlayerModelBase& player, bool commit) const {
    if (language.IsEmpty()) return UnknownError;
    if (!commit) return Success;
    player.language = language;
    player.languageSelectionSource = source;
    return Success;
}

ActionOutcome ClaimPastDivisionAction::Run(PlayerModelBase& player, bool commit) const {
    DivisionClientStateBase* state = LeagueStateOf(player);
    DivisionHistoryEntryBase* entry = state ? state->FindHistoryEntry(divisionId) : nullptr;
    if (!entry || !entry->rewards) return InvalidDivisionState;
    if (entry->rewards->isClaimed) return RewardAlreadyClaimed;
    if (!commit) return Success;
    entry->rewards->isClaimed = true;
    // Copied, because granting the rewards may change the entry.
    const Poly<BackendDivisionRewards> rewards = entry->rewards;
    Poly<BackendDivisionRewards>(rewards)->Apply(player);
    return Success;
}

ActionOutcome DeliverMailAction::Run(PlayerModelBase& player, bool commit) const {
    if (!item || !item->contents || IndexOfMail(player, item->Id()) >= 0) return UnknownError;
    if (commit) player.mailInbox.Add(item);
    return Success;
}

ActionOutcome ApplyPurchaseAction::Run(PlayerModelBase& player, bool commit) const {
    if (!content || !content->CanBeDelivered(player)) return UnknownError;
    if (!commit) return Success;
    player.GameGrantPurchase(content->PurchaseRewards(), transactionId);
    content->OnPurchased(player);
    player.totalStoreSpend += price;
    player.GameOnClaimedInAppProduct();
    player.Publish(PurchaseClaimedMessage{transactionId, productId});
    return Success;
}

void ApplyPurchaseAction::OnRefused(PlayerModelBase& player) const {
    player.Publish(PurchaseMissedMessage{transactionId});
}

ActionOutcome AddEventAction::Run(PlayerModelBase& player, bool commit) const {
    if (!event || player.Events().Contains(event->id)) return UnknownError;
    if (commit) player.AddEvent(event->Info(), event);
    return Success;
}

ActionOutcome EditEventAction::Run(PlayerModelBase& player, bool commit) const {
    if (!player.Events().Contains(eventId)) return NoSuchEvent;
    if (commit) player.UpdateEvent({eventId, schedule, content, LiveOpsEventPhase::None});
    return Success;
}

ActionOutcome RemoveEventAction::Run(PlayerModelBase& player, bool commit) const {
    if (!player.Events().Contains(eventId)) return NoSuchEvent;
    if (commit) player.Events().Remove(eventId);
    return Success;
}

ActionOutcome AddDivisionHistoryEntryAction::Run(PlayerModelBase& player, bool commit) const {
    DivisionClientStateBase* state = LeagueStateOf(player);
    if (!state || !entry || state->FindHistoryEntry(entry->divisionId)) return InvalidDivisionState;
    if (commit) state->AddHistoryEntry(*entry);
    return Success;
}

void ConsumeMailAction::Describe(Record<ConsumeMailAction>& record) {
    record.Code(7000);
    record.Member(1, "MailId", &ConsumeMailAction::mailId);
}
void ReadMailAction::Describe(Record<ReadMailAction>& record) {
    record.Code(7001);
    record.Member(1, "MailId", &ReadMailAction::mailId);
}
void DeleteMailAction::Describe(Record<DeleteMailAction>& record) {
    record.Code(7002);
    record.Member(1, "MailId", &DeleteMailAction::mailId);
}
void RefreshOfferGroupsAction::Describe(Record<RefreshOfferGroupsAction>& record) {
    record.Code(7003);
    record.Member(1, "Info", &RefreshOfferGroupsAction::info);
}
void SetLanguageAction::Describe(Record<SetLanguageAction>& record) {
    record.Code(7004);
    record.Member(1, "Language", &SetLanguageAction::language);
    record.Member(2, "Source", &SetLanguageAction::source);
}
void ClaimPastDivisionAction::Describe(Record<ClaimPastDivisionAction>& record) {
    record.Code(7005);
    record.Member(1, "DivisionId", &ClaimPastDivisionAction::divisionId);
}
void DeliverMailAction::Describe(Record<DeliverMailAction>& record) {
    record.Code(7100);
    record.Member(1, "Item", &DeliverMailAction::item);
}
void ApplyPurchaseAction::Describe(Record<ApplyPurchaseAction>& record) {
    record.Code(7101);
    record.Member(1, "Content", &ApplyPurchaseAction::content);
    record.Member(2, "TransactionId", &ApplyPurchaseAction::transactionId);
    record.Member(3, "ProductId", &ApplyPurchaseAction::productId);
    record.Member(4, "Price", &ApplyPurchaseAction::price);
}
void AddEventAction::Describe(Record<AddEventAction>& record) {
    record.Code(7102);
    record.Member(1, "Event", &AddEventAction::event);
}
void EditEventAction::Describe(Record<EditEventAction>& record) {
    record.Code(7103);
    record.Member(1, "EventId", &EditEventAction::eventId);
    record.Member(2, "Schedule", &EditEventAction::schedule);
    record.Member(3, "Content", &EditEventAction::content);
}
void RemoveEventAction::Describe(Record<RemoveEventAction>& record) {
    record.Code(7104);
    record.Member(1, "EventId", &RemoveEventAction::eventId);
}
void AddDivisionHistoryEntryAction::Describe(Record<AddDivisionHistoryEntryAction>& record) {
    record.Code(7105);
    record.Member(1, "Entry", &AddDivisionHistoryEntryAction::entry);
}

} // namespace vettle
