#include "UI/Rewards/HeldCurrencies.h"

#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/GameServices.h"
#include "Services/Player/GrantedRewards.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "UI/Items/UICurrencyComponent.h"
#include "UI/Rewards/RewardItemViewBase.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

HeldCurrencies::HeldCurrencies(const List<Poly<PlayerReward>>& rewards) {
    for (const Poly<PlayerReward>& reward : rewards)
        if (const auto* const currency = reward.As<CurrencyReward>(); currency && currency->amount > 0) {
            _amounts[currency->type] += currency->amount;
            Services().currencies.HoldBack(currency->type, currency->amount);
        }
}

HeldCurrencies::HeldCurrencies(const GrantedRewards& granted) {
    if (!granted.isLate) *this = HeldCurrencies(granted.rewards);
}

HeldCurrencies& HeldCurrencies::operator=(HeldCurrencies other) noexcept {
    std::swap(_amounts, other._amounts);
    return *this;
}

HeldCurrencies::~HeldCurrencies() {
    while (!_amounts.empty()) Release(_amounts.begin()->first, _amounts.begin()->second);
}

void HeldCurrencies::Release(CurrenciesType type, int amount) {
    const auto held = _amounts.find(type);
    if (held == _amounts.end()) return;
    const int released = std::min(amount, held->second);
    if ((held->second -= released) == 0) _amounts.erase(held);
    if (GameServices* const services = Loop::Current().services) // null if the game has ended
        services->currencies.Release(type, released);
}

std::vector<CurrencyFlight> FlightsFrom(const std::vector<RewardItemViewBase*>& cells) {
    std::vector<CurrencyFlight> flights;
    for (const RewardItemViewBase* cell : cells) {
        const auto* const currency = cell->model ? dynamic_cast<const CurrencyReward*>(cell->model->Reward()) : nullptr;
        if (currency)
            flights.push_back({currency->type, currency->amount, cell->ToWorld()(cell->Rectangle().Centre())});
    }
    return flights;
}

// Windows that others hide take no touches.
static bool IsHidden(const Node& node) {
    const WindowBase* const window = node.FindAbove<WindowBase>();
    return window && !window->group.blocksTouches;
}

UICurrencyComponent* FindBar(CurrenciesType type) {
    UICurrencyComponent* found = nullptr;
    for (UICurrencyComponent* bar : Stage::Current().Root().FindAllBelow<UICurrencyComponent>())
        if (bar->IsActive(type) && !bar->isForOneReward && !IsHidden(*bar)) found = bar;
    return found;
}

static Task<> FlyAsync(std::shared_ptr<HeldCurrencies> held, CurrencyFlight flight) {
    co_await EndOfFrame(); // a window that opens in this frame may have its own bar
    if (UICurrencyComponent* const bar = FindBar(flight.type))
        co_await bar->CollectAsync(flight.type, flight.amount, flight.from).Try(); // the bar may disappear meanwhile
    held->Release(flight.type, flight.amount);
}

Task<> CollectAsync(HeldCurrencies held, std::vector<CurrencyFlight> flights) {
    const auto shared = std::make_shared<HeldCurrencies>(std::move(held));
    std::vector<Task<>> arrivals;
    for (const CurrencyFlight& flight : flights) arrivals.push_back(FlyAsync(shared, flight));
    co_await WhenAll(std::move(arrivals));
}

} // namespace vettle
