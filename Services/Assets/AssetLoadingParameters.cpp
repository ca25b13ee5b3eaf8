#include "Services/Assets/AssetLoadingParameters.h"

namespace vettle {

constexpr int kMinEqualResults = 15;

void AssetLoadingParameters::UpdateDownloadingProgress(int megabytes) {
    if (_status != LoadStatus::Failed) downloadingProgressUpdated.Raise(megabytes);
}

void AssetLoadingParameters::SetConnectionStatus(LoadStatus status) {
    const bool isLongRun = _failCount >= kMinEqualResults || _successCount >= kMinEqualResults;
    if (status == LoadStatus::Succeeded) {
        ++_successCount;
        _failCount = 0;
    } else if (status == LoadStatus::Failed) {
        ++_failCount;
        _successCount = 0;
    }
    if (isLongRun) connectionStatus.Raise(std::exchange(_status, status));
}

} // namespace vettle
