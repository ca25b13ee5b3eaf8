#pragma once

#include "Platform/Values/Enum.h"
#include "Platform/Values/Owned.h"
#include "SharedCode/Config/GameEnums.h"
#include "SharedCode/Player/PlayerAction.h"

namespace vettle {

struct MetaResourceBase;

VETTLE_ENUM(CurrencyUpdateMethod, Add = 0, Set);

// Changes a balance by an amount that the client chooses. The server is notified, since the rules can't verify the
// amount.
class UpdateCurrencyAction : public PlayerAction {
public:
    UpdateCurrencyAction() = default;
    UpdateCurrencyAction(CurrenciesType type, int amount, bool forced, int analyticsItemType)
        : _type(type), _amount(amount), _forced(forced), _analyticsItemType(analyticsItemType) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<UpdateCurrencyAction>& record);

private:
    CurrenciesType _type{};
    int _amount = 0;
    bool _forced = false; // sets the balance instead of adding to it
    int _analyticsItemType = 0;
};

class UpdateCurrencyCheatServerAction : public PlayerSynchronizedServerAction {
public:
    UpdateCurrencyCheatServerAction() = default;
    UpdateCurrencyCheatServerAction(CurrenciesType type, int amount, CurrencyUpdateMethod method)
        : _type(type), _amount(amount), _updateMethod(method) {}

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<UpdateCurrencyCheatServerAction>& record);

private:
    CurrenciesType _type{};
    int _amount = 0;
    CurrencyUpdateMethod _updateMethod{};
};

// Buys the missing amount of a resource.
class ResourceConversionAction : public PlayerAction {
public:
    ResourceConversionAction();
    ResourceConversionAction(Poly<MetaResourceBase> requested, int requiredAmount);

    ActionOutcome Execute(PlayerModel& player, bool commit) const override;
    static void Describe(Record<ResourceConversionAction>& record);

private:
    Poly<MetaResourceBase> _requestedMetaResource;
    int _requiredAmount = 0;
};

} // namespace vettle
