#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Core/Flows.h"
#include "Platform/Values/EpochTime.h"

namespace vettle {

// Manages the live events of one type.
class ILiveEventsHandler {
public:
    virtual ~ILiveEventsHandler() = default;
    virtual void Initialize() = 0;
    virtual void OnSessionEstablished() = 0;
    virtual void OnSessionLost() = 0;

    Event<> onEventsChanged; // an event has started, ended or changed its phase; raised after the more specific event
};

class ILiveEventsService : public Service {
public:
    virtual ~ILiveEventsService() = default;

    // Returns the handler for one type of events, such as `GetEventHandler<SeasonPassEventHandler>()`.
    template <std::derived_from<ILiveEventsHandler> T> T& GetEventHandler() const {
        for (ILiveEventsHandler* const handler : Handlers())
            if (T* const found = dynamic_cast<T*>(handler)) return *found;
        throw std::invalid_argument("there is no such handler of live events");
    }

    // Returns when the next chapter of a running day-by-day event unlocks. None: there are no more chapters.
    virtual std::optional<EpochTime> GetNextDayByDayChapterUnlockTime() const = 0;

    Event<> onEventsChanged; // an event of any type has started, ended or changed its phase

private:
    virtual std::vector<ILiveEventsHandler*> Handlers() const { return {}; }
};

} // namespace vettle
