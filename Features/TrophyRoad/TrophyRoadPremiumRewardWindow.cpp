#include "Features/TrophyRoad/TrophyRoadPremiumRewardWindow.h"

#include "Features/Battle/BackKey.h"
#include "Features/Hub/FeatureUnlockProgress.h"
#include "Features/LiveEvents/BossFight/BossFightEvent.h"
#include "Features/LiveEvents/EventHubEntries.h"
#include "Features/LiveEvents/SeasonPassEvent.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/UI/Timelines.h"
#include "Services/Analytics/AnalyticsSenderService.h"
#include "Services/GameServices.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Robots/SquadService.h"
#include "Services/Session/BackendClient.h"
#include "Services/StaticData/RoadData.h"
#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/BossFight/BossFightEventModel.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/IdleIncome/IdleIncomeActions.h"
#include "SharedCode/IdleIncome/IdleIncomeConfigs.h"
#include "SharedCode/IdleIncome/IdleIncomeData.h"
#include "SharedCode/League/LeagueStateActions.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/ProcessingPlant/ProcessingPlantData.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/SeasonPass/SeasonPassActions.h"
#include "SharedCode/Towers/TowerActions.h"
#include "UI/Controls/Translate.h"
#include "UI/Items/KeepUpToDate.h"
#include "UI/Rewards/ModuleSets.h"
#include "UI/Rewards/TrophyStageItem.h"
#include "UI/Windows/IShopWindow.h"
#include "UI/Windows/UIService.h"

namespace vettle {
namespace {

bool IsAlwaysAvailable(const PlayerModel& /*player*/) { return true; }
bool HasIdleIncome(const PlayerModel& player) { return player.Config().idleIncomeConfig->isFeatureActive; }
bool HasPlant(const PlayerModel& player) { return player.ProcessingPlant().isUnlocked; }
bool HasRobotForArtifacts(const PlayerModel& player) {
    return player.Artifacts().isUnlocked && !Services().squads.GetSquadRobotContainers().empty();
}

constexpr auto kEvents = HubPresentableType::EventHubWindow;
using Entry = std::optional<HubEntryDescriptor>;

Entry FindLeague(const TrophyRoadLevelConfig&) { return HubEntryDescriptor("League"); }
Entry FindSeasonPass(const TrophyRoadLevelConfig&) { return HubEntryDescriptor("SeasonPass"); }
TowerId TowerOf(const TrophyRoadLevelConfig& level) {
    for (const Poly<PlayerReward>& reward : level.rewards)
        if (const auto* const tower = reward.As<TowerFeatureUnlockReward>(); tower && !tower->towerId.IsEmpty())
            return tower->towerId;
    return TowerId::General;
}
Entry FindTower(const TrophyRoadLevelConfig& level) { return HubEntryDescriptor(TowerOf(level).View()); }
const BossFightEventController* Boss() {
    const auto bosses = Services().liveEvents.GetEventHandler<BossFightEventHandler>().GetActiveEvents();
    return bosses.empty() ? nullptr : &*bosses.front();
}
Entry FindBoss(const TrophyRoadLevelConfig&) { return Boss() ? DescriptorOf(Boss()->id) : Entry(); }

bool CanExecute(const Poly<PlayerActionRoot>& present) {
    return Services().backend.DryExecuteAction(present) == ActionResult::Success;
}

bool IsLeagueNew(const TrophyRoadLevelConfig&) { return CanExecute(ClaimTournamentUnlockRewardAction()); }
bool IsSeasonNew(const TrophyRoadLevelConfig&) { return CanExecute(ClaimSeasonPassUnlockTutorialRewardAction()); }
bool IsTowerNew(const TrophyRoadLevelConfig& level) { return CanExecute(ClaimTowerUnlockRewardAction(TowerOf(level))); }
bool IsBossNew(const TrophyRoadLevelConfig&) { return !Boss() || !Boss()->Model().isUserVisitedEvent; }
// The lesson also lets the player take the first free jar of the day.
bool IsJarNew(const TrophyRoadLevelConfig&) {
    const PlayerModel& player = Services().backend.Player();
    return CanExecute(ClaimIdleIncomeUnlockRewardAction()) ||
           player.IdleIncome().IsAvailableFreeMaximumPassiveIdleIncome(*player.Config().idleIncomeConfig, player.Now());
}

using enum TrophyRoadRewardType;
constexpr std::array kShows{
    FeatureAnnouncement{.type = TournamentPremium,
                        .sky = "Dusk",
                        .sound = GameSound::PremiumTournament,
                        .ambience = GameSound::PremiumTournamentAmbience,
                        .entry = FindLeague,
                        .isNew = IsLeagueNew},
    FeatureAnnouncement{.type = SeasonPassPremium,
                        .sky = "Meadow",
                        .sound = GameSound::PremiumSeasonPass,
                        .ambience = GameSound::PremiumSeasonPassAmbience,
                        .hub = kEvents,
                        .entry = FindSeasonPass,
                        .isNew = IsSeasonNew},
    FeatureAnnouncement{.type = ModuleClassPremium,
                        .sky = "Night",
                        .sound = GameSound::PremiumModules,
                        .ambience = GameSound::PremiumModulesAmbience,
                        .isAvailable = IsAlwaysAvailable},
    FeatureAnnouncement{.type = TowerPremium,
                        .sky = "Night",
                        .sound = GameSound::PremiumTower,
                        .ambience = GameSound::PremiumQuestsAmbience,
                        .entry = FindTower,
                        .isNew = IsTowerNew},
    FeatureAnnouncement{.type = IdleIncome,
                        .sky = "Dusk",
                        .sound = GameSound::UiIdleIncomeUnlockScreen,
                        .isAvailable = HasIdleIncome,
                        .lesson = TutorialType::FeatureUnlockTutorial_IdleIncome,
                        .isNew = IsJarNew},
    FeatureAnnouncement{.type = BossFightPremium,
                        .sky = "Storm",
                        .sound = GameSound::PremiumBossFight,
                        .ambience = GameSound::PremiumQuestsAmbience,
                        .entry = FindBoss,
                        .isNew = IsBossNew},
    FeatureAnnouncement{.type = ArtifactsPremium,
                        .sky = "Night",
                        .sound = GameSound::PremiumArtifacts,
                        .ambience = GameSound::PremiumQuestsAmbience,
                        .isAvailable = HasRobotForArtifacts,
                        .lesson = TutorialType::FeatureUnlockTutorial_Artifacts,
                        .startsAtOnce = true},
    FeatureAnnouncement{.type = ProcessingPlantPremium,
                        .sky = "Meadow",
                        .sound = GameSound::PremiumProcessingPlant,
                        .ambience = GameSound::PremiumQuestsAmbience,
                        .isAvailable = HasPlant,
                        .lesson = TutorialType::FeatureUnlockTutorial_ProcessingPlant},
};

const TrophyRoadLevelConfig& LevelOf(int level) { return Services().backend.Player().Config().trophyRoadLevels[level]; }

} // namespace

const FeatureAnnouncement& GetFeatureAnnouncement(TrophyRoadRewardType type) {
    const auto* const found = std::ranges::find(kShows, type, &FeatureAnnouncement::type);
    if (found == kShows.end()) throw std::logic_error(Format("[TROPHYROAD] Unknown reward type {0}", ToName(type)));
    return *found;
}

void TrophyRoadPremiumRewardWindow::OnStateOpening() {
    const TrophyRoadLevelConfig& level = LevelOf(Parameter<TrophyRoadPremiumRewardWindowParameters>()->level);
    _show = &GetFeatureAnnouncement(level.GetRewardType());
    const auto landmark = GetLandmark(level);
    const std::string moduleClass = landmark && landmark->classId > 0 ? std::to_string(landmark->classId) : "";
    Services().analytics.HandleScreenShow("premium_" + std::string(ToName(_show->type)) + moduleClass, "trophy_road");
    ShowLandmark(level);
    const RobotContainers squad = Services().squads.GetSquadRobotContainers();
    for (int i = 0; i < _robots.Count(); ++i) {
        _robots[i].SetActive(i < std::ssize(squad));
        if (i < std::ssize(squad)) _robots[i].UpdateSkins(*squad[i]);
    }
    _robots[0].SetPose(RobotPose::Raise, 0.5f);
    if (_show->entry) {
        _hub = &Attach<HubComposition>(_show->hub);
        Listen<&TrophyRoadPremiumRewardWindow::RefreshToFeatureButton>(_hub->changed);
    }
    KeepUpToDate<&TrophyRoadPremiumRewardWindow::RefreshToFeatureButton>(*this);
    RefreshToFeatureButton();
    _confirmButton->OnClick([this] { Answer(false); });
    _toFeatureButton->OnClick([this] { Answer(true); });
    OnBackKey(*this, [this] {
        if (!Services().tutorial.IsTutorialActive()) Answer(false);
    });
    Services().audio.PlaySound(_show->sound);
    if (_show->ambience) Services().audio.PlayAmbienceAsync(*_show->ambience, Seconds(1));
    AppearAsync();
}

void TrophyRoadPremiumRewardWindow::ShowLandmark(const TrophyRoadLevelConfig& level) {
    const auto landmark = GetLandmark(level);
    if (!landmark) throw std::logic_error(Format("level {0} of the trophy road has no landmark", level.level));
    _titleText->text = Translate(landmark->titleKey);
    _descriptionText->text = Translate(landmark->showKey);
    _toFeatureButton->text = Translate(landmark->toFeatureKey);
    _sky->Show("Skies/" + std::string(_show->sky));
    _landmark->Show("Landmarks/" + landmark->background.String());
    _moduleCards.begin()[0]->Parent()->SetActive(landmark->classId > 0);
    if (landmark->classId > 0) ShowClassPreview({_moduleCards.begin(), _moduleCards.end()}, landmark->classId);
}

// The lesson about artifacts starts in this window. The player can't leave before that.
Task<> TrophyRoadPremiumRewardWindow::AppearAsync() {
    co_await Play(MotionOf(*this, "PremiumShowAppears"), {.boundTo = TargetOf(*this)}).Ended();
    _hasAppeared = true;
    if (_show->startsAtOnce && _show->isAvailable(Services().backend.Player()))
        Services().tutorial.StartTutorial(_show->lesson);
}

void TrophyRoadPremiumRewardWindow::RefreshToFeatureButton() {
    const PlayerModel* const player = Services().backend.PlayerUnchecked();
    const int level = Parameter<TrophyRoadPremiumRewardWindowParameters>()->level;
    const std::optional<HubEntryDescriptor> entry = player && _hub ? _show->entry(LevelOf(level)) : std::nullopt;
    const HubCardData* const card = entry ? _hub->Find(*entry) : nullptr;
    const bool isAvailable =
        _show->isAvailable ? player && _show->isAvailable(*player) : card && card->phase == HubPhaseType::Available;
    _toFeatureButton->SetActive(isAvailable);
}

void TrophyRoadPremiumRewardWindow::Answer(bool toFeature) {
    if (_hasAnswered || (_show->startsAtOnce && !_hasAppeared)) return;
    _hasAnswered = true;
    Services().audio.PlaySound(toFeature ? GameSound::ClickTab : GameSound::ClickBack);
    const auto answered = Parameter<TrophyRoadPremiumRewardWindowParameters>()->answered;
    Close();
    answered(toFeature);
}

void TrophyRoadPremiumRewardWindow::OnStateClosing() { Services().audio.StopAmbience(Seconds(1)); }

// True if the feature is closed until its next season. Then the player can only continue without it, which does not
// count as a refusal. A boss fight welcomes the player itself.
static bool IsTemporarilyClosed(int level) {
    const FeatureAnnouncement& show = GetFeatureAnnouncement(LevelOf(level).GetRewardType());
    const auto entry = show.entry && show.type != BossFightPremium ? show.entry(LevelOf(level)) : std::nullopt;
    return entry && !IsOpen(*entry, show.hub);
}

Task<bool> ShowPremiumRewardAsync(int level) {
    SetFeatureUnlockProgress(level, {.isPending = true});
    const auto answer = std::make_shared<Completion<bool>>();
    const TrophyRoadPremiumRewardWindowParameters parameters{level, [answer](bool there) { answer->Complete(there); }};
    const auto window = co_await Services().ui.OpenWindowWithLoadingScreenAsync<TrophyRoadPremiumRewardWindow>(
        {.parameter = parameters});
    if (!window) co_return false;
    const Subscription gone = Services().ui.onWindowClosed.Listen([answer, window](UIId) {
        if (!window) answer->Complete(false); // the window was closed by other code
    });
    const bool isWanted = co_await answer->Result();
    if (!isWanted && !IsTemporarilyClosed(level)) SetFeatureUnlockProgress(level, {});
    co_return isWanted;
}

// Skips the welcome of the season, because the player has just seen the announcement.
static void SkipSeasonWelcome() {
    const SeasonPassEventController* const season =
        Services().liveEvents.GetEventHandler<SeasonPassEventHandler>().GetActiveEventForUser();
    if (season && season->IsWelcomeScreenRequired())
        (void)Services().backend.ExecuteAction(ActivateSeasonPassAction(season->id));
}

void GoToFeature(int level) {
    const FeatureAnnouncement& show = GetFeatureAnnouncement(LevelOf(level).GetRewardType());
    const bool isLed = show.entry || show.lesson != TutorialType::None;
    SetFeatureUnlockProgress(level, {isLed, Services().backend.Player().timeAtFirstTick});
    if (show.type == SeasonPassPremium) SkipSeasonWelcome();
    if (const auto entry = show.entry ? show.entry(LevelOf(level)) : std::nullopt)
        Services().tutorial.featureUnlockDescriptor = std::make_shared<const HubEntryDescriptor>(*entry);
    Services().ui.CloseAllWindowsWithExceptions();
    if (show.type == ModuleClassPremium)
        OpenShop({"TrophyRoad", "ModuleFactory"});
    else if (show.lesson != TutorialType::None && !show.startsAtOnce)
        Services().tutorial.StartTutorial(show.lesson);
}

} // namespace vettle
