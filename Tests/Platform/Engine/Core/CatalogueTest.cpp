#include "Platform/Engine/Core/Catalogue.h"

#include "Platform/Engine/Core/Log.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct CatalogueTest : testing::Test {
    CatalogueTest() {
        for (const char* name : {"blue", "red"})
            catalogue.AddRecord<std::string>(name, [this, name] { return ++reads, std::string(name); }, {"Colours"});
        catalogue.AddRecord<int>("seven", [] { return 7; });
    }
    Loop loop;
    Catalogue catalogue;
    int reads = 0;
};

TEST_F(CatalogueTest, SharesAnAssetWhileItIsReferenced) {
    auto first = catalogue.LoadAsync<std::string>("blue");
    auto second = catalogue.LoadAsync<std::string>("blue");
    EXPECT_FALSE(first.IsDone());
    loop.Frame(16ms);
    AssetReference<std::string> blue = first.Result(), again = second.Result();
    EXPECT_EQ(blue.Asset(), "blue");
    EXPECT_EQ(&blue.Asset(), &again.Asset());

    blue.Release();
    blue.Release();
    auto third = catalogue.LoadAsync<std::string>("blue");
    EXPECT_FALSE(third.IsDone()); // takes one frame even if the asset is already loaded
    loop.Frame(16ms);
    EXPECT_TRUE(third.Result());
    EXPECT_EQ(reads, 1);

    again.Release();
    EXPECT_TRUE(catalogue.LoadNow<std::string>("blue"));
    EXPECT_EQ(reads, 2);
}

TEST_F(CatalogueTest, FailedLoadGivesAnEmptyReference) {
    const CapturedLog log;
    catalogue.SimulateFault("red", {.fails = true});
    const auto missing = catalogue.LoadAsync<std::string>("green");
    const auto broken = catalogue.LoadAsync<std::string>("red");
    const auto other = catalogue.LoadAsync<std::string>("seven");
    loop.Frame(16ms);
    EXPECT_FALSE(missing.Result());
    EXPECT_FALSE(broken.Result());
    EXPECT_FALSE(other.Result());
    EXPECT_EQ(log.Count(LogLevel::Warning), 2);
    catalogue.SimulateFault("red", {});
    const auto mended = catalogue.LoadAsync<std::string>("red");
    loop.Frame(16ms);
    EXPECT_TRUE(mended.Result());
}

TEST_F(CatalogueTest, ReplacesAMissingRecordOfTheSameType) {
    const CapturedLog log;
    catalogue.AddReplacement<std::string>("grey");
    const auto missing = catalogue.LoadAsync<std::string>("green");
    const auto other = catalogue.LoadAsync<std::string>("seven");
    const auto seven = catalogue.LoadAsync<int>("seven");
    const auto there = catalogue.LoadAsync<std::string>("blue");
    loop.Frame(16ms);
    EXPECT_EQ(missing.Result().Asset(), "grey");
    EXPECT_EQ(other.Result().Asset(), "grey");
    EXPECT_EQ(seven.Result().Asset(), 7);
    EXPECT_EQ(there.Result().Asset(), "blue");
    EXPECT_EQ(log.Count(LogLevel::Error), 2);
    catalogue.SimulateFault("red", {.fails = true});
    EXPECT_FALSE(catalogue.LoadNow<std::string>("red")) << "it may come later";
}

TEST_F(CatalogueTest, FindsKeysAndLabelsByType) {
    EXPECT_TRUE(catalogue.Has("blue", typeid(std::string)));
    EXPECT_TRUE(catalogue.Has("Colours", typeid(std::string)));
    EXPECT_FALSE(catalogue.Has("blue", typeid(int)));
    const auto colours = catalogue.LoadByLabelAsync<std::string>("Colours");
    loop.Frame(16ms);
    ASSERT_EQ(colours.Result().size(), 2u);
}

TEST_F(CatalogueTest, MissingContentIsDownloadedOnce) {
    catalogue.SimulateFault("Colours", {.missingBytes = 1000, .delay = 1s});
    catalogue.SimulateFault("blue", {.missingBytes = 500});
    const auto missing = catalogue.MissingBytesAsync({"Colours", "blue"});
    const auto unknown = catalogue.MissingBytesAsync({"green"});
    const LoadHandle download = catalogue.Download({"Colours", "blue"});
    loop.Frame(500ms);
    EXPECT_EQ(missing.Result(), 1500);
    EXPECT_THROW(unknown.Result(), std::runtime_error);
    EXPECT_EQ(download->DownloadedBytes(), 750);
    EXPECT_EQ(download->status, LoadStatus::None);
    loop.Frame(500ms);
    EXPECT_EQ(download->status, LoadStatus::Succeeded);
    const auto rest = catalogue.MissingBytesAsync({"Colours"});
    loop.Frame(16ms);
    EXPECT_EQ(rest.Result(), 0);
}

} // namespace
} // namespace vettle
