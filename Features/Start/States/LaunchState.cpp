#include "Features/Start/States/LaunchState.h"

#include "Features/Start/PresentationPopups.h"
#include "Features/Start/States/InitializeServicesState.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Engine/UI/Engine.h"
#include "Services/Analytics/AnalyticsSenderService.h"
#include "Services/Assets/AssetLoaderService.h"
#include "Services/Assets/IAssetResourceContainer.h"
#include "Services/GameServices.h"
#include "Services/Scene/GameStateMachine.h"
#include "Services/Session/BackendClient.h"
#include "Services/Texts/FallbackFonts.h"
#include "SharedCode/Config/AssetKeyId.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Offers/ShopOfferGroupsModel.h"
#include "SharedCode/Offers/ShopOffers.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Loading/LoadingCurtain.h"
#include "UI/Loading/LoadingPhrases.h"

namespace vettle {
namespace {

constexpr int kEstimatedSeconds = 30; // the bar fills in this time, because the real duration is unknown
constexpr int kEstimatedMegabytesPerSecond = 10;
constexpr int kEstimatedMegabytes = kEstimatedSeconds * kEstimatedMegabytesPerSecond;
constexpr int kMinSizeForWarning = 15; // in megabytes

// The asset labels of the offers that the shop shows now, without duplicates.
std::vector<std::string> GetAssetLabelsByOffers() {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    if (!player) {
        LogWarning("Failed to generate additional resources to download, no PlayerModel");
        return {};
    }
    std::vector<std::string> labels;
    for (const auto& group : player->OfferGroups().ActiveGroups(*player))
        for (const auto& offer : group->offers) {
            const auto* const info = dynamic_cast<const ShopOfferInfo*>(offer.Get());
            if (!info || !info->assetsLabel) continue;
            std::string label = info->assetsLabel->value.String();
            if (!HasItem(labels, label)) labels.push_back(std::move(label));
        }
    return labels;
}

bool IsConnectionRequireDLCWarning() {
    const GameServices& services = Services();
    switch (services.backend.Player().Config().globalOptions->dlcWarningSensitivity) {
    case DLCWarningSensitivity::MobileConnection:
        return services.device.system.reachability != Reachability::LocalNetwork;
    case DLCWarningSensitivity::Never: return false;
    default: return true;
    }
}

} // namespace

void LaunchState::Start() {
    Services().device.system.KeepAwake();
    LoadingCurtain& curtain = Services().curtain;
    curtain.SetActiveLoopLoadingPanel(false);
    curtain.Narrative().SetActive(false);
    _flow.Begin(LaunchPipelineAsync());
}

void LaunchState::Stop() { _phrases.End(); }

Task<> LaunchState::LaunchPipelineAsync() {
    GameServices& services = Services();
    while (!co_await TryLoadRemoteDependenciesAsync()) co_await ShowNoInternetConnectionPopupAsync({});
    co_await LoadFontsAndApplyFallbacksAsync({});
    co_await PreInitializationAsync();
    services.assetLoader.CleanUnusedCacheAsync();
    services.curtain.Narrative().SetActive(false);
    services.states.Enter<InitializeServicesState>();
}

Task<bool> LaunchState::TryLoadRemoteDependenciesAsync() {
    GameServices& services = Services();
    std::vector<std::string> names{kInitialLoad};
    for (std::string& label : GetAssetLabelsByOffers()) {
        if (co_await services.engine.catalogue.HasAsync(label, typeid(Picture)))
            names.push_back(std::move(label));
        else
            Log(LogLevel::Exception, "The key could not be found. Key= " + label);
    }

    AssetContentResponse content;
    try {
        content = co_await services.assetLoader.GetResourcesInformationAsync(names);
    } catch (const std::exception&) { // the download would fail as well
        LogException(std::current_exception(), "the size of the content");
        co_return false;
    }
    if (!content.isCached) {
        services.analytics.TrySendFirstStartEvent("GS_2_DLC_question");
        co_await OpenAdditionalDataRequireAsync(content.contentSizeByMb);
    }
    services.curtain.Narrative().SetActiveAsync();
    if (content.isCached) co_return true;
    ShowProgressOf(content.contentSizeByMb, false);
    services.curtain.Narrative().SetActiveLoadingProgress(true);
    co_return co_await TryLoadResourcesAsync(std::move(names));
}

Task<> LaunchState::OpenAdditionalDataRequireAsync(int megabytes) {
    if (_wasShowingAdditionalDataRequirePopup || megabytes < kMinSizeForWarning || !IsConnectionRequireDLCWarning())
        co_return;
    co_await ShowAdditionalDataRequirePopupAsync({}, megabytes);
    _wasShowingAdditionalDataRequirePopup = true;
}

Task<bool> LaunchState::TryLoadResourcesAsync(std::vector<std::string> names) {
    GameServices& services = Services();
    services.analytics.TrySendFirstStartEvent("GS_3_DLC_start");
    const auto download = std::make_shared<AssetLoadingParameters>(std::move(names));
    download->downloadingProgressUpdated.Add(
        [](int megabytes) { Services().curtain.Narrative().UpdateLoadingProgress(megabytes, true); });
    const LoadStatus status = co_await services.assetLoader.TryDownloadDependenciesAsync(download);
    services.analytics.TrySendFirstStartEvent("GS_4_DLC_finish");
    co_return status == LoadStatus::Succeeded;
}

Task<> LaunchState::PreInitializationAsync() {
    ShowProgressOf(kEstimatedMegabytes, true);
    Timer timer(kEstimatedSeconds);
    const auto show = [](int megabytes) { Services().curtain.Narrative().UpdateLoadingProgress(megabytes, false); };
    timer.updated.Add(
        [&](float left) { show(static_cast<int>((kEstimatedSeconds - left) * kEstimatedMegabytesPerSecond)); });
    timer.finished.Add([&] {
        show(1);
        timer.Start();
    });
    timer.Start();
    co_await Services().resourceContainer.LoadAllAsync(Services().assetLoader);
}

void LaunchState::ShowProgressOf(int megabytes, bool isWarning) {
    LoadingNarrativeComponent& narrative = Services().curtain.Narrative();
    narrative.Initialize(megabytes);
    narrative.SetActiveWarning(isWarning);
    _phrases.Start([&] { return narrative.ShowPhrasesAsync(GetLoadingPhrases()); });
}

} // namespace vettle
