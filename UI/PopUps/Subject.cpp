#include "UI/PopUps/Subject.h"

#include "Platform/Engine/Core/Waits.h"
#include "Services/GameServices.h"
#include "Services/Session/BackendClient.h"
#include "SharedCode/LiveOps/LiveOpsEventModelBase.h"
#include "SharedCode/Player/PlayerModel.h"
#include "UI/Controls/Translate.h"
#include "UI/PopUps/ErrorPopUp.h"

namespace vettle {

bool Subject::HasEnded() const { return isThere && Services().backend.PlayerUnchecked() && !isThere(); }

Subject SubjectOfEvent(ModelGuid event) {
    const auto isRunning = [event] {
        const auto* const model = Services().backend.Player().FindEvent<LiveOpsEventModelRoot>(event);
        return model && model->IsActiveForPlayer();
    };
    return {isRunning, "feature_error_popup_event_not_available"};
}

void ShowEndMessage(const Subject& subject) {
    if (!subject.endMessage.empty()) ShowErrorPopup(Translate("question_over_title"), Translate(subject.endMessage));
}

Task<> CloseWithAsync(Subject subject, std::function<bool()> isAnswered, std::function<void()> close) {
    if (!subject.isThere) co_return;
    co_await Until([isAnswered, subject] { return isAnswered() || subject.HasEnded(); });
    if (isAnswered()) co_return;
    close();
    ShowEndMessage(subject);
}

} // namespace vettle
