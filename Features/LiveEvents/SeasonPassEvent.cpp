#include "Features/LiveEvents/SeasonPassEvent.h"

#include "Platform/Engine/Core/Log.h"
#include "Services/Session/ExecuteAndCatch.h"
#include "Services/Texts/LocalizationService.h"

namespace vettle {

void SeasonPassEventController::Initialize() {
    _taskCompleted = game.hub.Listen<SeasonPassTaskCompletedMessage>([this](const auto& message) {
        if (Model().welcomeScreenShown) ShowCompletedTask(*message.model, Content().eventName);
    });
}

bool SeasonPassEventController::IsWelcomeScreenRequired() const {
    return Model().IsInActivePhase() && !Model().welcomeScreenShown;
}

std::string SeasonPassEventController::GetChapterNameLocalized(int chapter) const {
    const Chapter* const found = Content().FindChapter(chapter);
    return found ? game.localization.GetText(found->chapterName) : "";
}

List<Poly<PlayerReward>> SeasonPassEventController::ClaimEndlessChests() const {
    const auto claimed =
        ExecuteAndCatch<EndlessChestClaimedMessage>(game.backend, game.hub, ClaimEndlessChestAction(id));
    if (claimed) return claimed->claimedRewards;
    LogError(Format("[SeasonPass] {0} failed for event {1}", "ClaimEndlessChestAction", ToText(id)));
    return {};
}

} // namespace vettle
