#include "Services/Scene/FrameService.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Player/KeyRegisterService.h"
#include "SharedCode/Player/PlayerSettingActions.h"
#include "SharedCode/Player/PlayerSettings.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "Tests/Services/TestBackend.h"
#include "Tests/Services/TestResources.h"

#include <gtest/gtest.h>

namespace vettle {

TEST(FrameService, ShowsTheDotWhileASpecialFrameIsNotUsed) {
    Loop loop;
    ProgressionEventHub hub;
    TestBackend backend;
    KeyRegisterService keys;
    FrameService frames(keys, hub, backend);
    EXPECT_EQ(frames.GetSelectedFrameType(), ProfileFrameType::DefaultFrame); // before there is a player

    PlayerModel& player = backend.StartSession();
    player.Messages().ConnectTo(&hub);
    std::vector<ProfileFrameType> selected;
    frames.frameSelected.Add([&](ProfileFrameType type) { selected.push_back(type); });
    player.ProfileFrames().acquieredFrames.Add(ProfileFrameType::BetaPlayerFrame);
    player.Publish(FramesUpdatedMessage{});
    EXPECT_EQ(keys.TryGetIsOn(FrameService::avatarLabel), true);

    KeyRegisterService keysOfNextStart;
    FrameService framesOfNextStart(keysOfNextStart, hub, backend);
    NoResources resources;
    framesOfNextStart.Retain(resources);
    EXPECT_EQ(keysOfNextStart.TryGetIsOn(FrameService::avatarLabel), true);

    for (const ProfileFrameType type : {ProfileFrameType::BetaPlayerFrame, ProfileFrameType::DefaultFrame}) {
        player.ProfileFrames().selectedFrame = type;
        player.Publish(ProfileFrameSelectedMessage{type});
    }
    EXPECT_EQ(selected, std::vector{ProfileFrameType::BetaPlayerFrame});
    EXPECT_EQ(keys.TryGetIsOn(FrameService::avatarLabel), false) << "the special frame is in use";
}

} // namespace vettle
