#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Values/EpochTime.h"

namespace vettle {

class ILiveEventsService : public Service {
public:
    virtual ~ILiveEventsService() = default;

    // The earliest over all day-by-day events that run; none when none has another chapter.
    virtual std::optional<EpochTime> GetNextDayByDayChapterUnlockTime() const = 0;
};

} // namespace vettle
