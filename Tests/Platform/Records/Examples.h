// A few members of real records, and what the descriptions can say.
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

struct CurrencySaveData {
    CurrenciesType type{};
    int amount = 0;

    static void Describe(Record<CurrencySaveData>& record);
};

struct RobotSaveData {
    Text id;
    List<Text> modules;
    int level = 0;

    static void Describe(Record<RobotSaveData>& record);
};

class PlayerReward : public Polymorphic {
public:
    virtual int Amount() const = 0;
    static void Describe(Record<PlayerReward>& record);
};

class CurrencyReward : public PlayerReward {
public:
    CurrencyReward() = default;
    CurrencyReward(CurrenciesType type, int amount) : _type(type), _amount(amount) {}
    int Amount() const override { return _amount; }
    static void Describe(Record<CurrencyReward>& record);

private:
    CurrenciesType _type{};
    int _amount = 0;
};

class ActiveBattleBase : public Polymorphic {
public:
    bool isFinished = false;
    static void Describe(Record<ActiveBattleBase>& record);
};

class SagaActiveBattle : public ActiveBattleBase {
public:
    List<Poly<PlayerReward>> rewardsDefeat;
    static void Describe(Record<SagaActiveBattle>& record);
};

struct ModuleTemplateId : StringId<ModuleTemplateId> {
    using StringId::StringId;
};
struct ModuleSharedData { // a row with a string key
    ModuleTemplateId id;
    ConfigRef<ModuleSharedData> upgradesTo;
    static void Describe(Record<ModuleSharedData>& record);
};
struct ArtifactLevelConfig { // a row with a number as its key
    int level = 0;
    static void Describe(Record<ArtifactLevelConfig>& record);
};

VETTLE_CLOSED_ENUM(ClientSlot, "ClientSlotGame", None = -1, TournamentLeague = 11);
VETTLE_NAMED_ENUM(Rarity, "GameConfig.Rarity", Common, Rare);

struct RankRarityId { // a key of two members
    int rank = 0;
    Rarity rarity{};
    std::size_t Hash() const { return HashOf(rank, rarity); }
    bool operator==(const RankRarityId&) const = default;
    static void Describe(Record<RankRarityId>& record);
};

// One member of each form.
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
    OrderedMap<RankRarityId, Owned<CurrencySaveData>> map;
    OrderedSet<int> set;
    Queue<Poly<PlayerReward>> queue;
    ConfigPtr<ModuleSharedData> module;
    ConfigPtr<ArtifactLevelConfig> artifactLevel;
    ConfigRef<ModuleSharedData> reference;
    List<ConfigContent<ModuleSharedData>> contents;
    RankRarityId rankRarity;
    int steps = 0; // after reading
    static void Describe(Record<AllForms>& record);
};

} // namespace vettle
