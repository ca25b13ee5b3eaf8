#pragma once

#include "Platform/Model/Reward.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "SharedCode/Rewards/RewardSource.h"

namespace vettle {

class GrantRecorder;
struct MetaResourceBase;
struct PlayerModel;

// Something of value that the game can grant to a player. The caller checks first whether it can be granted. A reward
// that can't be granted logs an error and changes nothing.
struct PlayerReward : PlayerRewardRoot {
    void Grant(PlayerModelBase& player, const RewardSource& source) const final;
    bool CanBeGranted(const PlayerModelBase& player) const final;
    // Grants the reward to the player.
    void Consume(PlayerModel& player, const RewardSource& source) const;
    void Consume(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const;

    // Returns how much of the resource the reward would grant now, or nothing if it grants something else.
    virtual std::optional<int> TryGetGrantedAmount(const PlayerModel&, const MetaResourceBase&) const { return {}; }
    // Returns one reward that replaces both. Null if they can't be merged.
    virtual Poly<PlayerReward> MergedWith(const PlayerReward&) const { return {}; }

    static void Describe(Record<PlayerReward>& record);

protected:
    // Returns false if granting the reward now would change nothing. Called only if the configuration has everything
    // that the reward refers to.
    virtual bool IsUseful(const PlayerModel&) const { return true; }
    // Grants the reward and records what was granted: the reward itself, or the rewards that replace it.
    virtual void ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const = 0;
};

// Grants all rewards in their order. Null entries are skipped.
void ConsumeAll(const List<Poly<PlayerReward>>& rewards, PlayerModel& player, const RewardSource& source,
                GrantRecorder& grants);

// A permanent unlock. `IsConsumed` returns true if it is in effect already.
struct IPermanentMetaReward : PlayerReward {
    virtual bool IsConsumed(const PlayerModel& player) const = 0;
};

// An amount of something that has its own icon on screens.
struct ICurrencyStaticDataLinkedReward : PlayerReward {
    int amount = 0;

    ICurrencyStaticDataLinkedReward() = default;
    explicit ICurrencyStaticDataLinkedReward(int amount) : amount(amount) {}
};

// Limits the random draws for one reward, even if a client asks for more: a longer list could not be saved.
inline constexpr int kMaxDraws = 16'384;

// Is replaced by other rewards, which depend on chance or on the running events.
struct IResolvableMetaReward : PlayerReward {
    virtual List<Poly<PlayerReward>> ResolveRewardsToView(const PlayerModel& player) const = 0;
    // Returns the rewards to grant now. Random rewards are drawn by this call, and the next call draws others.
    virtual List<Poly<PlayerReward>> ResolveRewardsForPurchase(PlayerModel& player) const = 0;
};

// Records the rewards that one action grants, in their order, for the screens that show them.
class GrantRecorder {
public:
    template <std::derived_from<PlayerReward> Reward> void Record(const Reward& reward) {
        if (_isRecording) rewards.Add(reward);
    }
    void RecordAll(const GrantRecorder& others) {
        if (_isRecording) rewards.AddRange(others.rewards);
    }
    static GrantRecorder None() { return GrantRecorder(false); }

    GrantRecorder() = default;
    List<Poly<PlayerReward>> rewards = Empty;

private:
    explicit GrantRecorder(bool isRecording) : _isRecording(isRecording) {}
    bool _isRecording = true;
};

} // namespace vettle
