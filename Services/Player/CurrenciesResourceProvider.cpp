#include "Services/Player/CurrenciesResourceProvider.h"

namespace vettle {
namespace {

using CurrencyLook = StandaloneCurrencyStaticData;

const CurrencyStaticData* CommonData(const CurrencyLook* look) { return look ? &look->commonData : nullptr; }

} // namespace

const CurrencyLook* CurrenciesResourceProvider::GetStaticData(CurrenciesType type) const {
    const CurrencyLook* const look = _looks.Find(ToName(type));
    return look && look->isShown ? look : nullptr;
}

const CurrencyStaticData* CurrenciesResourceProvider::GetStaticData(const CurrencyReward& reward) const {
    return CommonData(GetStaticData(reward.type));
}
const CurrencyStaticData* CurrenciesResourceProvider::GetStaticData(const PlayerExperienceReward&) const {
    return CommonData(GetStaticData(CurrenciesType::XP));
}

} // namespace vettle
