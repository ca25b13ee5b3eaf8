#include "Tests/App/ObedientPlayer.h"

#include "Features/Robots/Modules/ModuleHandler.h"
#include "Features/Tutorial/HighlightPanel.h"
#include "Features/Tutorial/TargetWaiter.h"
#include "Features/Tutorial/TextPanel.h"
#include "Gameplay/Battles/Battle.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Robots/AbilityContainer.h"
#include "Services/Scene/MobileInput.h"
#include "UI/PopUps/PopupService.h"
#include "UI/Windows/UIService.h"

namespace vettle {

using namespace std::chrono_literals;

static bool IsShown(const TutorialPanel& panel) {
    return panel.Exists() && !panel.IsHiding() && panel.group.alpha > 0.99f;
}

ObedientPlayer::ObedientPlayer(GameHost& game, const std::string& name, bool loses)
    : _game(game), _pictures(name.empty() ? "" : "build/Pictures/" + name + "/"), _loses(loses) {
    if (_pictures.empty()) return;
    std::filesystem::create_directories(_pictures);
    _diary.open(_pictures + "diary.txt");
}

bool ObedientPlayer::HasFinishedTutorial() {
    return Services().tutorial.IsLastPhaseCompleted() && !Services().tutorial.IsTutorialActive();
}

void ObedientPlayer::Look() {
    _game.Run(0.4s);
    if (TapVisible("ConnectionLostPopup/bigLayout/button")) return;
    if (!_game.backend.Connection().IsConnected()) return;
    if (TapVisible("UINarrative/skipButton") || TapVisible("UINarrative/nextButton")) return;
    for (TutorialTextPanelUI* panel : TutorialPanels<TutorialTextPanelUI>())
        if (IsShown(*panel) && TapVisible(panel->name + "/nextButton")) return;
    for (TutorialHighlightPanelUI* panel : TutorialPanels<TutorialHighlightPanelUI>())
        if (IsShown(*panel) && panel->Target()) return TapHighlighted(*panel);
    for (const char* way :
         {"RobotBirthPopup/welcomeButton", "TrophyRoadLevelUpPopup/goClaimButton", "BattleResultWindow/continueButton",
          "VictoryWindow/continueButton", "DefeatWindow/continueButton", "NewModuleRewardWindow/nextButton",
          "IdleIncomeLevelUpPopup/closeButton", "NotEnoughResourcesPopup/closeButton",
          "NotEnoughConversionPopupView/closeButton", "ConfirmConversionPopup/confirmButton"})
        if (TapVisible(way)) return;
    if (!Services().input.GetInputState()) return;
    for (const char* rewards : {"ScrollRewardsTransparentWindow/closeButton", "ScrollRewardsSolidWindow/closeButton"})
        if (Stage::Current().FindActive(rewards)) return _game.Tap(rewards); // taps outside the reward cells
    Fight();
}

static bool IsOnlyWorkshopOpen() {
    return Services().ui.IsTopWindow(UIId::WorkshopHUD) && !Services().popups.HasActivePopup() &&
           !Services().tutorial.IsTutorialActive() && Services().input.GetInputState();
}

bool ObedientPlayer::GoHome() {
    constexpr int kCalmLooks = 6; // in looks at the screen, since one pop-up often follows another
    for (int look = 0, calm = 0; look < 150; ++look) {
        const int before = taps;
        Look();
        if (taps == before) CloseTopmost();
        calm = taps == before && IsOnlyWorkshopOpen() ? calm + 1 : 0;
        if (calm == kCalmLooks) return true;
    }
    return false;
}

bool ObedientPlayer::CloseTopmost() {
    return TapFirstInReach({"rewardParent/claimButton", "gotItButton", "nextButton", "closeButton"});
}

bool ObedientPlayer::TapFirstInReach(std::initializer_list<const char*> names) {
    for (const char* name : names)
        for (Node* node : Stage::Current().Root().FindNodes(name))
            if (node->IsActive() && node->Find<Button>() && TapVisible(*node)) return true;
    return false;
}

bool ObedientPlayer::TapVisible(const std::string& path) {
    Node* const node = Stage::Current().FindActive(path);
    return node && node->Find<Button>() && TapVisible(*node);
}

bool ObedientPlayer::TapVisible(Node& node) {
    if (!_game.IsInReach(node) || GetEffectiveAlpha(node) < 0.99f) return false;
    Picture(node.Path());
    _game.Tap(node);
    ++taps;
    return true;
}

void ObedientPlayer::TapHighlighted(const TutorialHighlightPanelUI& panel) {
    Picture(panel.name);
    const bool isSearch = panel.Target()->name == "bestModulesButton";
    _game.TapAt(_game.engine.screen.ToScreen(TutorialCanvas(), BoundsOnTutorialCanvas(*panel.Target()).Centre()));
    ++taps;
    if (isSearch) WaitForSearch();
}

// The search runs on other threads. On a busy machine it takes longer, so game time must pass no faster than real time.
void ObedientPlayer::WaitForSearch() {
    bool isFound = false;
    const Subscription found = Stage::Current().Root().FindAllBelow<ModuleHandler>().at(0)->onAutoEquipFinished.Listen(
        [&isFound](auto&&...) { isFound = true; });
    for (int frame = 0; frame < 100 && !isFound; ++frame) {
        std::this_thread::sleep_for(10ms);
        _game.Run(10ms);
    }
}

void ObedientPlayer::Picture(const std::string& what) {
    const std::string step = ToName(Services().tutorial.GetCurrentTutorialType()) + ": " + what;
    if (std::exchange(_last, step) == step || _pictures.empty()) return;
    const std::string name = std::to_string(100 + ++_count);
    _game.SavePicture(_pictures + name + ".png");
    _diary << _game.engine.loop.clocks.Time(Clock::Real) << " s " << name << " " << step << "\n";
}

void ObedientPlayer::Fight() {
    const std::shared_ptr<Battle> battle = Services().tutorial.GetBattle();
    if (!battle || battle->GetState() != FightState::StartTurn || !battle->isCanTakeAction) return;
    constexpr int looksBeforeDefeat = 8;
    if (_fought.lock() != battle) _looksAtFight = 0;
    _fought = battle;
    if (_loses && ++_looksAtFight == looksBeforeDefeat) battle->FinishStartedBattle(BattleEndResult::Defeat);
    if (_loses) return;
    const UnitPtr robot = battle->currentRobot;
    if (!robot || robot->team != Team::Player || battle->enemy->units.empty()) return;
    for (const auto& ability : robot->container->GetSkills())
        if (!ability->IsCooldown()) {
            battle->SelectAbility(ability);
            battle->ClickUnit(battle->enemy->units.front());
            if (!battle->isCanTakeAction) return;
            battle->ClickUnit(robot);
            if (!battle->isCanTakeAction) return;
        }
}

} // namespace vettle
