#include "Features/LiveEvents/SeasonPassEvent.h"

#include "Platform/Engine/Core/Log.h"
#include "Services/Session/ExecuteAndCatch.h"
#include "Services/Texts/LocalizationService.h"
#include "SharedCode/SeasonPass/SeasonPassActions.h"

namespace vettle {

void SeasonPassEventController::Initialize() {
    _taskCompleted = game.hub.Listen<SeasonPassTaskCompletedMessage>([this](const auto& message) {
        if (Model().welcomeScreenShown) ShowCompletedTask(*message.model, Content().eventName);
    });
}

void SeasonPassEventController::OnPhaseChanged(LiveOpsEventPhase phase) {
    if (phase == LiveOpsEventPhase::Review) onActivePhaseEnded.Raise();
    LiveEventController::OnPhaseChanged(phase);
}

bool SeasonPassEventController::IsWelcomeScreenRequired() const {
    return Model().IsInActivePhase() && !Model().welcomeScreenShown;
}

bool SeasonPassEventController::IsSeasonOverScreenRequired() const {
    const SeasonPassEventModel& season = Model();
    return season.phase == LiveOpsEventPhase::Review && !season.seasonOverScreenShown && season.welcomeScreenShown;
}

std::string SeasonPassEventController::GetChapterNameLocalized(int chapter) const {
    const Chapter* const found = Content().FindChapter(chapter);
    return found ? game.localization.GetText(found->chapterName) : "";
}

void SeasonPassEventController::ClaimStageRewards(int stage, int chapter, bool isPremium) const {
    std::ignore = game.backend.ExecuteAction(
        ClaimSeasonPassStageRewardsAction(id, {chapter, stage}, isPremium ? Track::Premium : Track::Free));
}

List<Poly<PlayerReward>> SeasonPassEventController::ClaimEndlessChests() const {
    const auto claimed =
        ExecuteAndCatch<EndlessChestClaimedMessage>(game.backend, game.hub, ClaimEndlessChestAction(id));
    if (claimed) return claimed->claimedRewards;
    LogError(Format("[SeasonPass] {0} failed for event {1}", "ClaimEndlessChestAction", ToText(id)));
    return {};
}

List<Poly<PlayerReward>> SeasonPassEventController::ClaimSeasonFinish() const {
    const auto claimed =
        ExecuteAndCatch<SeasonPassSeasonFinishedMessage>(game.backend, game.hub, ClaimSeasonPassSeasonFinishAction(id));
    return claimed ? claimed->grantedRewards : List<Poly<PlayerReward>>();
}

} // namespace vettle
