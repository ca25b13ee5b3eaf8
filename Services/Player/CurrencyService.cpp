#include "Services/Player/CurrencyService.h"

#include "Platform/Engine/Core/Log.h"
#include "Services/Events/ProgressionEventHub.h"
#include "Services/Player/CurrenciesResourceProvider.h"
#include "Services/Player/CurrencyCollector.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/CurrencyActions.h"
#include "SharedCode/Currencies/CurrencyMessages.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {

CurrencyService::CurrencyService(ProgressionEventHub& hub, BackendClient& backend)
    : _backend(backend), _updated(hub.Listen<&CurrencyService::OnCurrencyUpdated>(*this)) {}

void CurrencyService::Retain(IAssetResourceContainer& resourceContainer) {
    _resources = resourceContainer.GetResourceProvider<CurrenciesResourceProvider>();
}

bool CurrencyService::IsEnough(CurrenciesType type, int amount) const {
    return _backend.Player().Currencies().IsEnough(type, amount);
}

bool CurrencyService::CurrentPlayerHasAny(CurrenciesType type) const {
    const PlayerModel* const player = _backend.PlayerUnchecked();
    return player && player->Currencies().IsEnough(type, 1);
}

int CurrencyService::GetAmount(CurrenciesType type) const { return _backend.Player().Currencies().GetAmount(type); }

void CurrencyService::HoldBack(CurrenciesType type, int amount) {
    _heldBack[type] += amount;
    onCurrencyUpdated.Raise(GetCurrency(type));
}

void CurrencyService::Release(CurrenciesType type, int amount) {
    _heldBack[type] -= amount;
    onCurrencyArrived.Raise(type, amount);
}

int CurrencyService::GetShownAmount(CurrenciesType type) const {
    const auto held = _heldBack.find(type);
    return std::max(0, GetAmount(type) - (held == _heldBack.end() ? 0 : held->second));
}

const StandaloneCurrencyStaticData* CurrencyService::GetCurrencyStaticData(CurrenciesType type) const {
    return _resources ? _resources->GetStaticData(type) : nullptr;
}

CurrencyContainer CurrencyService::GetCurrency(CurrenciesType type) const {
    return {GetCurrencyStaticData(type), {type, GetAmount(type)}};
}

ActionOutcome CurrencyService::TrySpend(CurrenciesType type, int amount, ItemType itemType) {
    LogInfo("Spend itemType: " + ToName(type) + " amount: " + std::to_string(amount));
    return UpdateAmount(type, itemType, -amount, false);
}

ActionOutcome CurrencyService::TryAdd(CurrenciesType type, int amount, ItemType itemType) {
    LogInfo("Add itemType: " + ToName(type) + " amount: " + std::to_string(amount));
    return UpdateAmount(type, itemType, amount, false);
}

ActionOutcome CurrencyService::UpdateAmount(CurrenciesType type, ItemType itemType, int amount, bool isForced) {
    if (type == CurrenciesType::XP)
        throw std::invalid_argument("XP currency is forbidden for consume. Use PlayerExperienceReward instead.");
    const ActionOutcome outcome =
        _backend.ExecuteAction(UpdateCurrencyAction(type, amount, isForced, static_cast<int>(itemType)));
    LogInfo("Update itemType: " + ToName(type) + " amount: " + std::to_string(amount) +
            " forced: " + (isForced ? "True" : "False"));
    return outcome;
}

void CurrencyService::OnCurrencyUpdated(const CurrencyUpdatedMessage& message) {
    if (message.amount <= 0) onCurrencySpent.Raise(-message.amount, message.type);
    onCurrencyUpdated.Raise(GetCurrency(message.type));
}

Task<> CurrencyService::PlayCollectionAnimationAsync(CurrenciesType type, Vector2 start, Vector2 end, Duration length,
                                                     int count, CancelToken token) {
    const StandaloneCurrencyStaticData* const look = GetCurrencyStaticData(type);
    if (!look) throw std::invalid_argument("no static data for currency " + ToName(type));
    const SpriteId coin =
        look->coinTemplate.IsEmpty() ? look->commonData.sprite : SpriteId(look->coinTemplate.AsText());
    return PlayCustomCollectionAnimationAsync(coin, start, end, length, count, std::move(token));
}

Task<> CurrencyService::PlayCustomCollectionAnimationAsync(SpriteId coin, Vector2 start, Vector2 end, Duration length,
                                                           int count, CancelToken token) {
    struct CollectorGuard { // destroys the collector even if the flight is cancelled
        const Handle<CurrencyCollector> collector{CurrencyCollector::Create()};
        ~CollectorGuard() {
            if (collector) collector->Destroy();
        }
    };
    const CollectorGuard guard;
    co_await guard.collector->ExecuteAsync(std::move(coin), start, end, length, count).With(std::move(token));
}

} // namespace vettle
