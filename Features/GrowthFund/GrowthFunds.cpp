#include "Features/GrowthFund/GrowthFunds.h"

#include "Features/Tower/TowerHubEntry.h"
#include "Features/Tower/TowerService.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/Assets/AssetLoaderService.h"
#include "Services/Map/MapService.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Session/BackendClient.h"
#include "Services/Texts/NameKeys.h"
#include "Services/Towers/Towers.h"
#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/GrowthFunds/GrowthFundExtensions.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Controls/Translate.h"
#include "UI/Windows/UIService.h"

namespace vettle {

bool IsModeUnlocked(const Poly<GrowthFundModeLink>& mode, const PlayerModel& player) {
    if (mode.As<SagaGrowthFundModeLink>()) return true;
    const auto* const tower = mode.As<TowerGrowthFundModeLink>();
    return tower && GetTowerAvailability(player, tower->towerId).isUnlocked;
}

std::vector<const GrowthFundConfig*> GetVisibleFunds(const PlayerModel& player) {
    std::vector<const GrowthFundConfig*> funds;
    for (const GrowthFundConfig& fund : player.Config().growthFunds) {
        // A purchased fund stays visible, even if the configuration now requires another fund first.
        const bool isPurchased = GrowthFundExtensions::IsPurchased(fund, player);
        if (IsModeUnlocked(fund.mode, player) && (isPurchased || GrowthFundExtensions::IsAvailable(fund, player)))
            funds.push_back(&fund);
    }
    std::ranges::stable_sort(funds, std::greater(), &GrowthFundConfig::tabPriority);
    return funds;
}

const GrowthFundConfig* FindFund(const GrowthFundId& id) {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    return player ? player->Config().growthFunds.Find(id) : nullptr;
}

std::optional<GrowthFundStaticData> FindFundLook(const GrowthFundConfig& fund) {
    const std::string key = fund.staticDataAssetKey ? fund.staticDataAssetKey->value.String() : "";
    if (const auto look = Services().assetLoader.LoadNow<GrowthFundStaticData>(key)) return look.Asset();
    LogError(Format("[GrowthFund] Static data {0} for fund {1} failed to load", key, fund.growthFundId));
    return std::nullopt;
}

std::string GetLocalizedName(const Poly<GrowthFundModeLink>& mode) {
    if (mode.As<SagaGrowthFundModeLink>()) return Translate("common_txt_saga");
    if (const auto* const tower = mode.As<TowerGrowthFundModeLink>())
        return Translate(GetTowerNameLocalizedKey(tower->towerId));
    LogError("[GrowthFund] No name for a mode");
    return {};
}

void RedirectTo(const Poly<GrowthFundModeLink>& mode) {
    Services().ui.CloseAllWindowsWithExceptions();
    if (const auto* const tower = mode.As<TowerGrowthFundModeLink>()) {
        const auto& shown = Towers().Selected();
        if (Services().ui.IsOpenedWindow(UIId::TowerMenuWindow) && shown && shown->towerId == tower->towerId) return;
        const PlayerModel& player = Services().backend.Player();
        if (GetTowerAvailability(player, tower->towerId).isUnlocked &&
            GetTowerRoomCount(player.Config(), tower->towerId) > 0)
            EnterTower(tower->towerId);
        else
            LogError(Format("[GrowthFund] Tower {0} is not available for redirect", tower->towerId));
        return;
    }
    if (Services().ui.IsOpenedWindow(UIId::MainMapHUD)) return;
    Services().map.SetLevelMode(LevelModes::PVE);
    Services().states.Enter<LoadLevelState>(SceneName::Map);
}

} // namespace vettle
