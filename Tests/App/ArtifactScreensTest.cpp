#include "App/GameHost.h"
#include "Features/Robots/ArtifactSection.h"
#include "Features/Robots/Artifacts/ArtifactUpgradePopup.h"
#include "Features/Robots/Artifacts/ArtifactUpgradeScreenPopup.h"
#include "Features/Workshop/WorkshopHUD.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Services/Player/CurrencyService.h"
#include "Services/Robots/RobotService.h"
#include "Services/Session/ICustomAppStateManager.h"
#include "Services/Texts/Amounts.h"
#include "SharedCode/Artifacts/ArtifactActions.h"
#include "SharedCode/Artifacts/ArtifactCheats.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactsData.h"
#include "SharedCode/Artifacts/SparePartBoxesData.h"
#include "SharedCode/Config/SharedGameConfig.h"
#include "SharedCode/Player/ActionResult.h"
#include "SharedCode/Player/PlayerModel.h"
#include "SharedCode/Rewards/RewardKinds.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "SharedCode/TrophyRoad/TrophyRoadActions.h"
#include "Tests/App/GrownPlayer.h"
#include "UI/Controls/Translate.h"
#include "UI/PopUps/ModalChoicePopup.h"
#include "UI/PopUps/PopupService.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct ArtifactScreensTest : testing::Test {
    ArtifactScreensTest() {
        game.RunUntil([&] { return game.Shows<WorkshopHUD>(); }, 10s);
        game.Run(1s);
        Services().robots.UpdateCurrentRobot("Scrapjaw");
        Do(GrantArtifactCheatAction(ArtifactReward("Sun", "Chip", Rarity::Epic, ElementType::Fire, 1)));
        const ArtifactItem chip = *Player().Artifacts().TryGetArtifactOfSlotType(ArtifactSlotType::Chip);
        EXPECT_EQ(Services().robots.TryAttachArtifact(chip, {}), ActionResult::Success);
    }
    void Do(const Poly<PlayerActionRoot>& action) {
        EXPECT_EQ(game.backend.ExecuteAction(action), ActionResult::Success);
    }
    const PlayerModel& Player() { return game.backend.Player(); }
    const ArtifactItem& Worn() {
        return *Services().robots.GetCurrentRobotContainer()->Data().TryGetEquippedArtifact(ArtifactSlotType::Chip);
    }
    Task<PopupCloseResult<ArtifactUpgradeResultData>> Open() {
        const ModuleTemplateId skeleton = Services().robots.GetCurrentRobotContainer()->Data().skeletonModuleId;
        auto closed =
            Services().popups.EnqueueFirst<ArtifactUpgradePopup>({skeleton, ArtifactSlotType::Chip}).AwaitClosed();
        game.Run(500ms);
        return closed;
    }
    void OpenSection() {
        ArtifactsFeatureUnlockReward unlock;
        unlock.isUnlocked = true;
        Do(ConsumeLevelRewardsCheatsAction(15, {unlock}));
        game.Tap("WorkshopHUD/robotButton");
        game.Run(2s);
        game.Tap("artifactSection/tabButton");
        game.Run(1s);
    }

    GameHost game{{.files = GrownPlayer(), .acceptsCheats = true}};
};

TEST_F(ArtifactScreensTest, SparePartsRaiseTheArtifactLevel) {
    Do(GrantSparePartBoxCheatAction(SparePartBoxReward("small_box", 9)));
    Do(GrantSparePartBoxCheatAction(SparePartBoxReward("large_box", 7)));
    for (const char* slot : {"Pump", "Plate", "Optic"})
        Do(GrantArtifactCheatAction(ArtifactReward("Moon", slot, Rarity::Rare, ElementType::Water, 2)));
    const auto closed = Open();
    game.SavePicture("build/Pictures/artifact-upgrade.png");
    for (int i = 0; i < 5; ++i) game.Tap("ArtifactUpgradePopup/quickFillButton");
    game.Run(2s);
    game.SavePicture("build/Pictures/artifact-upgrade-chosen.png");
    const std::string price = game.Text("ArtifactUpgradePopup/levelUpPriceText");
    const int before = Services().currencies.GetAmount(CurrenciesType::Vettle);
    game.Tap("ArtifactUpgradePopup/levelUpButton");
    game.Run(250ms);
    game.SavePicture("build/Pictures/artifact-upgrade-fed.png");
    game.Run(750ms);
    EXPECT_GE(Worn().DisplayLevel(), 6); // the last item that a tap adds may bring more levels than needed
    ASSERT_TRUE(closed.IsDone());
    EXPECT_EQ(closed.Result().output.newLevel, Worn().DisplayLevel());
    const int paid = before - Services().currencies.GetAmount(CurrenciesType::Vettle);
    EXPECT_TRUE(price.ends_with(" " + FormattedAmount(paid))) << price << ", but " << paid;
}

TEST_F(ArtifactScreensTest, ReachingTheLastLevelSurvivesANewSession) {
    const int last = Worn().rarityConfig->maxLevel;
    Do(SetArtifactLevelCheatAction(Services().robots.GetCurrentRobotContainer()->Data().skeletonModuleId,
                                   ArtifactSlotType::Chip, last - 1));
    Do(GrantSparePartBoxCheatAction(SparePartBoxReward("large_box", 7)));
    const auto closed = Open();
    game.Tap("ArtifactUpgradePopup/quickFillButton");
    game.Tap("ArtifactUpgradePopup/levelUpButton");
    Services().appState.onSessionStarted.Raise(); // while the spare parts fly to the artifact
    game.Run(1s);
    EXPECT_TRUE(Worn().IsMaxLevel());
    ASSERT_TRUE(closed.IsDone());
    ASSERT_TRUE(closed.Result().IsCompleted());
    EXPECT_EQ(closed.Result().output.newLevel, Worn().DisplayLevel());
}

TEST_F(ArtifactScreensTest, ShowsHowManySparePartsWouldBeWasted) {
    const int last = Worn().rarityConfig->maxLevel;
    Do(SetArtifactLevelCheatAction(Services().robots.GetCurrentRobotContainer()->Data().skeletonModuleId,
                                   ArtifactSlotType::Chip, last - 1));
    Do(GrantSparePartBoxCheatAction(SparePartBoxReward("large_box", 7)));
    Open();
    EXPECT_EQ(game.Text("ArtifactUpgradePopup/leftoverText"), "");
    game.Tap("ArtifactUpgradePopup/quickFillButton");
    game.Run(2s);
    game.SavePicture("build/Pictures/artifact-upgrade-leftover.png");
    const SharedGameConfig& config = Player().Config();
    const int value = config.sparePartBoxesConfig[SparePartBoxId("large_box")].sparePartsValue;
    const int needed = Worn().GetSparePartsToMaxLevel(config);
    const int boxes = (needed + value - 1) / value;
    EXPECT_EQ(game.Text("ArtifactUpgradePopup/leftoverText"),
              Translate("feature_artifact_txt_leftover", FormattedAmount(boxes * value - needed)));
}

// Quick fill also selects an artifact that the player has only taken off, a rarer one that no robot wears yet, or the
// only one for a free place.
TEST_F(ArtifactScreensTest, AsksBeforeAPreciousArtifactIsUsedUp) {
    Do(SetArtifactLevelCheatAction(Services().robots.GetCurrentRobotContainer()->Data().skeletonModuleId,
                                   ArtifactSlotType::Chip, 5));
    Do(GrantArtifactCheatAction(ArtifactReward("Moon", "Chip", Rarity::Epic, ElementType::Water, 1)));
    const ArtifactItem other = *Player().Artifacts().TryGetArtifactOfSlotType(ArtifactSlotType::Chip);
    EXPECT_EQ(Services().robots.TryAttachArtifact(other, {}), ActionResult::Success);
    Do(GrantArtifactCheatAction(ArtifactReward("Gear", "Pump", Rarity::Legendary, ElementType::Fire, 1)));
    Do(GrantArtifactCheatAction(ArtifactReward("Storm", "Plate", Rarity::Common, ElementType::Fire, 1)));
    Open();
    for (int i = 0; i < 2; ++i) game.Tap("ArtifactUpgradePopup/quickFillButton"); // selects all
    for (const auto& [answer, left] : {std::pair("rejectButton", 3), {"confirmButton", 0}}) {
        game.Tap("ArtifactUpgradePopup/levelUpButton");
        game.Run(500ms);
        EXPECT_THAT(game.Text("ModalChoicePopup/descriptionText"),
                    testing::EndsWith("Sun Chip, Gear Pump, Storm Plate."));
        game.Tap(Format("ModalChoicePopup/{0}", answer));
        game.Run(1s);
        EXPECT_EQ(Player().Artifacts().CountAllUnequipped(), left);
    }
}

// Other robots have a free place for each of these artifacts.
TEST_F(ArtifactScreensTest, DoesNotRepeatAQuestionWhileThePlayerStrengthensOn) {
    Do(GrantArtifactCheatAction(ArtifactReward("Sun", "Pump", Rarity::Common, ElementType::Fire, 1)));
    const ArtifactItem common = *Player().Artifacts().TryGetArtifactOfSlotType(ArtifactSlotType::Pump);
    EXPECT_EQ(Services().robots.TryAttachArtifact(common, {}), ActionResult::Success);
    for (const char* slot : {"Pump", "Plate"})
        Do(GrantArtifactCheatAction(ArtifactReward("Moon", slot, Rarity::Rare, ElementType::Water, 1)));
    Do(GrantArtifactCheatAction(ArtifactReward("Moon", "Chip", Rarity::Legendary, ElementType::Water, 4)));
    OpenSection();
    const char *const epicChip = "artifactSection/slots/0", *const commonPump = "artifactSection/slots/1";
    for (const auto& [slot, asks] : {std::pair(epicChip, true), // the only spare pump
                                     {epicChip, false},         // the only plate
                                     {epicChip, true},          // a rarer chip
                                     {epicChip, false},         // another one
                                     {commonPump, true},        // another one, for less
                                     {epicChip, true}}) {       // the last one
        SCOPED_TRACE(Player().Artifacts().CountAllUnequipped());
        game.Tap(slot);
        game.Tap("artifactSection/levelUpButton");
        game.Tap("ArtifactUpgradePopup/quickFillButton"); // selects one artifact
        game.Tap("ArtifactUpgradePopup/levelUpButton");
        game.Run(500ms);
        EXPECT_EQ(game.Shows<ModalChoicePopup>(), asks);
        if (asks) game.Tap("ModalChoicePopup/confirmButton");
        game.Run(2s);
        for (int i = 0; i < 2; ++i) { // ends the animation, then closes the result
            game.Tap("ArtifactUpgradeScreenPopup/tapToContinueButton");
            game.Run(1500ms);
        }
    }
}

// After some weeks, players own more artifacts than the question has room for.
TEST_F(ArtifactScreensTest, QuestionNamesTheStrongestArtifactsAndCountsTheOthers) {
    for (const char* set : {"Sun", "Moon", "Storm"})
        for (const char* slot : {"Pump", "Plate"})
            Do(GrantArtifactCheatAction(ArtifactReward(set, slot, Rarity::Common, ElementType::Fire, 2)));
    Do(SetAllArtifactsLevelCheatAction(ArtifactLevelTarget::Max));
    Do(GrantArtifactCheatAction(ArtifactReward("Gear", "Chip", Rarity::Legendary, ElementType::Fire, 1)));
    const ArtifactItem better = *Player().Artifacts().TryGetArtifactOfSlotType(ArtifactSlotType::Chip);
    EXPECT_EQ(Services().robots.TryAttachArtifact(better, {}), ActionResult::Success); // takes off the Sun Chip
    Open();
    for (int i = 0; i < 3; ++i) game.Tap("ArtifactUpgradePopup/quickFillButton"); // selects everything
    game.Tap("ArtifactUpgradePopup/levelUpButton");
    game.Run(500ms);
    EXPECT_THAT(game.Text("ModalChoicePopup/descriptionText"),
                testing::MatchesRegex(".*: Sun Chip(, 2\u00a0×\u00a0[A-Z][a-z]+ [A-Z][a-z]+){3} and 6 more\\."));
}

// Late levels need thousands of spare parts, so each number fills its place.
TEST_F(ArtifactScreensTest, AddedSparePartsCoverNoOtherNumber) {
    Do(GrantSparePartBoxCheatAction(SparePartBoxReward("small_box", 1)));
    Open();
    game.Tap("ArtifactUpgradePopup/quickFillButton");
    const auto placeOf = [this](const char* name) {
        const Node& label = game.Get(Format("ArtifactUpgradePopup/{0}", name));
        const Box box = label.Rectangle();
        return Box{game.engine.screen.ToScreen(label, box.min), game.engine.screen.ToScreen(label, box.max)};
    };
    for (const char* other : {"currentLevelText", "progressAmountText", "targetLevelText"})
        EXPECT_TRUE(Common(placeOf("addedSparePartsText"), placeOf(other)).IsEmpty()) << other;
}

// The question for the amount must not cover the boxes that it is about.
TEST_F(ArtifactScreensTest, SelectedBoxesCanBeDeselected) {
    for (const char* box : {"small_box", "medium_box", "large_box"})
        Do(GrantSparePartBoxCheatAction(SparePartBoxReward(box, 7)));
    Open();
    const std::string last = "sourcesView/content/2";
    game.Tap(last);
    game.Tap("SelectItemsAmountTooltip/plusOneButton");
    EXPECT_EQ(game.Text(last + "/amount"), "2/7");
    game.Run(500ms);
    game.Tap(last); // only closes the question
    game.Run(500ms);
    game.Tap(last);
    EXPECT_EQ(game.Text(last + "/amount"), "×7");
    game.Tap("ArtifactUpgradePopup/infoButton");
    game.Run(500ms);
    game.Tap(last); // closes the hint, and selects
    EXPECT_EQ(game.Text(last + "/amount"), "1/7");
}

// Two artifacts of one set look alike.
TEST_F(ArtifactScreensTest, EachSlotShowsItsNameAndNoOldAnimation) {
    for (const char* slot : {"Pump", "Plate"})
        Do(GrantArtifactCheatAction(ArtifactReward("Sun", slot, Rarity::Epic, ElementType::Fire, 1)));
    const ArtifactItem pump = *Player().Artifacts().TryGetArtifactOfSlotType(ArtifactSlotType::Pump);
    EXPECT_EQ(Services().robots.TryAttachArtifact(pump, {}), ActionResult::Success);
    OpenSection();
    const auto press = [&](ArtifactSlotType type) {
        for (const RobotArtifactSlotView* const slot : Stage::Current().Root().FindAllBelow<RobotArtifactSlotView>())
            if (slot->SlotType() == type) game.Tap(Format("artifactSection/slots/{0}", slot->name));
        game.Run(1s);
    };
    for (const ArtifactSlotType type : {ArtifactSlotType::Chip, ArtifactSlotType::Pump}) {
        press(type);
        EXPECT_EQ(game.Text("artifactVisual/slotTypeName"), ToName(type));
    }
    press(ArtifactSlotType::Plate); // an empty slot
    game.Tap("artifactSection/equipButton");
    game.Run(1s);
    EXPECT_TRUE(Stage::Current().FindActive("artifactSection/equipAnimation"));
    press(ArtifactSlotType::Chip);
    EXPECT_FALSE(Stage::Current().FindActive("artifactSection/equipAnimation"));
}

// After an error of the server, a new session may lack the player's last changes.
TEST_F(ArtifactScreensTest, SlotsShowThePlayerOfANewSession) {
    OpenSection();
    EXPECT_EQ(game.Text("artifactSection/slots/0/levelText"), "1");
    Do(RemoveAllArtifactsCheatAction(ArtifactRemovalMode::RemoveAll, true)); // without a message
    Services().appState.onSessionStarted.Raise();
    EXPECT_EQ(game.Text("artifactSection/slots/0/levelText"), "");
}

TEST_F(ArtifactScreensTest, FirstTapSkipsToTheResultAndSecondTapCloses) {
    const ArtifactUpgradeResultData data{
        .artifact = Worn(),
        .artifactName = "Sun Chip",
        .art = "artifact_set_sun",
        .rarity = Rarity::Epic,
        .previousLevel = 4,
        .newLevel = 10,
        .mainStat = {SingleCharacteristicType::Attack, 104, 131},
        .additionalStats = {{SingleCharacteristicType::Health, true, 30},
                            {SingleCharacteristicType::Defense, false, 10, 1, {3, 4}}}};
    Services().popups.EnqueueFirst<ArtifactUpgradeScreenPopup>({data});
    game.Run(600ms);
    game.Tap("ArtifactUpgradeScreenPopup/tapToContinueButton");
    game.Run(1500ms);
    game.SavePicture("build/Pictures/artifact-result.png");
    EXPECT_EQ(game.Text("ArtifactUpgradeScreenPopup/finalLevelText"), "Level 10");
    EXPECT_EQ(game.Text("ArtifactUpgradeScreenPopup/resultStatValueText"), "131");
    game.Tap("ArtifactUpgradeScreenPopup/tapToContinueButton");
    game.Run(1s);
    EXPECT_FALSE(game.Shows<ArtifactUpgradeScreenPopup>());
}

} // namespace
} // namespace vettle
