#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Core/Flows.h"
#include "Platform/Values/EpochTime.h"

namespace vettle {

// Keeps the live events of one kind.
class ILiveEventsHandler {
public:
    virtual ~ILiveEventsHandler() = default;
    virtual void Initialize() = 0;
    virtual void OnSessionEstablished() = 0;
    virtual void OnSessionLost() = 0;

    Event<> onEventsChanged; // one has come, gone or changed its phase; after the event for just that
};

class ILiveEventsService : public Service {
public:
    virtual ~ILiveEventsService() = default;

    // Of one kind of events: Services().liveEvents.GetEventHandler<SeasonPassEventHandler>()
    template <std::derived_from<ILiveEventsHandler> T> T& GetEventHandler() const {
        for (ILiveEventsHandler* const handler : Handlers())
            if (T* const found = dynamic_cast<T*>(handler)) return *found;
        throw std::invalid_argument("there is no such handler of live events");
    }

    // The earliest over all day-by-day events that run; none when none has another chapter.
    virtual std::optional<EpochTime> GetNextDayByDayChapterUnlockTime() const = 0;

    Event<> onEventsChanged; // of any kind: one has come, gone or changed its phase

private:
    virtual std::vector<ILiveEventsHandler*> Handlers() const { return {}; }
};

} // namespace vettle
