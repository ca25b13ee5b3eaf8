// Small records like those of the game, which together use all features of record descriptions.
#pragma once

#include "Platform/Records/ConfigRow.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/Enum.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/Fix64.h"
#include "Platform/Values/List.h"
#include "Platform/Values/ModelGuid.h"
#include "Platform/Values/OrderedMap.h"
#include "Platform/Values/OrderedSet.h"
#include "Platform/Values/Queue.h"

namespace vettle {

VETTLE_ENUM(CurrenciesType, None = -1, Vettle = 0, Vuvo = 1);
VETTLE_NAMED_ENUM(Rarity, "GameConfig.Rarity", Common, Rare);
VETTLE_CLOSED_ENUM(ClientSlot, "ClientSlotGame", None = -1, TournamentLeague = 11);

struct Currency {
    CurrenciesType type{};
    int amount = 0;
    static void Describe(Record<Currency>& record);
};

struct Robot {
    Text id;
    List<Text> modules;
    int level = 7;      // not saved
    Text oldId = "old"; // removed in version 16
    static void Describe(Record<Robot>& record);
};

class Reward : public Polymorphic {
public:
    virtual int Amount() const = 0;
    static void Describe(Record<Reward>& record); // nesting is limited
};
class CurrencyReward : public Reward {
public:
    CurrencyReward() = default;
    CurrencyReward(CurrenciesType type, int amount) : _type(type), _amount(amount) {}
    int Amount() const override { return _amount; }
    static void Describe(Record<CurrencyReward>& record);

private:
    CurrenciesType _type{};
    int _amount = 0;
};
struct DoubledReward : CurrencyReward { // has no type code of its own
    using CurrencyReward::CurrencyReward;
    int Amount() const override { return 2 * CurrencyReward::Amount(); }
};
struct BoxReward : Reward {
    Poly<Reward> content;
    int Amount() const override { return content ? content->Amount() : 0; }
    static void Describe(Record<BoxReward>& record);
};

struct BattleBase : Polymorphic {
    bool isFinished = false;
    std::string stepsAfterReading; // not saved
    static void Describe(Record<BattleBase>& record);
};
struct SagaBattle : BattleBase {
    List<Poly<Reward>> rewards;
    static void Describe(Record<SagaBattle>& record);
};

struct ModuleId : StringId<ModuleId> {
    using StringId::StringId;
};
struct ModuleConfig { // a row with a string key
    ModuleId id;
    ConfigRef<ModuleConfig> upgradesTo{};
    static void Describe(Record<ModuleConfig>& record);
};
struct LevelConfig { // a row with a number as key
    int level = 0;
    int price = 0;
    static void Describe(Record<LevelConfig>& record);
};

struct RankRarityId { // a key that consists of two members
    int rank = 0;
    Rarity rarity{};
    std::size_t Hash() const { return HashOf(rank, rarity); }
    bool operator==(const RankRarityId&) const = default;
    static void Describe(Record<RankRarityId>& record);
};

// Has a member of each supported type.
struct AllForms {
    bool flag = true;
    std::int64_t large = 0;
    std::uint64_t seed = 0;
    float share = 0;
    Fix64 exact;
    Fix32 shortExact;
    ModelGuid guid;
    EpochTime time;
    ClientSlot slot = ClientSlot::None;
    std::optional<int> maybeNumber;
    std::optional<EpochTime> maybeTime;
    OrderedMap<RankRarityId, Owned<Currency>> map;
    OrderedSet<int> set;
    Queue<Poly<Reward>> queue;
    ConfigPtr<ModuleConfig> module; // becomes null if the row is missing
    ConfigPtr<LevelConfig> level;
    ConfigRef<ModuleConfig> reference;
    List<ConfigContent<ModuleConfig>> contents;
    RankRarityId rankRarity;
    static void Describe(Record<AllForms>& record);
};

// A configuration with one row in each table.
struct SmallConfig : ConfigResolver {
    const void* FindRow(std::type_index row, const ConfigKey& key) const override;
    ModuleConfig module{"crown", ConfigRef<ModuleConfig>("crown")};
    LevelConfig level{7, 100};
};

} // namespace vettle
