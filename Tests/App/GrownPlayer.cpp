#include "Tests/App/GrownPlayer.h"

#include "App/GameConfiguration.h"
#include "App/GameHost.h"
#include "Features/Battle/BattlePopups.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Platform/Backend/Accounts.h"
#include "Platform/Backend/PlayerFile.h"
#include "Platform/Device/Device.h"
#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Records/Bytes.h"
#include "Services/Map/MapService.h"
#include "Services/Scene/GameStateMachine.h"
#include "SharedCode/Battles/CampaignBattleActions.h"
#include "SharedCode/Config/CoreOptions.h"
#include "SharedCode/Config/GameConfig.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Currencies/CurrencyActions.h"
#include "SharedCode/Currencies/EconomyConfigs.h"
#include "SharedCode/DayByDay/DayByDayEventModel.h"
#include "SharedCode/LiveOps/EventsOf.h"
#include "SharedCode/Modules/ModuleActions.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerRequests.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/Robots/RobotActions.h"
#include "SharedCode/Robots/RobotModuleActions.h"
#include "SharedCode/Robots/SquadActions.h"
#include "SharedCode/TrophyRoad/TrophyRoadActions.h"
#include "SharedCode/TrophyRoad/TrophyRoadConfigs.h"
#include "SharedCode/TrophyRoad/TrophyRoadData.h"
#include "SharedCode/Tutorial/TutorialActions.h"
#include "UI/PopUps/PopupService.h"
#include "UI/PopUps/PopupViewBase.h"
#include "UI/Windows/UIService.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

struct Robot {
    const char* name;
    const char* skeleton;
    const char* kind; // the last part of its modules' names
};
constexpr std::array kRobots{Robot{"Scrapjaw", "skeleton_dd_rare", "ember"},
                             Robot{"Puddle", "skeleton_support_rare", "drip"},
                             Robot{"Clod", "skeleton_tank_rare", "moss"}};

void Do(GameHost& host, const Poly<PlayerActionRoot>& action) {
    const ActionOutcome outcome = host.backend.ExecuteAction(action);
    if (outcome != ActionResult::Success)
        throw std::runtime_error(std::string("a grown player can't: ") + outcome.Name());
}

void Build(GameHost& host, const Robot& robot, int position) {
    Do(host, CreateModuleAction(robot.skeleton, 4));
    Do(host, CreateRobotAction(robot.name, robot.name, robot.skeleton));
    for (const char* part : {"torso", "head", "legs", "left_hand", "right_hand"}) {
        const std::string module = Format("{0}_{1}", part, robot.kind);
        Do(host, CreateModuleAction(module, 3));
        Do(host, AttachModuleAction(robot.name, module));
    }
    Do(host, AddRobotToSquadAction(robot.name, position, GameConfig::DefaultSquadIndex));
}

MemoryFiles WithChange(MemoryFiles files, void (*change)(PlayerModel& player)) {
    const LoadedConfig config = LoadGameConfig();
    PlayerFile file(files, Accounts::FileNameOf(Accounts(files).Current()));
    SavedGame saved = file.Load().front();
    const Pass pass{.purpose = Purpose::Persisted, .version = kLogicVersion, .resolver = config.shared.get()};
    auto player = FromBytes<Poly<PlayerModelBase>>(saved.player.View(), pass);
    change(AsPlayer(*player));
    saved.player = {ToBytes(player, pass)};
    const PlayerFile::Target next = file.Next();
    files.Write(next.file, ToFileBytes(saved, next.sequence));
    return files;
}

// Mails change every month, but tests need to know the exact balances of these players. So the inbox is emptied.
MemoryFiles WithoutMails(const MemoryFiles& files) {
    return WithChange(files, [](PlayerModel& player) { player.mailInbox = Empty; });
}

MemoryFiles Grow() {
    GameHost game;
    game.Tap("PrivacyPolicyPopup/acceptButton");
    game.RunUntil([&] { return game.backend.PlayerUnchecked() != nullptr; }, std::chrono::seconds(5));
    PlayerChangeOwnNameWithSourceRequest name;
    name.newName = "Ada";
    game.backend.Connection().Send(Poly<BackendMessage>(name));
    // time for the server to set the name; mails wait until the tutorial is complete
    game.Run(std::chrono::milliseconds(500));
    PassTutorials(game);
    GiveRobots(game);
    Do(game, UpdateCurrencyAction(CurrenciesType::Vettle, 24'310, true, 0));
    Do(game, UpdateCurrencyAction(CurrenciesType::Vuvo, 385, true, 0));
    return WithoutMails(FilesOf(game));
}

// Closes all the pop-ups that are due today.
MemoryFiles CloseDuePopups(const MemoryFiles& files) {
    GameHost game{{.files = files}};
    EnterWorkshop(game);
    return FilesOf(game);
}

const MemoryFiles& NewcomerWithRobots() {
    static const MemoryFiles files = Grow();
    return files;
}

constexpr int kTrophyRoadLevel = 24; // all later levels unlock only classes of modules

// The first sector is won with all stars, and every level of the trophy road up to `kTrophyRoadLevel` is claimed.
MemoryFiles UnlockEverything() {
    GameHost game{{.files = NewcomerWithRobots()}};
    game.Run(std::chrono::seconds(2));
    const PlayerModel& player = game.backend.Player();
    const SharedGameConfig& config = player.Config();
    WinLevels(game, MapSectorType::Junkyard, LevelsOf(MapSectorType::Junkyard));
    const int missing =
        config.trophyRoadLevels[kTrophyRoadLevel].experience - player.TrophyRoad().currentPlayerExperience;
    Grant(game, {PlayerExperienceReward(missing)});
    for (int level = 1; level <= kTrophyRoadLevel; ++level)
        Do(game, ConsumeTrophyRoadItemRewardsAction(level, CheatRewardSource));
    List<Poly<PlayerRewardRoot>> blueprints = Empty; // enough to raise a rank, and to have a choice
    for (const char* module : {"torso_drip", "head_drip", "legs_drip", "torso_moss", "torso_furnace", "legs_plough"})
        blueprints.Add(BlueprintReward(module, 1));
    Grant(game, std::move(blueprints));
    Do(game, UpdateCurrencyAction(CurrenciesType::Vettle, 48'310, true, 0));
    Do(game, UpdateCurrencyAction(CurrenciesType::Vuvo, 1'240, true, 0));
    const int tank = config.rechargeableConfigs[CurrenciesType::Battergy].rechargeLimit;
    Do(game, UpdateCurrencyAction(CurrenciesType::Battergy, tank - 2, true, 0)); // leaves room to buy more
    game.Run(std::chrono::seconds(2));
    return WithChange(FilesOf(game), [](PlayerModel& player) { // the workshop has already started to show these pop-ups
        for (DayByDayEventModel* const event : EventsOf<DayByDayEventModel>(player)) event->isWelcomePopupShown = false;
    });
}

} // namespace

void PassTutorials(GameHost& host) {
    host.RunUntil([&] { return host.backend.PlayerUnchecked() != nullptr; }, std::chrono::seconds(5));
    for (const MainTutorialPhase phase : ValuesOf<MainTutorialPhase>())
        if (phase != MainTutorialPhase::None) Do(host, AddCompletedTutorialAction(ToName(phase)));
    std::set<std::string> lessons; // lessons that start with an event would interrupt any test
    for (const auto& file : std::filesystem::directory_iterator(GameFile("Content/Tutorials")))
        if (file.path().extension() == ".json") lessons.insert(file.path().stem().string());
    for (const std::string& lesson : lessons)
        if (ReadGameFile("Content/Tutorials/" + lesson + ".json").find("\"begins\"") != std::string::npos)
            Do(host, AddCompletedTutorialAction(Text(lesson)));
}

void GiveRobots(GameHost& host) {
    Do(host, AddSquadAction());
    for (int i = 0; i < std::ssize(kRobots); ++i) Build(host, kRobots[i], i);
}

void WinLevels(GameHost& host, MapSectorType sector, int count) {
    List<ModuleTemplateId> skeletons = Empty;
    for (const Robot& robot : kRobots) skeletons.Add(robot.skeleton);
    for (int level = 1; level <= count; ++level) {
        Do(host, UpdateCurrencyAction(CurrenciesType::Battergy, 10, true, 0));
        CampaignLevelTerms terms;
        terms.sectorType = sector;
        terms.levelIndex = level;
        terms.difficulty = LevelDifficulty::Easy;
        Do(host, StartPveBattleAction(terms, skeletons));
        Do(host, FinishPveBattleAction(true, SagaActiveBattle::MaxStars));
    }
}

int LevelsOf(MapSectorType sector) { return Services().map.GetSectorStaticInfo(sector)->maxLevels; }

bool PressAway(GameHost& host) {
    const Stage& stage = host.engine.stage;
    const auto press = [](Node& node) {
        auto* const button = node.Find<Button>();
        const bool canBePressed = button && button->IsActive() && button->CanBePressed();
        if (canBePressed) button->Click();
        return canBePressed;
    };
    for (const char* screen :
         {"ScrollRewardsTransparentWindow/closeButton", "ScrollRewardsSolidWindow/closeButton",
          "NewModuleRewardWindow/nextButton", "ErrorPopUp/closeButton", "FirstIAPBonusPromoPopupView/closeButton"})
        if (Node* const button = stage.FindActive(screen); button && press(*button)) return false;
    for (PopupView* const popup : stage.Root().FindAllBelow<PopupView>())
        for (const char* name : {"claimButton", "gotItButton", "closeButton"})
            if (Node* const button = popup->FindNode(name); button && press(*button)) return false;
    return !Services().popups.HasActivePopup() && Services().ui.GetOpenedWindowsCount() == 0;
}

void ClosePopupsUntil(GameHost& host, const std::function<bool()>& condition) {
    int calmFrames = 0;
    for (int frame = 0; calmFrames < 90; ++frame) {
        calmFrames = PressAway(host) && condition() ? calmFrames + 1 : 0;
        host.Run(std::chrono::milliseconds(16));
        if (frame > 3000) throw std::runtime_error("a pop-up or window does not close:\n" + host.Tree());
    }
}

bool WaitForPopup(GameHost& host, const std::string& popup, std::string_view title) {
    const auto isThere = [&] {
        return host.engine.stage.FindActive(popup) && (title.empty() || host.Text(popup + "/title") == title);
    };
    for (int calmLooks = 0; calmLooks < 20 && !isThere(); host.Run(std::chrono::milliseconds(100)))
        calmLooks = PressAway(host) ? calmLooks + 1 : 0;
    return isThere();
}

void EnterLevel(GameHost& host, int level) {
    Services().map.SetLevelMode(LevelModes::PVE);
    Services().map.SetCurrentMapType(MapSectorType::Junkyard);
    Services().map.SetCurrentLevelIndex(level);
    Services().states.Enter<LoadLevelState>(SceneName::Battle);
    host.Run(std::chrono::seconds(4));
}

void LeaveBattle(GameHost& host) {
    if (host.Shows<LeaveBattlePopUp>()) host.Tap("LeaveBattlePopUp/retreatButton");
}

void EnterWorkshop(GameHost& host) {
    ClosePopupsUntil(host, [&] { return host.Shows<WorkshopHUD>(); });
}

void SleepFor(GameHost& host, Duration time) {
    SetClock& clock = static_cast<TestDevice&>(*host.device).setClock;
    host.engine.loop.application.paused.Raise(true);
    clock.Set(clock.UtcNow() + time);
    host.engine.loop.application.paused.Raise(false);
}

void TapRepeatedly(GameHost& host, std::string_view button, int seconds) {
    host.Tap(button);
    const Vector2 place = host.engine.input.PointerPosition();
    for (int tap = 0; tap < seconds * 10; ++tap) {
        host.Run(std::chrono::milliseconds(100));
        host.TapAt(place);
    }
}

MemoryFiles FilesOf(GameHost& host) {
    host.backend.Connection().Save();
    host.device->preferences.Save();
    return FilesOfKilled(host);
}

MemoryFiles FilesOfKilled(GameHost& host) { return static_cast<TestDevice&>(*host.device).memory; }

MemoryFiles ReadFolder(const std::string& name) {
    const DiskFiles folder(GameFile(name));
    MemoryFiles files;
    for (const std::string& file : folder.Names()) files.Write(file, *folder.Read(file));
    return files;
}

const MemoryFiles& GrownPlayer() {
    static const MemoryFiles files = CloseDuePopups(NewcomerWithRobots());
    return files;
}

const MemoryFiles& UnlockedPlayer() {
    static const MemoryFiles files = CloseDuePopups(WithoutMails(UnlockedPlayerWithNews()));
    return files;
}

const MemoryFiles& UnlockedPlayerWithNews() {
    static const MemoryFiles files = UnlockEverything();
    return files;
}

void Grant(GameHost& host, List<Poly<PlayerRewardRoot>> rewards) {
    OfferPurchaseContent content;
    content.rewards = std::move(rewards);
    host.backend.Connection().Purchase(Poly<BackendPurchaseContent>(content), {});
    host.Run(std::chrono::milliseconds(100));
}

TEST(PlayersToTryScreensWith, AreSavedInTheBuildFolder) {
    for (const auto& [name, player] : {std::pair("Grown", &GrownPlayer()), std::pair("Open", &UnlockedPlayer())})
        for (const auto& [file, bytes] : CloseDuePopups(*player).all)
            DiskFiles(std::filesystem::path("build/Players") / name).Write(file, bytes);
    GameHost host{{.files = UnlockedPlayer()}};
    host.Run(std::chrono::seconds(3));
    EXPECT_TRUE(host.Shows<WorkshopHUD>());
}

} // namespace vettle
