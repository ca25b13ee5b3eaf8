#pragma once

#include "Platform/Model/Reward.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "SharedCode/Rewards/RewardSource.h"

namespace vettle {

class GrantRecorder;
struct MetaResourceBase;
struct PlayerModel;

// Something of value that a player can be given. Whoever grants it has made the checks: a reward that cannot be applied
// logs an error and changes nothing.
struct PlayerReward : PlayerRewardRoot {
    void Grant(PlayerModelBase& player, const RewardSource& source) const final;
    bool CanBeGranted(const PlayerModelBase& player) const final;
    void Consume(PlayerModel& player, const RewardSource& source) const;
    void Consume(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const;

    // How much of that resource it would grant now; none if it grants something else.
    virtual std::optional<int> TryGetGrantedAmount(PlayerModel&, const MetaResourceBase&) const { return {}; }
    // One reward in place of two of a kind. Null if they stay apart.
    virtual Poly<PlayerReward> MergedWith(const PlayerReward&) const { return {}; }

    static void Describe(Record<PlayerReward>& record);

protected:
    // Whether it would change anything now. The configuration has all that it names.
    virtual bool IsOfUse(PlayerModel&) const { return true; }
    // Records what was really granted: itself, or the rewards that it stands for.
    virtual void ConsumeCore(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const = 0;
};

// All of a list, in its order. Gaps in it are passed over.
void ConsumeAll(const List<Poly<PlayerReward>>& rewards, PlayerModel& player, const RewardSource& source,
                GrantRecorder& grants);

// An unlock: it lasts, and it knows whether it is in effect already.
struct IPermanentMetaReward : PlayerReward {
    virtual bool IsConsumed(PlayerModel& player) const = 0;
};

// An amount of something that screens show with an icon of its own.
struct ICurrencyStaticDataLinkedReward : PlayerReward {
    int amount = 0;

    ICurrencyStaticDataLinkedReward() = default;
    explicit ICurrencyStaticDataLinkedReward(int amount) : amount(amount) {}
};

// Nothing is drawn more often for one reward, whatever a client asks for: a longer list could not be saved.
inline constexpr int kMostDraws = 16'384;

// Stands for other rewards, which follow from chance or from the events that run.
struct IResolvableMetaReward : PlayerReward {
    virtual List<Poly<PlayerReward>> ResolveRewardsToView(PlayerModel& player) const = 0;
    // What it would grant now. Drawn by chance, they are drawn for good.
    virtual List<Poly<PlayerReward>> ResolveRewardsForPurchase(PlayerModel& player) const = 0;
};

// What one action has granted, in its order, for the screens that show it.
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
