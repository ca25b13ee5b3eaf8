#pragma once

#include "Features/Hub/HubComposition.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/Scenery.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Sound/AudioService.h"
#include "SharedCode/Config/GameEnums.h"
#include "UI/Rewards/ModuleCardItemView.h"
#include "UI/Windows/WindowBase.h"

namespace vettle {

struct TrophyRoadLevelConfig;

// How a feature presents itself when the player has opened it, and how he gets there.
struct PremiumShow {
    TrophyRoadRewardType type{};
    const char* sky = "Night"; // Content/Sceneries/Skies
    GameSound sound{};
    std::optional<GameSound> ambience = {};
    bool (*isThere)(PlayerModel& player) = nullptr; // whether the player can go there now; null: when its card says so
    HubPresentableType hub = HubPresentableType::GameHubWindow;
    std::optional<HubEntryDescriptor> (*entry)(const TrophyRoadLevelConfig& level) =
        nullptr;                              // its card in that hub, to which a lesson leads him
    TutorialType lesson = TutorialType::None; // of the feature, when it has no card
    bool startsAtOnce = false;                // the lesson, as soon as its panel has appeared
    // Whether something there still waits for the player's first visit.
    bool (*isNew)(const TrophyRoadLevelConfig& level) = [](const TrophyRoadLevelConfig&) { return true; };
};
const PremiumShow& GetPremiumShow(TrophyRoadRewardType type); // throws for levels that open nothing

struct TrophyRoadPremiumRewardWindowParameters {
    int level = 0;                      // of the trophy road
    std::function<void(bool)> answered; // once; true: to the feature
};

// Fills the screen with what a level has opened. One class for all of them: they differ in `PremiumShow`, and in what
// the level's landmark says.
class TrophyRoadPremiumRewardWindow : public WindowBase {
public:
    TrophyRoadPremiumRewardWindow() : WindowBase(Absent) {}
    bool CatchesTouches() const override { return true; }

private:
    void OnStateOpening() override;
    void OnStateClosing() override;
    void OnButtonClose() override { Answer(false); }

    void ShowLandmark(const TrophyRoadLevelConfig& level);
    Task<> AppearAsync();
    void RefreshToFeature();
    void Answer(bool toFeature);

    Part<Scenery> _sky{this, "sky"};
    Part<Scenery> _landmark{this, "landmark"};
    PartList<ModuleCardItemView> _moduleCards{this, "moduleCards", 3};
    PartList<RobotPortrait> _robots{this, "robots", 3}; // the player's own marvel at it
    Part<View> _infoHolder{this, "infoHolder"};
    Part<Label> _titleText{this, "titleText", Required, "infoHolder"};
    Part<Label> _descriptionText{this, "descriptionText", Required, "infoHolder"};
    Part<Button> _toFeatureButton{this, "toFeatureButton", Required, "infoHolder"};
    Part<Button> _confirmButton{this, "confirmButton", Required, "infoHolder"};

    const PremiumShow* _show = nullptr;
    HubComposition* _hub = nullptr; // attached to this window
    bool _hasAppeared = false;
    bool _hasAnswered = false;
};

// Ends when the player goes on: true when he wants to see the feature.
Task<bool> ShowPremiumRewardAsync(int level);
void GoToFeature(int level); // closes what is open, and leads him there

} // namespace vettle
