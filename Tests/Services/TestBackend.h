#pragma once

#include "Platform/Backend/Session.h"
#include "Platform/Engine/Core/Files.h"
#include "Platform/Model/Action.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

// A session that never starts, for services that subscribe to one.
struct IdleParts {
    BackendGame game;
    MemoryFiles files;
    SystemClock clock;
};
struct IdleSession : private IdleParts, Session {
    IdleSession() : Session(game, files, clock, "test") {}
};

// A backend without a server: actions change the only player directly.
struct TestBackend : BackendClient {
    PlayerModel* PlayerUnchecked() const override { return player.get(); }
    ActionOutcome ExecuteAction(const Poly<PlayerActionRoot>& action) override { return action->Run(*player, true); }
    ActionOutcome DryExecuteAction(const Poly<PlayerActionRoot>& action) override {
        return action->Run(*player, false);
    }
    bool Initialize() override { return true; }
    Session& Connection() override { return session; }
    ConnectionHealthType ConnectionHealth() const override { return health; }
    const Language* ActiveLanguage() const override { return language ? &*language : nullptr; }
    void SetCurrentLanguage(LanguageId id) override {
        language->languageId = id;
        onActiveLanguageChanged.Raise();
    }

    PlayerModel& StartSession() {
        player = std::make_unique<PlayerModel>();
        player->SetActiveConfig(config);
        return *player;
    }

    const std::shared_ptr<SharedGameConfig> config = std::make_shared<SharedGameConfig>();
    std::unique_ptr<PlayerModel> player;
    std::optional<Language> language;
    ConnectionHealthType health{};
    IdleSession session;
};

} // namespace vettle
