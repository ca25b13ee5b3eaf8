#include "Platform/Device/Prompts.h"

#include "Platform/Engine/Core/Waits.h"

namespace vettle {

Task<> ConsentForm::UpdateAsync() {
    co_await NextFrameStart();
    if (error) throw std::runtime_error(*error);
    if (status == ConsentStatus::Undetermined) status = requiredStatus;
}

Task<> ConsentForm::ShowIfRequiredAsync() {
    co_await NextFrameStart();
    if (status == ConsentStatus::Required) co_await ShowPrivacyOptionsAsync();
}

Task<> ConsentForm::ShowPrivacyOptionsAsync() {
    co_await NextFrameStart();
    if (error) throw std::runtime_error(*error);
    ++shown;
    status = ConsentStatus::Obtained;
}

Task<ReviewResult> StoreReview::RequestAsync() {
    co_await NextFrameStart();
    co_return requestResult;
}

Task<ReviewResult> StoreReview::LaunchAsync() {
    co_await NextFrameStart();
    ++launched;
    co_return launchResult;
}

} // namespace vettle
