#pragma once

#include "Platform/Model/GameConfigBase.h"
#include "Platform/Model/OfferInfo.h"
#include "Platform/Values/OrderedMap.h"

namespace vettle {

class ConfigValidationResult;

struct LanguageInfo {
    LanguageId languageId;
    Text displayName;

    static void Describe(Record<LanguageInfo>& record);
};

// The configuration by which client and server play. One immutable object serves all players of its version.
class SharedConfigBase : public GameConfigBase, public ConfigResolver {
public:
    using Groups = std::vector<const OfferGroupInfoBase*>;

    const OrderedMap<OfferPlacementId, Groups>& OfferGroupsByPlacement() const { return _groupsByPlacement; }
    const Groups& OfferGroupsWith(const OfferId& offer) const; // in the order of their table
    const OfferGroupInfoBase* FindOfferGroup(const OfferGroupId& id) const;
    const OfferInfoBase* FindOffer(const OfferId& id) const;

    const void* FindRow(std::type_index row, const ConfigKey& key) const override;

    // Finds the rows behind all references and derives the lists above. The rows must not move afterwards.
    void ResolveReferences(ConfigValidationResult& problems);
    virtual void BuildTimeValidate(ConfigValidationResult& problems) const; // an override calls this one first

private:
    OrderedMap<OfferPlacementId, Groups> _groupsByPlacement = Empty; // the smallest priority first
    OrderedMap<OfferId, Groups> _groupsByOffer = Empty;
};

} // namespace vettle
