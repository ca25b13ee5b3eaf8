#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Core/Flows.h"
#include "Platform/Engine/Core/WallClock.h"

namespace vettle {

class BackendClient;
class EventService;
class IAPService;
class ITutorialService;
class MapService;
class WorkshopSteps;
struct Device;

// Asks for a rating in the store: rarely, only a player with enough progress, and only after a good moment.
class RateUsHandler : public Service {
public:
    RateUsHandler(EventService& events, ITutorialService& tutorial, MapService& map, BackendClient& backend,
                  IAPService& iap, Device& device);

    void Trigger() { _isTriggered = true; } // a good moment: a perfect victory, or a purchase
    bool IsReadyToShow();

    Task<> ShowStoreReviewAsync();
    void Skip();

private:
    void CheckVersion(); // a new version of the game may ask again
    bool HasReachedRatingLevel() const;
    bool IsCooldownOver();
    void RecordShown();

    const ITutorialService& _tutorial;
    BackendClient& _backend;
    Device& _device;
    bool _isTriggered = false; // until the question was shown, a battle is lost, or the game ends
    bool _isVersionChecked = false;
    std::optional<LocalTime> _lastShown; // exact if shown in this run, otherwise rounded down to the hour
    const Subscription _purchase, _defeat;
};

// "1.2" for "1.2.3". None if the version has another format.
std::optional<std::string> GetMajorMinorVersion(std::string_view version);

void RegisterRatingStep(WorkshopSteps& steps);

} // namespace vettle
