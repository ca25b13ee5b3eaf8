#pragma once

#include "Platform/Engine/Core/Asset.h"

namespace vettle {

constexpr const char* kInitialLoad = "InitialLoad"; // the label of what must be there before the game starts

constexpr int BytesToMegabytes(std::int64_t bytes) { return static_cast<int>(bytes / (1024 * 1024)); }

struct AssetContentResponse {
    int contentSizeByMb = 0; // whole ones: a small rest is 0 and still to be loaded
    bool isCached = false;
};

// What the loading screen asks for, and how it learns of the progress.
class AssetLoadingParameters {
public:
    explicit AssetLoadingParameters(std::vector<std::string> assetKeys) : assetKeys(std::move(assetKeys)) {}

    const std::vector<std::string> assetKeys; // or labels
    Event<int> downloadingProgressUpdated;    // megabytes so far, unless the connection has failed
    Event<LoadStatus> connectionStatus;

    void UpdateDownloadingProgress(int megabytes);
    // For each frame. Only a run of equal ones counts, and it is told with the next one.
    void SetConnectionStatus(LoadStatus status);

private:
    LoadStatus _status = LoadStatus::Succeeded;
    int _failCount = 0;
    int _successCount = 0;
};

} // namespace vettle
