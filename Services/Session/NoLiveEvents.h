#pragma once

#include "Services/Session/ILiveEventsService.h"

namespace vettle {

// For as long as no live event has a screen.
struct NoLiveEvents : ILiveEventsService {
    std::optional<EpochTime> GetNextDayByDayChapterUnlockTime() const override { return std::nullopt; }
};

} // namespace vettle
