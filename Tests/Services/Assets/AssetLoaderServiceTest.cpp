#include "Services/Assets/AssetLoaderService.h"
#include "Platform/Engine/Core/Log.h"
#include "Services/Assets/AssetResourceContainer.h"
#include "Services/Assets/ResourceProvider.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;
using testing::ElementsAre;
using testing::IsEmpty;

struct AssetLoaderServiceTest : testing::Test {
    AssetLoaderServiceTest() {
        catalogue.AddRecord<int>("number", [] { return 7; }, {kInitialLoad});
        catalogue.AddRecord<std::string>("text", [] { return std::string("seven"); });
    }
    void Run(Duration span) {
        for (Duration passed; passed < span; passed = passed + 20ms) loop.Frame(20ms);
    }

    Loop loop;
    Catalogue catalogue;
    AssetLoaderService assetLoader{catalogue};
};

TEST_F(AssetLoaderServiceTest, KeepsAnAssetLoadedWhileItIsReferenced) {
    std::optional first = assetLoader.LoadAsync<int>("number");
    std::optional second = assetLoader.LoadAsync<int>("number");
    Run(100ms);
    AssetReference<int> a = first->Result();
    AssetReference<int> b = second->Result();
    EXPECT_EQ(&*a.operator->(), &*b.operator->()); // loaded only once
    first.reset();
    second.reset();
    a.Release();
    EXPECT_THAT(catalogue.LoadedKeys(), ElementsAre("number"));
    b.Release();
    EXPECT_THAT(catalogue.LoadedKeys(), IsEmpty());
}

struct NumberProvider : ResourceProvider<> {
    Resource<int> number{this, "number"};
    Resource<std::string> text{this, "text", Optional};
};

struct Unknown : IResourceProvider {};

TEST_F(AssetLoaderServiceTest, LoadsAProviderAgainAfterAFailure) {
    const CapturedLog log;
    AssetResourceContainer container;
    container.Register<NumberProvider>();
    catalogue.SimulateFault("number", {.fails = true});
    catalogue.SimulateFault("text", {.fails = true});
    const Task<> failed = container.LoadAllAsync(assetLoader);
    Run(100ms);
    EXPECT_THROW(failed.Result(), std::runtime_error);

    catalogue.SimulateFault("number", {});
    const Task<> loaded = container.LoadAllAsync(assetLoader);
    Run(100ms);
    loaded.Result();
    const auto* provider = container.GetResourceProvider<NumberProvider>();
    EXPECT_EQ(*provider->number, 7);
    EXPECT_FALSE(provider->text);
    EXPECT_TRUE(log.Has("containers amount: 1"));
    EXPECT_TRUE(container.LoadAllAsync(assetLoader).IsDone());

    EXPECT_EQ(container.GetResourceProvider<Unknown>(), nullptr);
    EXPECT_TRUE(log.Has("provider not found, type: "));
}

TEST_F(AssetLoaderServiceTest, ReportsAndDownloadsMissingAssets) {
    constexpr std::int64_t kMegabyte = 1024 * 1024;
    const auto ask = [&] {
        const auto answer = assetLoader.GetResourcesInformationAsync({kInitialLoad});
        Run(40ms);
        return answer.Result();
    };
    EXPECT_TRUE(ask().isCached);
    catalogue.SimulateFault("number", {.missingBytes = kMegabyte - 1});
    EXPECT_EQ(ask().contentSizeByMb, 0);
    EXPECT_FALSE(ask().isCached);

    catalogue.SimulateFault("number", {.missingBytes = 10 * kMegabyte, .delay = 1s});
    const auto parameters = std::make_shared<AssetLoadingParameters>(std::vector<std::string>{kInitialLoad});
    std::vector<int> progress;
    parameters->downloadingProgressUpdated.Add([&](int megabytes) { progress.push_back(megabytes); });
    const auto download = assetLoader.TryDownloadDependenciesAsync(parameters);
    Run(2s);
    EXPECT_EQ(download.Result(), LoadStatus::Succeeded);
    EXPECT_EQ(progress.front(), 0);
    EXPECT_EQ(progress.back(), 9);
    EXPECT_TRUE(std::ranges::is_sorted(progress));
    EXPECT_TRUE(ask().isCached);
}

TEST_F(AssetLoaderServiceTest, BackgroundDownloadReturnsFailedInsteadOfThrowing) {
    catalogue.SimulateFault("number", {.delay = 1s});
    CancelSource cancel;
    const auto cancelled = assetLoader.TryDownloadDependenciesAsync(std::vector<std::string>{"number"}, cancel.Token());
    Run(100ms);
    cancel.Cancel();
    Run(100ms);
    EXPECT_EQ(cancelled.Result(), LoadStatus::Failed);

    const CapturedLog log;
    catalogue.SimulateFault("number", {.fails = true});
    const auto failed = assetLoader.TryDownloadDependenciesAsync(std::vector<std::string>{"number"});
    catalogue.SimulateFault(Catalogue::kCleanUp, {.fails = true});
    assetLoader.CleanUnusedCacheAsync();
    Run(100ms);
    EXPECT_EQ(failed.Result(), LoadStatus::Failed);
    EXPECT_TRUE(log.Has("[AssetLoaderService] Error during cache cleanup: "));
}

TEST_F(AssetLoaderServiceTest, DownloadReturnsWhetherAllAssetsAreAvailable) {
    const std::vector<std::string> keys{"number"};
    const auto cached = assetLoader.DownloadAsync(keys);
    Run(100ms);
    EXPECT_TRUE(cached.Result());

    catalogue.SimulateFault("number", {.missingBytes = 1, .delay = 1s});
    CancelSource cancel;
    const auto cancelled = assetLoader.DownloadAsync(keys, cancel.Token());
    Run(100ms);
    cancel.Cancel();
    const auto download = assetLoader.DownloadAsync(keys);
    Run(500ms);
    EXPECT_THROW(cancelled.Result(), Cancelled);
    EXPECT_FALSE(download.IsDone());
    catalogue.SimulateFault("number", {.fails = true});
    Run(1s);
    EXPECT_FALSE(download.Result());
}

// A connection that fails only for a moment is not reported.
TEST(AssetLoadingParameters, ReportsTheStatusOnlyAfterManyEqualResults) {
    AssetLoadingParameters parameters({});
    std::vector<LoadStatus> statuses;
    parameters.connectionStatus.Add([&](LoadStatus status) { statuses.push_back(status); });
    for (int i = 0; i < 15; ++i) parameters.SetConnectionStatus(LoadStatus::Failed);
    EXPECT_THAT(statuses, IsEmpty());
    parameters.SetConnectionStatus(LoadStatus::Failed);
    parameters.SetConnectionStatus(LoadStatus::Succeeded);
    EXPECT_THAT(statuses, ElementsAre(LoadStatus::Succeeded, LoadStatus::Failed));
}

} // namespace
} // namespace vettle
