#pragma once

#include "Platform/Model/GameConfigBase.h"
#include "Platform/Model/OfferInfo.h"
#include "Platform/Values/OrderedMap.h"

namespace vettle {

class ConfigValidationResult;
struct FoundReference;

struct LanguageInfo {
    LanguageId languageId;
    Text displayName;

    static void Describe(Record<LanguageInfo>& record);
};

// The configuration by which client and server play. One immutable object serves all players of its version.
class SharedConfigBase : public GameConfigBase, public ConfigResolver {
public:
    // Finds the rows behind all references, and derives the lists below. Called once, when all rows are there.
    void Link(ConfigValidationResult& problems);
    void ResolveReferencesIn(GameConfigBase& other,
                             ConfigValidationResult& problems) const; // the server's rows refer here

    const OrderedMap<OfferPlacementId, OfferGroupList>& OfferGroupsByPlacement() const { return _groupsByPlacement; }
    const OfferGroupList& OfferGroupsWith(const OfferId& offer) const; // in the order of their table
    const OfferGroupInfoBase* FindOfferGroup(const OfferGroupId& id) const;
    const OfferInfoBase* FindOffer(const OfferId& id) const;

    const void* FindRow(std::type_index row, const ConfigKey& key) const override;

    virtual std::shared_ptr<SharedConfigBase> Copy() const = 0;      // to be changed, and linked again
    virtual void BuildTimeValidate(ConfigValidationResult&) const {} // when a configuration was built and linked

private:
    struct Rows {
        const ConfigLibraryBase* library;
        const void* (*toBase)(const void* row); // null if the rows are what was asked for

        const void* AsAsked(const void* row) const { return row && toBase ? toBase(row) : row; }
    };
    std::string DescribeMissing(const FoundReference& found) const;
    void DeriveOfferGroups();

    std::unordered_map<std::type_index, Rows> _rows;                 // by the type that references ask for
    OrderedMap<OfferPlacementId, OfferGroupList> _groupsByPlacement; // the smallest priority first
    OrderedMap<OfferId, OfferGroupList> _groupsByOffer;
};

} // namespace vettle
