#include "Features/RateUs/RateUsHandler.h"

#include "Features/Hub/WorkshopSteps.h"
#include "Features/RateUs/RateUsPopupView.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/Core/Log.h"
#include "Platform/Values/EpochTime.h"
#include "Platform/Values/Format.h"
#include "Services/Events/EventService.h"
#include "Services/GameServices.h"
#include "Services/Map/MapService.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Session/BackendClient.h"
#include "Services/Shop/IAPService.h"
#include "SharedCode/Config/GlobalOptions.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Map/MapData.h"
#include "SharedCode/Player/PlayerModel.h"

namespace vettle {
namespace {

constexpr const char* kSkipCount = "RateUsSkipCountKey";
constexpr const char* kVersion = "RateUsApplicationVesionKey"; // misspelt, but saved like this on devices
constexpr const char* kLastShowTime = "RateUsLastShowTimeKey";
constexpr int kLevelToComplete = 5; // in the first sector

std::string WriteHour(LocalTime time) { // "2024-03-01 12"
    const auto sinceEpoch = std::chrono::floor<std::chrono::milliseconds>(time.time_since_epoch());
    return ToText(EpochTime(sinceEpoch.count())).substr(0, 13);
}

std::optional<LocalTime> ReadHour(const std::string& text) {
    int year = 0, month = 0, day = 0, hour = 0, length = 0;
    if (std::sscanf(text.c_str(), "%4d-%2d-%2d %2d%n", &year, &month, &day, &hour, &length) != 4) return std::nullopt;
    const std::chrono::year_month_day date{std::chrono::year(year), std::chrono::month(month), std::chrono::day(day)};
    if (length != std::ssize(text) || !date.ok() || hour > 23) return std::nullopt;
    return std::chrono::local_days(date) + std::chrono::hours(hour);
}

} // namespace

RateUsHandler::RateUsHandler(EventService& events, ITutorialService& tutorial, MapService& map, BackendClient& backend,
                             IAPService& iap, Device& device)
    : _tutorial(tutorial), _backend(backend), _device(device),
      _purchase(iap.onPurchased.Listen([this](const auto&) { Trigger(); })),
      _defeat(events.On<EventType::OnDefeat>().Listen([this](const auto&) { _isTriggered = false; })) {
    map.onPveCompleted.Add([this](const PveLevelCompletionResult& result) {
        if (result.completedProgress == Campaign::MAX_STARS_PER_LEVEL) Trigger();
    });
}

std::optional<std::string> GetMajorMinorVersion(std::string_view version) {
    int major = 0, minor = 0;
    const char* const end = version.data() + version.size();
    const auto first = std::from_chars(version.data(), end, major);
    if (first.ec != std::errc() || first.ptr == end || *first.ptr != '.') return std::nullopt;
    const auto second = std::from_chars(first.ptr + 1, end, minor);
    if (second.ec != std::errc() || second.ptr == end || *second.ptr != '.') return std::nullopt;
    return Format("{0}.{1}", major, minor);
}

void RateUsHandler::CheckVersion() {
    if (std::exchange(_isVersionChecked, true)) return;
    const std::optional<std::string> version = GetMajorMinorVersion(_device.system.version);
    if (!version)
        return LogError("Version format is invalid. Expected 'major.minor.patch': '" + _device.system.version + "'");
    Preferences& preferences = _device.preferences;
    if (preferences.GetText(kVersion) == *version) return;
    if (preferences.Has(kVersion)) preferences.Delete(kSkipCount);
    preferences.SetText(kVersion, *version);
    preferences.Save();
}

bool RateUsHandler::IsReadyToShow() {
    CheckVersion();
    const GlobalOptions& options = *_backend.Player().Config().globalOptions;
    return _isTriggered && options.allowShowRateUs &&
           _device.preferences.GetInt(kSkipCount) < options.rateUsShowTimeMax && HasReachedRatingLevel() &&
           IsCooldownOver();
}

bool RateUsHandler::HasReachedRatingLevel() const {
    if (!_tutorial.IsTutorialCompleted(TutorialType::Tutorial_Phase_7)) return false;
    const SectorProgressData* const sector = _backend.Player().Map().GetSectorProgress(MapSectorType::Junkyard);
    return sector && sector->GetLevelProgress(kLevelToComplete);
}

bool RateUsHandler::IsCooldownOver() {
    if (!_lastShown) _lastShown = ReadHour(_device.preferences.GetText(kLastShowTime));
    const std::chrono::hours cooldown(_backend.Player().Config().globalOptions->rateUsCooldownHours);
    return !_lastShown || _device.clock.LocalNow() - *_lastShown >= cooldown;
}

void RateUsHandler::RecordShown() {
    _isTriggered = false;
    _lastShown = _device.clock.LocalNow();
    _device.preferences.SetText(kLastShowTime, WriteHour(*_lastShown));
}

void RateUsHandler::Skip() {
    _device.preferences.SetInt(kSkipCount, _device.preferences.GetInt(kSkipCount) + 1);
    RecordShown();
    _device.preferences.Save();
}

// A player who was sent to the store is not asked again, whatever the result.
Task<> RateUsHandler::ShowStoreReviewAsync() {
    RecordShown();
    ReviewResult result = co_await _device.review.RequestAsync();
    if (result == ReviewResult::None) result = co_await _device.review.LaunchAsync();
    if (result != ReviewResult::None) LogError(Format("The store's review has failed: {0}", static_cast<int>(result)));
    _device.preferences.SetInt(kSkipCount, _backend.Player().Config().globalOptions->rateUsShowTimeMax);
    _device.preferences.Save();
}

void RegisterRatingStep(WorkshopSteps& steps) {
    steps.Register({.step = WorkshopStep::Rating, .tryStart = []() -> std::optional<Task<>> {
                        if (!Services().rateUs.IsReadyToShow()) return {};
                        return AskToRateAsync();
                    }});
}

} // namespace vettle
