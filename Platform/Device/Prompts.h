// Windows that the device shows to the player. A desktop has none; tests set the player's answers.
#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

enum class ConsentStatus { Undetermined, NotRequired, Required, Obtained };

// The player's consent to advertising and analytics.
class ConsentForm : public Service {
public:
    Task<> UpdateAsync();         // updates `status`; throws if the provider fails
    Task<> ShowIfRequiredAsync(); // ends when the player has closed the form
    Task<> ShowPrivacyOptionsAsync();
    // The player may change an earlier choice.
    bool IsPrivacyOptionsRequired() const { return requiredStatus == ConsentStatus::Required; }
    bool CanRequestAds() const { return status == ConsentStatus::NotRequired || status == ConsentStatus::Obtained; }

    ConsentStatus status = ConsentStatus::Undetermined;
    ConsentStatus requiredStatus = ConsentStatus::NotRequired; // by the law of the player's country
    std::string storedText; // the player's choices in the format that other providers read
    std::optional<std::string> error;
    int shown = 0;
};

enum class ReviewResult { None, RequestFailed, LaunchFailed, StoreNotFound };

// The store's window for rating the game. Call `RequestAsync`, then `LaunchAsync`.
class StoreReview : public Service {
public:
    Task<ReviewResult> RequestAsync();
    Task<ReviewResult> LaunchAsync();

    ReviewResult requestResult = ReviewResult::None;
    ReviewResult launchResult = ReviewResult::None;
    int launched = 0;
};

} // namespace vettle
