// A game that has only gold, and a session for it with a clock that the test controls.
#pragma once

#include "Platform/Backend/Session.h"
#include "Platform/Engine/Core/Files.h"
#include "Platform/Model/Offers.h"
#include "Platform/Model/PlayerStatisticsBase.h"

#include <gmock/gmock.h>

namespace vettle {

struct TinyPlayer : PlayerModelBase {
    EntityId id;
    Text name;
    int gold = 0;
    int ticks = 0;
    int restores = 0;
    Owned<PlayerStatisticsBase> stats = New;
    Owned<OfferGroupsModelBase> groups = New;

    EntityId PlayerId() const override { return id; }
    void SetPlayerId(EntityId given) override { id = given; }
    const Text& PlayerName() const override { return name; }
    void SetPlayerName(Text given) override { name = std::move(given); }
    int PlayerLevel() const override { return 1; }
    static inline SchemaVersions schema; // the versions that the simulated build supports
    static inline void (*migrate)(TinyPlayer& player) = nullptr;
    SchemaVersions SupportedSchemaVersions() const override { return schema; }
    void MigrateToNextVersion(int) override { migrate(*this); }
    PlayerStatisticsBase& BaseStatistics() override { return *stats; }
    OfferGroupsModelBase& BaseOfferGroups() override { return *groups; }
    void GameInitializeNewPlayerModel(EpochTime, EntityId given, Text made) override { id = given, name = made; }
    void GameOnInitialLogin() override { gold = 100; }
    void GameOnRestoredFromPersistedState(ModelDuration) override { ++restores; }
    void GameTick() override { ++ticks; }
    void GameGrantPurchase(const List<Poly<PlayerRewardRoot>>&, const Text&) override { gold += 1000; }
    OfferGroupList GetOfferGroupsToActivate() const override { return Empty; }
    static void Describe(Record<TinyPlayer>& record);
};

struct GoldMessage {
    int gold;
};

// Adds gold. `trick` selects an additional error.
VETTLE_ENUM(Trick, None, FailsAfterTheChange, Throws, ThrowsOnTheServer, ChangesTheServerOnly);
struct EarnAction : ClientActionRoot {
    int amount = 0;
    Trick trick = Trick::None;

    EarnAction() = default;
    explicit EarnAction(int amount, Trick trick = Trick::None) : amount(amount), trick(trick) {}
    ActionOutcome Run(PlayerModelBase& player, bool commit) const override;
    static void Describe(Record<EarnAction>& record);
};

// Doubles the gold, so the result depends on its order among other actions.
struct GiftAction : ActionOf<ActionKind::SynchronizedServer> {
    ActionOutcome Run(PlayerModelBase& player, bool commit) const override;
    static void Describe(Record<GiftAction>& record);
};

struct GiftRequest : BackendMessage {
    static void Describe(Record<GiftRequest>& record);
};

struct GoldBar : BackendPurchaseContent {
    List<Poly<PlayerRewardRoot>> PurchaseRewards() const override { return Empty; }
    static void Describe(Record<GoldBar>& record);
};

// Answers each request with a gift, and counts the gifts.
struct GiftShop : ServerFeature {
    int gifts = 0;

    std::string_view Name() const override { return "GiftShop"; }
    std::string Save() const override { return std::to_string(gifts); }
    void Load(std::string_view saved) override { gifts = saved.empty() ? 0 : std::stoi(std::string(saved)); }
    bool Receive(const BackendMessage& request, ServerContext& context) override;
};

struct TinyDivision : DivisionModelBase {
    int score = 0;

    std::vector<DivisionParticipantStateBase*> AllParticipants() override { return {}; }
    const BackendDivisionScore& ComputeScore(int) const override { throw std::logic_error("nobody is here"); }
    static void Describe(Record<TinyDivision>& record);
};

struct ScoreAction : BackendDivisionAction {
    ActionOutcome Execute(DivisionModelBase& division, bool commit) const override;
    static void Describe(Record<ScoreAction>& record);
};

struct TinyConfig : SharedConfigBase {
    std::span<const ConfigEntry> Entries() const override { return {}; }
    std::shared_ptr<SharedConfigBase> Copy() const override { return std::make_shared<TinyConfig>(*this); }
};

// Can be used by several threads: the session writes slow files in the background.
struct SharedFiles : Files {
    bool IsSlow() const override { return isSlow; }
    bool Exists(const std::string& name) const override {
        const std::scoped_lock lock(mutex);
        return all.Exists(name);
    }
    std::optional<std::string> Read(const std::string& name) const override {
        if (isUnreadable) throw std::runtime_error("unreadable");
        const std::scoped_lock lock(mutex);
        return all.Read(name);
    }
    void Write(const std::string& name, std::string_view bytes) override {
        for (int i = 0; i < 5000 && isBusy; ++i) std::this_thread::sleep_for(std::chrono::milliseconds(1));
        const std::scoped_lock lock(mutex);
        all.Write(name, bytes);
    }
    void Delete(const std::string& name) override {
        const std::scoped_lock lock(mutex);
        all.Delete(name);
    }
    std::vector<std::string> Names() const override {
        const std::scoped_lock lock(mutex);
        return all.Names();
    }
    mutable std::mutex mutex;
    MemoryFiles all;
    bool isSlow = false, isUnreadable = false;
    std::atomic<bool> isBusy = false; // if true, writes take five seconds
};

struct SessionTest : testing::Test {
    SessionTest();

    Session& Open(); // starts the game with the current files
    void Close() { session.reset(); }
    void Kill();                               // ends the game without saving
    void Pass(std::chrono::milliseconds time); // in frames of 100 ms
    const TinyPlayer& Player() { return dynamic_cast<const TinyPlayer&>(*session->Player()); }
    int Earn(int amount, Trick trick = Trick::None); // returns the player's gold

    BackendGame game;
    SharedFiles files;
    struct : WallClock {
        UtcTime now{std::chrono::sys_days(std::chrono::year(2024) / 3 / 1)};
        UtcTime UtcNow() const override { return now; }
        std::chrono::seconds OffsetAt(UtcTime) const override { return {}; }
    } clock;
    std::unique_ptr<Session> session;
    std::vector<std::string> events; // the session's events in order
};

} // namespace vettle
