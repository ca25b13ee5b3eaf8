#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Engine/Scene/Vector.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/GameEnums.h"

namespace vettle {

class RewardItemViewBase;
class UICurrencyComponent;
struct GrantedRewards;
struct PlayerReward;

// Hides new currencies from the currency bars until the player has seen them arrive. The player owns them already.
// Create this right after the rewards were granted.
//     HeldCurrencies held(rewards);
//     ... // the player looks at the cells and claims them
//     CollectAsync(std::move(held), FlightsFrom(cells));
class HeldCurrencies {
public:
    HeldCurrencies() = default;
    explicit HeldCurrencies(const List<Poly<PlayerReward>>& rewards);
    // holds nothing if `granted.isLate`, since the bars already include these rewards
    explicit HeldCurrencies(const GrantedRewards& granted);
    HeldCurrencies(HeldCurrencies&& other) noexcept : _amounts(std::exchange(other._amounts, {})) {}
    HeldCurrencies& operator=(HeldCurrencies other) noexcept;
    ~HeldCurrencies();

    bool IsEmpty() const { return _amounts.empty(); }
    void Release(CurrenciesType type, int amount); // the bars then count up by this amount

private:
    std::map<CurrenciesType, int> _amounts;
};

struct CurrencyFlight {
    CurrenciesType type{};
    int amount = 0;
    Vector2 from; // in world units
};
std::vector<CurrencyFlight> FlightsFrom(const std::vector<RewardItemViewBase*>& cells);

// The visible bar of the topmost window that is not closing. Null if no visible bar shows the currency.
UICurrencyComponent* FindBar(CurrenciesType type);

// Pictures fly to the bar, which counts up when they arrive. Currencies that no bar shows are released at once.
Task<> CollectAsync(HeldCurrencies held, std::vector<CurrencyFlight> flights);

} // namespace vettle
