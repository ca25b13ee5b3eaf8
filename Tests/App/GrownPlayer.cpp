#include "Tests/App/GrownPlayer.h"

#include "App/GameHost.h"
#include "Platform/Device/Device.h"
#include "SharedCode/Config/GameConfig.h"
#include "SharedCode/Currencies/CurrencyActions.h"
#include "SharedCode/Modules/ModuleActions.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Player/PlayerRequests.h"
#include "SharedCode/Robots/RobotActions.h"
#include "SharedCode/Robots/RobotModuleActions.h"
#include "SharedCode/Robots/SquadActions.h"
#include "SharedCode/Tutorial/TutorialActions.h"

namespace vettle {
namespace {

struct Robot {
    const char* name;
    const char* skeleton;
    const char* kind; // of its modules
};
constexpr std::array kRobots{Robot{"Scrapjaw", "skeleton_dd_rare", "ember"},
                             Robot{"Puddle", "skeleton_support_rare", "drip"},
                             Robot{"Clod", "skeleton_tank_rare", "moss"}};

void Do(GameHost& host, const Poly<PlayerActionRoot>& action) {
    const ActionOutcome outcome = host.game.backend.ExecuteAction(action);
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

MemoryFiles Grow() {
    GameHost game;
    game.Tap("PrivacyPolicyPopup/acceptButton");
    PassTutorials(game);
    game.Tap("MailPopupView/claimButton");
    game.Tap("MailDailyGiftPopUpView/claimButton");
    Do(game, AddSquadAction());
    for (int i = 0; i < std::ssize(kRobots); ++i) Build(game, kRobots[i], i);
    PlayerChangeOwnNameWithSourceRequest name;
    name.newName = "Ada";
    game.game.backend.Connection().Send(Poly<BackendMessage>(name));
    Do(game, UpdateCurrencyAction(CurrenciesType::Vettle, 24'310, true, 0));
    Do(game, UpdateCurrencyAction(CurrenciesType::Vuvo, 385, true, 0));
    game.Run(std::chrono::seconds(2));
    return FilesOf(game);
}

} // namespace

void PassTutorials(GameHost& host) {
    host.RunUntil([&] { return host.game.backend.PlayerUnchecked() != nullptr; }, std::chrono::seconds(5));
    for (const MainTutorialPhase phase : ValuesOf<MainTutorialPhase>())
        if (phase != MainTutorialPhase::None) Do(host, AddCompletedTutorialAction(ToName(phase)));
}

MemoryFiles FilesOf(GameHost& host) {
    host.game.backend.Connection().Save();
    host.game.device->preferences.Save();
    return static_cast<TestDevice&>(*host.game.device).memory;
}

const MemoryFiles& GrownPlayer() {
    static const MemoryFiles files = [] {
        MemoryFiles grown = Grow();
        for (const auto& [name, bytes] : grown.all) DiskFiles("build/Players/Grown").Write(name, bytes);
        return grown;
    }();
    return files;
}

} // namespace vettle
