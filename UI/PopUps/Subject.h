#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Values/ModelGuid.h"

namespace vettle {

// What a question asks about: an event, a season, an offer, a shortage. The question closes when that has ended, also
// while it waits behind others, and the player reads why. What he has begun before goes on.
//     co_await Services().popups.EnqueueFirst<ModalChoicePopup>(question).About(SubjectOfEvent(id)).AwaitClosed();
// A pop-up that always asks about the same says so itself:
//     CloseWith(SubjectOfEvent(payload.event));
struct Subject {
    std::function<bool()> isThere = {}; // asked while there is a player. None: it never ends
    std::string farewell = {};          // the key of what he reads; none: he can see it

    bool HasEnded() const;
};

Subject SubjectOfEvent(ModelGuid event);  // while it runs
void SayFarewell(const Subject& subject); // once, however many have noticed

// For questions that are more than one pop-up. An answer that the player has given stands, whatever ends after it.
Task<> CloseWithAsync(Subject subject, std::function<bool()> isAnswered, std::function<void()> close);

} // namespace vettle
