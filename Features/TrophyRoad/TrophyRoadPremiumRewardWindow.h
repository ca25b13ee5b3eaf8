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

// How a new feature is announced, and how the player gets there.
struct FeatureAnnouncement {
    TrophyRoadRewardType type{};
    const char* sky = "Night"; // from Content/Sceneries/Skies
    GameSound sound{};
    std::optional<GameSound> ambience = {};
    // True if the player can go there now. If this is null, the feature's card in the hub decides.
    bool (*isAvailable)(const PlayerModel& player) = nullptr;
    HubPresentableType hub = HubPresentableType::GameHubWindow;
    // The feature's card in that hub. A lesson leads the player to it.
    std::optional<HubEntryDescriptor> (*entry)(const TrophyRoadLevelConfig& level) = nullptr;
    TutorialType lesson = TutorialType::None; // the feature's own lesson, if it has no card
    bool startsAtOnce = false;                // the lesson starts in this window
    // True until the player has visited the feature.
    bool (*isNew)(const TrophyRoadLevelConfig& level) = [](const TrophyRoadLevelConfig&) { return true; };
};
const FeatureAnnouncement& GetFeatureAnnouncement(TrophyRoadRewardType type); // throws if the type unlocks no feature

struct TrophyRoadPremiumRewardWindowParameters {
    int level = 0;                      // of the trophy road
    std::function<void(bool)> answered; // called once; true: the player wants to see the feature
};

// Announces the feature that a level has unlocked. All features share this class: `FeatureAnnouncement` and the level's
// landmark describe the differences.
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
    void RefreshToFeatureButton();
    void Answer(bool toFeature);

    Part<Scenery> _sky{this, "sky"};
    Part<Scenery> _landmark{this, "landmark"};
    PartList<ModuleCardItemView> _moduleCards{this, "moduleCards", 3};
    PartList<RobotPortrait> _robots{this, "robots", 3}; // the player's squad
    Part<View> _infoHolder{this, "infoHolder"};
    Part<Label> _titleText{this, "titleText", Required, "infoHolder"};
    Part<Label> _descriptionText{this, "descriptionText", Required, "infoHolder"};
    Part<Button> _toFeatureButton{this, "toFeatureButton", Required, "infoHolder"};
    Part<Button> _confirmButton{this, "confirmButton", Required, "infoHolder"};

    const FeatureAnnouncement* _show = nullptr;
    HubComposition* _hub = nullptr; // attached to this window
    bool _hasAppeared = false;
    bool _hasAnswered = false;
};

// Ends when the player has answered. True if the player wants to see the feature.
Task<bool> ShowPremiumRewardAsync(int level);
void GoToFeature(int level); // closes all windows and leads the player to the feature

} // namespace vettle
