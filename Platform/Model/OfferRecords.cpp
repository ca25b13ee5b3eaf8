#include "Platform/Model/Offers.h"

#include "Platform/Model/PlayerProperties.h"
#include "Platform/Records/Record.h"

namespace vettle {

void InAppProductInfo::Describe(Record<InAppProductInfo>& record) {
    record.Member(1, "ProductId", &InAppProductInfo::productId);
    record.Member(2, "Type", &InAppProductInfo::type);
    record.Member(3, "HasDynamicContent", &InAppProductInfo::hasDynamicContent);
    record.Key(&InAppProductInfo::productId);
}

void OfferInfoBase::Describe(Record<OfferInfoBase>& record) {
    record.Member(100, "OfferId", &OfferInfoBase::offerId);
    record.Member(101, "DisplayName", &OfferInfoBase::displayName);
    record.Member(102, "Description", &OfferInfoBase::description);
    record.Member(103, "InAppProduct", &OfferInfoBase::inAppProduct);
    record.Member(105, "MaxPurchasesPerOfferGroup", &OfferInfoBase::maxPurchasesPerOfferGroup);
    record.Member(106, "MaxPurchasesPerActivation", &OfferInfoBase::maxPurchasesPerActivation);
    record.Member(107, "MaxPurchasesPerPlayer", &OfferInfoBase::maxPurchasesPerPlayer);
    record.Member(108, "Segments", &OfferInfoBase::segments);
    record.Member(109, "AdditionalConditions", &OfferInfoBase::additionalConditions);
    record.Member(110, "MaxActivationsPerPlayer", &OfferInfoBase::maxActivationsPerPlayer);
    record.Member(111, "IsSticky", &OfferInfoBase::isSticky);
    record.Member(112, "StoreDescriptionTranslationId", &OfferInfoBase::storeDescriptionTranslationId);
    record.Member(113, "StoreDescription", &OfferInfoBase::storeDescription);
    record.Member(114, "DeveloperOnly", &OfferInfoBase::developerOnly);
    record.Key(&OfferInfoBase::offerId);
}

void OfferGroupInfoBase::Describe(Record<OfferGroupInfoBase>& record) {
    record.Member(100, "GroupId", &OfferGroupInfoBase::groupId);
    record.Member(101, "DisplayName", &OfferGroupInfoBase::displayName);
    record.Member(102, "Description", &OfferGroupInfoBase::description);
    record.Member(103, "Placement", &OfferGroupInfoBase::placement);
    record.Member(104, "Priority", &OfferGroupInfoBase::priority);
    record.Member(105, "Offers", &OfferGroupInfoBase::offers);
    record.Member(106, "ActivableParams", &OfferGroupInfoBase::activableParams);
    record.Member(107, "MaxOffersActive", &OfferGroupInfoBase::maxOffersActive);
    record.Member(108, "IncludeSoldOutOffers", &OfferGroupInfoBase::includeSoldOutOffers);
    record.Member(109, "Timeline", &OfferGroupInfoBase::timeline).Flags(ServerOnly);
    record.Key(&OfferGroupInfoBase::groupId);
}

void OfferGroupActivation::Describe(Record<OfferGroupActivation>& record) {
    record.Member(1, "StartedAt", &OfferGroupActivation::startedAt);
    record.Member(2, "EndsAt", &OfferGroupActivation::endsAt);
    record.Member(3, "EndingSoonAt", &OfferGroupActivation::endingSoonAt);
    record.Member(4, "VisibleUntil", &OfferGroupActivation::visibleUntil);
    record.Member(5, "NumPurchases", &OfferGroupActivation::numPurchases);
    record.Member(6, "IsFinalized", &OfferGroupActivation::isFinalized);
}

void OfferPerPlayerStateBase::Describe(Record<OfferPerPlayerStateBase>& record) {
    record.Code(100);
    record.Member(1, "NumActivated", &OfferPerPlayerStateBase::numActivated);
    record.Member(2, "NumPurchased", &OfferPerPlayerStateBase::numPurchased);
}

void OfferPerGroupStateBase::Describe(Record<OfferPerGroupStateBase>& record) {
    record.Code(100);
    record.Member(1, "NumPurchasedInGroup", &OfferPerGroupStateBase::numPurchasedInGroup);
    record.Member(2, "NumPurchasedDuringLatestActivation", &OfferPerGroupStateBase::numPurchasedDuringLatestActivation);
    record.Member(3, "IsInLatestActivation", &OfferPerGroupStateBase::isInLatestActivation);
}

void BackendOfferGroupModel::Describe(Record<BackendOfferGroupModel>& record) {
    record.Code(100);
    record.Member(1, "NumActivated", &BackendOfferGroupModel::numActivated);
    record.Member(2, "TotalPurchases", &BackendOfferGroupModel::totalPurchases);
    record.Member(3, "LatestActivation", &BackendOfferGroupModel::latestActivation);
    record.Member(4, "OfferStates", &BackendOfferGroupModel::offerStates);
}

void OfferGroupsRefreshInfo::Describe(Record<OfferGroupsRefreshInfo>& record) {
    record.Member(1, "GroupsToFinalize", &OfferGroupsRefreshInfo::groupsToFinalize);
    record.Member(2, "GroupsWithOffersToRefresh", &OfferGroupsRefreshInfo::groupsWithOffersToRefresh);
    record.Member(3, "GroupsToActivate", &OfferGroupsRefreshInfo::groupsToActivate);
}

void OfferGroupsModelBase::Describe(Record<OfferGroupsModelBase>& record) {
    record.Name("BackendActivableSet`3");
    record.Member(100, "_activableStates", &OfferGroupsModelBase::activableStates).DeclaredBy("BackendActivableSet`3");
    record.Member(101, "_erroneousActivableStates", &OfferGroupsModelBase::erroneousActivableStates)
        .Flags(ServerOnly)
        .DeclaredBy("BackendActivableSet`3");
    record.Name("BackendPlayerOfferGroupsModel`1");
    record.Member(200, "OfferStates", &OfferGroupsModelBase::offerStates);
    record.Member(201, "_erroneousPerPlayerOfferStates", &OfferGroupsModelBase::erroneousPerPlayerOfferStates)
        .Flags(ServerOnly);
    record.Member(202, "_erroneousPerGroupOfferStates", &OfferGroupsModelBase::erroneousPerGroupOfferStates)
        .Flags(ServerOnly);
    record.AfterRead([](OfferGroupsModelBase& groups, Reader& reader) {
        if (reader.pass.resolver) groups.SeparateLostStates(*reader.pass.resolver);
    });
}

namespace {
// Moves states of rows that the configuration does not have from `known` to `lost`, and those of rows that exist again
// back to `known`. Null states in saved data are removed.
template <class Row, class Id, class State>
void MoveLostStates(const ConfigResolver& config, OrderedMap<Id, State>& known, OrderedMap<Id, State>& lost) {
    const auto exists = [&](const Id& id) { return config.FindRow(typeid(Row), {id.View()}) != nullptr; };
    OrderedMap<Id, State> found = Empty, missing = Empty;
    for (auto* states : {&known, &lost})
        for (auto& [id, state] : *states)
            if (state && !found.Contains(id) && !missing.Contains(id))
                (exists(id) ? found : missing).Add(id, std::move(state));
    if (!found.IsEmpty() || !known.IsNull()) known = std::move(found);
    if (!missing.IsEmpty() || !lost.IsNull()) lost = std::move(missing);
}
} // namespace

void OfferGroupsModelBase::SeparateLostStates(const ConfigResolver& config) {
    MoveLostStates<OfferGroupInfoBase>(config, activableStates, erroneousActivableStates);
    MoveLostStates<OfferInfoBase>(config, offerStates, erroneousPerPlayerOfferStates);
    for (auto& [group, state] : activableStates) {
        auto* lost = erroneousPerGroupOfferStates.Find(group);
        OrderedMap<OfferId, Poly<OfferPerGroupStateBase>> none;
        MoveLostStates<OfferInfoBase>(config, state->offerStates, lost ? *lost : none);
        if (!lost && !none.IsEmpty()) erroneousPerGroupOfferStates.Add(group, std::move(none));
    }
}

} // namespace vettle
