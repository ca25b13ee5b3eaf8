#pragma once

#include "Platform/Model/Reward.h"
#include "Platform/Records/RecordFwd.h"
#include "Platform/Values/List.h"
#include "SharedCode/Rewards/RewardSource.h"

namespace vettle {

struct PlayerModel;
class GrantRecorder;

// Something of value that a player can be given. Whoever grants it has made the checks: a reward that cannot be applied
// logs an error and changes nothing.
struct PlayerReward : PlayerRewardRoot {
    void Grant(PlayerModelBase& player, const RewardSource& source) const final;
    void Consume(PlayerModel& player, const RewardSource& source) const;
    void Consume(PlayerModel& player, const RewardSource& source, GrantRecorder& grants) const {
        ConsumeCore(player, source, grants);
    }

    static void Describe(Record<PlayerReward>& record);

protected:
    // Records what was really granted: itself, or the rewards that it stands for.
    virtual void ConsumeCore(PlayerModel&, const RewardSource&, GrantRecorder&) const {
        throw std::logic_error("not built yet");
    }
};

// What one action has granted, in its order, for the screens that show it.
class GrantRecorder {
public:
    template <std::derived_from<PlayerReward> Reward> void Record(const Reward& reward) {
        if (_isRecording) rewards.Add(reward);
    }
    static GrantRecorder None() { return GrantRecorder(false); }

    GrantRecorder() = default;
    List<Poly<PlayerReward>> rewards = Empty;

private:
    explicit GrantRecorder(bool isRecording) : _isRecording(isRecording) {}
    bool _isRecording = true;
};

} // namespace vettle
