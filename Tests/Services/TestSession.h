#pragma once

#include "Platform/Device/Device.h"
#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Model/ConfigValidationResult.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Session/GameBackend.h"
#include "SharedCode/Config/Parsing/GameConfigBuild.h"
#include "SharedCode/Config/ServerGameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/ActionResult.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardCheats.h"

#include <gtest/gtest.h>

namespace vettle {

struct DeveloperDevice : TestDevice { // accepts cheats
    DeveloperDevice() : TestDevice(UtcTime(std::chrono::sys_days(std::chrono::year(2024) / 3 / 1))) {
        system.isDebugBuild = true;
    }
};

// A new player with the game's own configuration, and a server that replays all actions. `edit` can change the
// configuration of each session.
struct TestSession {
    explicit TestSession(std::function<void(SharedGameConfig&)> edit = [](SharedGameConfig&) {})
        : edit(std::move(edit)) {
        backend.Initialize();
        Session& session = backend.Connection();
        session.comparesEveryFrame = true;
        session.started.Add([this] { backend.Connection().Messages().ConnectTo(&hub); });
        session.failedToStart.Add([](const ConnectionLost& why) { ADD_FAILURE() << why.text; });
        session.Connect();
        Pass();
    }
    void Reconnect() {
        backend.Connection().faults.Set("loss:+FailedToConnect*1");
        Pass();
        backend.Connection().Connect();
        Pass();
    }
    void Pass() {
        for (int frame = 0; frame < 4; ++frame) loop.Frame(Seconds(0.05));
    }
    bool Do(const Poly<PlayerActionRoot>& action) { return backend.ExecuteAction(action) == ActionResult::Success; }
    // The first blueprint creates the module itself.
    void Grant(const ModuleTemplateId& module, int count = 1) {
        EXPECT_TRUE(Do(CreateBlueprintCheatAction(module, count)));
    }

    LoadedConfig LoadConfig() {
        ConfigValidationResult problems;
        const GameConfigs configs = BuildGameConfigs(SourceFetcherProvider(GameFile("Content/Config")), problems);
        edit(*configs.shared);
        if (editEvents) editEvents(*configs.server);
        return {.shared = configs.shared,
                .server = configs.server,
                .baselineHash = {.low = ++sessions},
                .patchesHash = {},
                .experiments = {}};
    }

    const std::function<void(SharedGameConfig&)> edit;
    std::function<void(ServerGameConfig&)> editEvents;
    std::uint64_t sessions = 0;
    Loop loop;
    DeveloperDevice device;
    GameBackend backend{device, [this] { return LoadConfig(); }};
    ProgressionEventHub hub;
};

} // namespace vettle
