#pragma once

#include "Architecture/Backend/BackendClient.h"
#include "Platform/Model/Action.h"

namespace vettle {

// A session that never begins.
struct TestBackend : BackendClient {
    PlayerModel* PlayerUnchecked() const override { return nullptr; }
    ActionOutcome ExecuteAction(const Poly<PlayerActionRoot>&) override { return PlatformResult::UnknownError; }
    ConnectionHealthType ConnectionHealth() const override { return health; }
    const Language* ActiveLanguage() const override { return nullptr; }
    void SetCurrentLanguage(LanguageId) override {}

    ConnectionHealthType health{};
};

} // namespace vettle
