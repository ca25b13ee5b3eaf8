#include "Services/Player/CurrenciesResourceProvider.h"

namespace vettle {
namespace {

using Look = StandaloneCurrencyStaticData;

constexpr std::array kShown{CurrenciesType::Vuvo,     CurrenciesType::Vettle,           CurrenciesType::Adaptatron,
                            CurrenciesType::Mechium,  CurrenciesType::Didivar,          CurrenciesType::XP,
                            CurrenciesType::PrintKey, CurrenciesType::TournamentTicket, CurrenciesType::Battergy,
                            CurrenciesType::ScrapDust};

const CurrencyStaticData* CommonData(const Look* look) { return look ? &look->commonData : nullptr; }

} // namespace

const Look* CurrenciesResourceProvider::GetStaticData(CurrenciesType type) const {
    return std::ranges::count(kShown, type) > 0 ? _looks.Find(ToName(type)) : nullptr;
}

const CurrencyStaticData* CurrenciesResourceProvider::GetStaticData(const CurrencyReward& reward) const {
    return CommonData(GetStaticData(reward.type));
}
const CurrencyStaticData* CurrenciesResourceProvider::GetStaticData(const PlayerExperienceReward&) const {
    return CommonData(GetStaticData(CurrenciesType::XP));
}

} // namespace vettle
