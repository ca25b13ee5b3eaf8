#include "Services/Player/CurrenciesResourceProvider.h"

namespace vettle {
namespace {

using Look = StandaloneCurrencyStaticData;

const CurrencyStaticData* CommonData(const Look* look) { return look ? &look->commonData : nullptr; }

} // namespace

const Look* CurrenciesResourceProvider::GetStaticData(CurrenciesType type) const {
    const Look* const look = _looks.Find(ToName(type));
    return look && look->isShown ? look : nullptr;
}

const CurrencyStaticData* CurrenciesResourceProvider::GetStaticData(const CurrencyReward& reward) const {
    return CommonData(GetStaticData(reward.type));
}
const CurrencyStaticData* CurrenciesResourceProvider::GetStaticData(const PlayerExperienceReward&) const {
    return CommonData(GetStaticData(CurrenciesType::XP));
}

} // namespace vettle
