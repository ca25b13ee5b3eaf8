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

// Currencies that the player owns and has not seen arrive yet: no bar counts them while this lives. Make one right
// after the rewards were granted.
//     HeldCurrencies held(rewards);
//     ... // the player looks at the cells and claims them
//     CollectAsync(std::move(held), FlightsFrom(cells));
class HeldCurrencies {
public:
    HeldCurrencies() = default;
    explicit HeldCurrencies(const List<Poly<PlayerReward>>& rewards);
    explicit HeldCurrencies(const GrantedRewards& granted); // late news: none
    HeldCurrencies(HeldCurrencies&& other) noexcept : _amounts(std::exchange(other._amounts, {})) {}
    HeldCurrencies& operator=(HeldCurrencies other) noexcept;
    ~HeldCurrencies();

    bool IsEmpty() const { return _amounts.empty(); }
    void Release(CurrenciesType type, int amount); // bars count up to it

private:
    std::map<CurrenciesType, int> _amounts;
};

struct CurrencyFlight {
    CurrenciesType type{};
    int amount = 0;
    Vector2 from; // in the world
};
std::vector<CurrencyFlight> FlightsFrom(const std::vector<RewardItemViewBase*>& cells);

// The one that the player sees, of the topmost window that stays. Null if none shows the currency.
UICurrencyComponent* FindBar(CurrenciesType type);

// Pictures fly to the bar, which counts up as they arrive. What has no place there is counted at once.
Task<> CollectAsync(HeldCurrencies held, std::vector<CurrencyFlight> flights);

} // namespace vettle
