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

// The configuration that client and server use for the rules. All players of a version share one immutable object.
class SharedConfigBase : public GameConfigBase, public ConfigResolver {
public:
    // Resolves all references and creates the lists below. Call it once, after all rows are loaded.
    void Link(ConfigValidationResult& problems);
    // For the server's configuration, whose rows refer to this one.
    void ResolveReferencesIn(GameConfigBase& other, ConfigValidationResult& problems) const;

    const OrderedMap<OfferPlacementId, OfferGroupList>& OfferGroupsByPlacement() const { return _groupsByPlacement; }
    const OfferGroupList& OfferGroupsWith(const OfferId& offer) const; // in the order of their table
    const OfferGroupInfoBase* FindOfferGroup(const OfferGroupId& id) const;
    const OfferInfoBase* FindOffer(const OfferId& id) const;

    const void* FindRow(std::type_index row, const ConfigKey& key) const override;

    virtual std::shared_ptr<SharedConfigBase> Copy() const = 0; // a copy that can be changed and then linked again
    // Called after a configuration was built and linked.
    virtual void BuildTimeValidate(ConfigValidationResult&) const {}

private:
    struct Rows {
        const ConfigLibraryBase* library;
        const void* (*toBase)(const void* row); // null if the rows already have the requested type

        const void* ToRequestedType(const void* row) const { return row && toBase ? toBase(row) : row; }
    };
    std::string DescribeMissing(const FoundReference& found) const;
    void DeriveOfferGroups();

    std::unordered_map<std::type_index, Rows> _rows;                 // by the type that references use
    OrderedMap<OfferPlacementId, OfferGroupList> _groupsByPlacement; // sorted by priority, the lowest number first
    OrderedMap<OfferId, OfferGroupList> _groupsByOffer;
};

} // namespace vettle
