#pragma once

#include "Platform/Engine/Core/Asset.h"

namespace vettle {

constexpr const char* kInitialLoad = "InitialLoad"; // the label of all assets that the game needs before it starts

constexpr int BytesToMegabytes(std::int64_t bytes) { return static_cast<int>(bytes / (1024 * 1024)); }

struct AssetContentResponse {
    int contentSizeByMb = 0; // rounded down: 0 can mean that a small part is still missing
    bool isCached = false;
};

// The assets that the loading screen requests, and the events that report their progress.
class AssetLoadingParameters {
public:
    explicit AssetLoadingParameters(std::vector<std::string> assetKeys) : assetKeys(std::move(assetKeys)) {}

    const std::vector<std::string> assetKeys; // keys or labels
    Event<int> downloadingProgressUpdated;    // megabytes downloaded so far; not raised after the connection has failed
    Event<LoadStatus> connectionStatus;

    void UpdateDownloadingProgress(int megabytes);
    // Call this in each frame. `connectionStatus` is raised only after many equal results in a row, and reports a
    // change one call late.
    void SetConnectionStatus(LoadStatus status);

private:
    LoadStatus _status = LoadStatus::Succeeded;
    int _failCount = 0;
    int _successCount = 0;
};

} // namespace vettle
