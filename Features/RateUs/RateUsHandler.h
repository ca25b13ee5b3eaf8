#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Core/Flows.h"
#include "Platform/Engine/Core/WallClock.h"

namespace vettle {

class BackendClient;
class IAPService;
class ITutorialService;
class MapService;
class WorkshopSteps;
struct Device;

// Asks for a rating in the store: rarely, only who has come far enough, and only after a good moment.
class RateUsHandler : public Service {
public:
    RateUsHandler(ITutorialService& tutorial, MapService& map, BackendClient& backend, IAPService& iap, Device& device);

    void Trigger() { _isTriggered = true; } // a good moment: a perfect victory, or a purchase
    bool IsReadyToShow();

    Task<> ShowStoreReviewAsync();
    void Skip();

private:
    void CheckVersion(); // a new version of the game may ask again
    bool HasComeFarEnough() const;
    bool HasCooledDown();
    void NoteShown();

    const ITutorialService& _tutorial;
    BackendClient& _backend;
    Device& _device;
    bool _isTriggered = false; // until it was shown, or the game ends
    bool _isVersionChecked = false;
    std::optional<LocalTime> _lastShown; // in this run to the moment, before it to the hour
    const Subscription _purchase;
};

// The first two numbers of a version of three. None for any other.
std::optional<std::string> GetMajorMinorVersion(std::string_view version);

void EnterRatingStep(WorkshopSteps& steps);

} // namespace vettle
