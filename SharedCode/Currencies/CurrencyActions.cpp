#include "SharedCode/Currencies/CurrencyActions.h"

#include "Platform/Records/Record.h"
#include "SharedCode/Currencies/CurrenciesData.h"
#include "SharedCode/Currencies/CurrencyMessages.h"
#include "SharedCode/Currencies/MetaResources.h"
#include "SharedCode/Currencies/ResourceConversion.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerServerListener.h"
#include "SharedCode/Player/RiskyCurrencyAccrual.h"
#include "SharedCode/Rewards/PlayerReward.h"

namespace vettle {

ActionOutcome UpdateCurrencyAction::Execute(PlayerModel& player, bool commit) const {
    if (_type == CurrenciesType::None || !NamesOf(_type).Find(static_cast<int>(_type)))
        return PlatformResult::UnknownError;
    if (!commit) return ActionResult::Success;
    const RiskyCurrencyTransactionGroup group = GroupOfAnalyticsItem(_analyticsItemType);
    const RewardSource source{.source = group == RiskyCurrencyTransactionGroup::SagaMilestones ? "saga"
                                        : group == RiskyCurrencyTransactionGroup::Tutorial     ? "tutorial"
                                                                                               : "cheats"};
    CurrenciesData& currencies = player.Currencies();
    const std::int64_t before = currencies.GetAmount(_type);
    if (_forced)
        currencies.SetCurrency(_type, _amount, player, source);
    else
        currencies.AddCurrency(_type, _amount, player, source);
    player.ServerListener().OnRiskyCurrencyTransaction(group, _type, currencies.GetAmount(_type) - before);
    return ActionResult::Success;
}

ActionOutcome UpdateCurrencyCheatServerAction::Execute(PlayerModel& player, bool commit) const {
    const bool isSet = _updateMethod == CurrencyUpdateMethod::Set;
    if (!isSet && _updateMethod != CurrencyUpdateMethod::Add) return PlatformResult::UnknownError;
    if (commit && isSet) player.Currencies().SetCurrency(_type, _amount, player, CheatRewardSource);
    if (commit && !isSet) player.Currencies().AddCurrency(_type, _amount, player, CheatRewardSource);
    return ActionResult::Success;
}

ResourceConversionAction::ResourceConversionAction() = default;
ResourceConversionAction::ResourceConversionAction(Poly<MetaResourceBase> requested, int requiredAmount)
    : _requestedMetaResource(std::move(requested)), _requiredAmount(requiredAmount) {}

ActionOutcome ResourceConversionAction::Execute(PlayerModel& player, bool commit) const {
    if (!_requestedMetaResource) return ActionResult::UnknownError;
    const auto conversion = ResolveConversion(_requestedMetaResource, _requiredAmount, player);
    if (!conversion) return ActionResult::UnknownError;
    const auto [spend, spendAmount, grant, grantAmount, source] = *conversion;
    constexpr std::int64_t kMaxAmount = std::numeric_limits<int>::max();
    if (spend->GetOwned(player) < spendAmount || spendAmount > kMaxAmount || grantAmount > kMaxAmount)
        return ActionResult::NotEnoughResources;
    const int gain = static_cast<int>(grantAmount);
    const Poly<PlayerReward> reward = grant->CreateGrantReward(gain);
    if (!reward->CanBeGranted(player)) return ActionResult::UnknownError; // for example keys of an event that has ended
    if (!commit) return ActionResult::Success;

    spend->TrySpend(player, static_cast<int>(spendAmount), source);
    reward->Consume(player, source);
    player.Publish(ResourceConvertedMessage{grant, gain});
    return ActionResult::Success;
}

void UpdateCurrencyAction::Describe(Record<UpdateCurrencyAction>& record) {
    record.Code(115);
    record.Member(1, "_type", &UpdateCurrencyAction::_type);
    record.Member(2, "_amount", &UpdateCurrencyAction::_amount);
    record.Member(3, "_forced", &UpdateCurrencyAction::_forced);
    record.Member(4, "_analyticsItemType", &UpdateCurrencyAction::_analyticsItemType);
}

void UpdateCurrencyCheatServerAction::Describe(Record<UpdateCurrencyCheatServerAction>& record) {
    record.Code(180);
    record.Member(1, "_type", &UpdateCurrencyCheatServerAction::_type);
    record.Member(2, "_amount", &UpdateCurrencyCheatServerAction::_amount);
    record.Member(3, "_updateMethod", &UpdateCurrencyCheatServerAction::_updateMethod);
}

void ResourceConversionAction::Describe(Record<ResourceConversionAction>& record) {
    record.Code(154);
    record.Member(1, "_requestedMetaResource", &ResourceConversionAction::_requestedMetaResource);
    record.Member(2, "_requiredAmount", &ResourceConversionAction::_requiredAmount);
}

} // namespace vettle
