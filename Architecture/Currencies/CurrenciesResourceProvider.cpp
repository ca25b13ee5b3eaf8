#include "Architecture/Currencies/CurrenciesResourceProvider.h"

#include "Architecture/Assets/AssetLoaderService.h"
#include "Platform/Engine/Core/Waits.h"

namespace vettle {
namespace {

using Look = StandaloneCurrencyStaticData;

constexpr std::array kShown{CurrenciesType::Vuvo,     CurrenciesType::Vettle,           CurrenciesType::Adaptatron,
                            CurrenciesType::Mechium,  CurrenciesType::Didivar,          CurrenciesType::XP,
                            CurrenciesType::PrintKey, CurrenciesType::TournamentTicket, CurrenciesType::Battergy,
                            CurrenciesType::ScrapDust};

const CurrencyStaticData* CommonData(const Look* look) { return look ? &look->commonData : nullptr; }

} // namespace

Task<> CurrenciesResourceProvider::LoadAsync(AssetLoaderService& assetLoader) {
    std::vector<Task<AssetReference<Look>>> loads;
    for (const CurrenciesType type : kShown)
        loads.push_back(assetLoader.LoadAsync<Look>("StandaloneCurrencyStaticData/" + ToName(type)));
    for (std::size_t i = 0; i < loads.size(); ++i) _staticData[kShown[i]] = co_await std::move(loads[i]);
}

const Look* CurrenciesResourceProvider::GetStaticData(CurrenciesType type) const {
    const auto found = _staticData.find(type);
    return found != _staticData.end() && found->second ? &found->second.Asset() : nullptr;
}

const CurrencyStaticData* CurrenciesResourceProvider::GetStaticData(const CurrencyReward& reward) const {
    return CommonData(GetStaticData(reward.type));
}
const CurrencyStaticData* CurrenciesResourceProvider::GetStaticData(const PlayerExperienceReward&) const {
    return CommonData(GetStaticData(CurrenciesType::XP));
}

} // namespace vettle
