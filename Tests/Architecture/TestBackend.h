#pragma once

#include "Architecture/Backend/BackendClient.h"
#include "Platform/Model/Action.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

// A session without a server: actions run on the one player.
struct TestBackend : BackendClient {
    PlayerModel* PlayerUnchecked() const override { return player.get(); }
    ActionOutcome ExecuteAction(const Poly<PlayerActionRoot>& action) override { return action->Run(*player, true); }
    ActionOutcome DryExecuteAction(const Poly<PlayerActionRoot>& action) override {
        return action->Run(*player, false);
    }
    bool Initialize() override { return true; }
    Session& Connection() override { throw std::logic_error("a test backend has no session"); }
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
};

} // namespace vettle
