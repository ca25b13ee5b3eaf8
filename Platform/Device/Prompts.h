// What the device asks the player in windows of its own. A desktop has none of them; a test sets the answers.
#pragma once

#include "Platform/Engine/Core/Flows.h"

namespace vettle {

enum class ConsentStatus { Undetermined, NotRequired, Required, Obtained };

// Consent to advertising and analytics.
class ConsentForm : public Service {
public:
    Task<> UpdateAsync();         // the status; fails with the provider's text
    Task<> ShowIfRequiredAsync(); // ends when the player has closed it
    Task<> ShowPrivacyOptionsAsync();
    bool IsPrivacyOptionsRequired() const { return place == ConsentStatus::Required; } // the player may change his mind
    bool CanRequestAds() const { return status == ConsentStatus::NotRequired || status == ConsentStatus::Obtained; }

    ConsentStatus status = ConsentStatus::Undetermined;
    ConsentStatus place = ConsentStatus::NotRequired; // what the status becomes: the law where the player is
    std::string storedText;                           // the player's choices, as other providers read them
    std::optional<std::string> error;
    int shown = 0;
};

enum class ReviewResult { None, RequestFailed, LaunchFailed, StoreNotFound };

// The store's own window for a rating: request it, then run it.
class StoreReview : public Service {
public:
    Task<ReviewResult> RequestAsync();
    Task<ReviewResult> LaunchAsync();

    ReviewResult requestResult = ReviewResult::StoreNotFound;
    ReviewResult launchResult = ReviewResult::None;
    int launched = 0;
};

} // namespace vettle
