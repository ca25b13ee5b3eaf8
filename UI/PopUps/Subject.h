#pragma once

#include "Platform/Engine/Core/Flows.h"
#include "Platform/Values/ModelGuid.h"

namespace vettle {

// The thing that a question refers to: an event, a season, an offer, a missing resource. When the subject ends, the
// question closes and the player reads why. This also holds while the question waits behind other pop-ups. An answer
// that the player has already given stays valid.
//     co_await Services().popups.EnqueueFirst<ModalChoicePopup>(question).About(SubjectOfEvent(id)).AwaitClosed();
// A pop-up that always has the same kind of subject sets it itself:
//     CloseWith(SubjectOfEvent(payload.event));
struct Subject {
    std::function<bool()> isThere = {}; // null: the subject never ends; only called while a player is loaded
    std::string endMessage = {};        // key of the text that explains the end; empty: no text

    bool HasEnded() const;
};

Subject SubjectOfEvent(ModelGuid event);     // ends with the event
void ShowEndMessage(const Subject& subject); // shown only once, even if several questions end at the same time

// For questions that consist of several pop-ups. Calls `close` when the subject ends, unless the player has answered
// before.
Task<> CloseWithAsync(Subject subject, std::function<bool()> isAnswered, std::function<void()> close);

} // namespace vettle
