#include "Gameplay/Battles/BattleSurroundings.h"

#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/Format.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Player/ActionResult.h"

namespace vettle {

const PlayerModel* BattleSurroundings::PlayerUnchecked() const {
    return backend ? backend->PlayerUnchecked() : nullptr;
}

bool BattleSurroundings::IsConnected() const {
    return !backend || backend->ConnectionHealth() != ConnectionHealthType::NotConnected;
}

bool BattleSurroundings::TryExecute(const Poly<PlayerActionRoot>& action, std::string_view name) const {
    if (!PlayerUnchecked()) return false;
    const ActionOutcome outcome = backend->ExecuteAction(action);
    if (outcome == ActionResult::Success) return true;
    LogError(Format("{0} failed: {1}", name, outcome.Name()));
    return false;
}

} // namespace vettle
