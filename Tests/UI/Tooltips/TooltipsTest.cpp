#include "Platform/Engine/Core/GameFiles.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/NodeTemplate.h"
#include "Platform/Model/ConfigValidationResult.h"
#include "Services/Robots/AbilityService.h"
#include "Services/Robots/RobotContainer.h"
#include "SharedCode/Abilities/AbilityConfigs.h"
#include "SharedCode/Artifacts/ArtifactConfigs.h"
#include "SharedCode/Artifacts/ArtifactItem.h"
#include "SharedCode/Config/Parsing/GameConfigBuild.h"
#include "SharedCode/Config/PowerConstants.h"
#include "SharedCode/Modules/ModuleConfigs.h"
#include "SharedCode/Modules/ModuleSaveData.h"
#include "SharedCode/Robots/RobotSaveData.h"
#include "Tests/UI/TestScreen.h"
#include "UI/Tooltips/GameTooltips.h"
#include "UI/Tooltips/HintTooltips.h"
#include "UI/Tooltips/UITooltipManager.h"
#include "UI/Windows/UIService.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using testing::ElementsAre;

struct TooltipsTest : TestScreen {
    Button& AddButton(const char* name, Vector2 place) {
        auto& button = Build<Button>(canvas, name);
        button.SetSize({200, 90});
        button.anchoredPosition = Vector3(place);
        return button;
    }
    template <class T> T* Shown() {
        T* const tooltip = engine.stage.FindFirst<T>();
        return tooltip && tooltip->IsActive() ? tooltip : nullptr;
    }

    static std::string TextOf(const Node& tooltip, const char* part) {
        return tooltip.FindNode(part)->Find<Label>()->text;
    }

    UITooltipManager& tooltips = services->tooltips;
    Button& info = AddButton("info", {0, -300});
    Button& other = AddButton("other", {-600, -300});
};

TEST_F(TooltipsTest, ShowsOneTooltipUntilATouchBesideIt) {
    tooltips.ShowTooltipForRect<PreloadedUITooltip>(other, {.name = "Other", .description = "gone by then"});
    tooltips.ShowTooltipForRect<PreloadedUITooltip>(
        info,
        {.name = "Battergy", .description = "What your robots run on. It comes back by itself, one every ten minutes."},
        {0, 30});
    Run(1s);
    EXPECT_EQ(engine.stage.Root().FindAllBelow<PreloadedUITooltip>().size(), 1u);
    SavePicture("tooltip");
    engine.input.Press(engine.screen.ToScreen(other, {}));
    Frame();
    EXPECT_FALSE(Shown<PreloadedUITooltip>());
    EXPECT_TRUE(tooltips.IsToolTipHiddenDuringCurrentTouch());
    engine.input.Release(engine.screen.ToScreen(other, {}));
    Frame();
    EXPECT_FALSE(tooltips.IsToolTipHiddenDuringCurrentTouch());
}

TEST_F(TooltipsTest, ButtonClosesTheTooltipThatItOpened) {
    for (Button* const button : {&info, &other})
        button->OnClick([this, button] {
            tooltips.ShowTooltipForRect<PreloadedUITooltip>(*button, {.description = button->name});
        });
    for (const auto& [button, isShown] :
         {std::pair{&info, true}, {&info, false}, {&info, true}, {&other, true}, {&other, false}}) {
        Tap(*button);
        Run(1s);
        EXPECT_EQ(Shown<PreloadedUITooltip>() != nullptr, isShown);
    }
}

TEST_F(TooltipsTest, StaysOnTheScreenAndPointsToItsAnchor) {
    constexpr const char* kText = "What your robots run on. It comes back by itself, one every ten minutes.";
    for (const auto& [place, position] : {std::pair{Vector2{-860, 0}, TooltipAnchorPosition::MiddleBottom},
                                          {Vector2{860, 0}, TooltipAnchorPosition::MiddleTop},
                                          {Vector2{0, 470}, TooltipAnchorPosition::MiddleLeft},
                                          {Vector2{0, -470}, TooltipAnchorPosition::MiddleRight}}) {
        SCOPED_TRACE(ToName(position));
        info.anchoredPosition = Vector3(place);
        const auto& tooltip = tooltips.ShowTooltipForRect<PreloadedUITooltip>(
            info, {.name = "Battergy", .description = kText, .anchorPosition = position});
        Run(1s);
        const auto corners = tooltip.WorldCorners();
        EXPECT_GE(corners[0].x, -960);
        EXPECT_GE(corners[0].y, -540);
        EXPECT_LE(corners[2].x, 960);
        EXPECT_LE(corners[2].y, 540);
        const Vector3 arrow = tooltip.FindNode("tooltipArrow")->Position();
        if (place.y == 0)
            EXPECT_NEAR(arrow.x, place.x, 0.1f);
        else
            EXPECT_NEAR(arrow.y, place.y, 0.1f);
    }
}

TEST_F(TooltipsTest, StaysBelowABarAtTheUpperEdge) {
    engine.screen.SetCoveredEdges({{0, 0}, {0, 100}});
    info.anchoredPosition = Vector3(0, 480);
    const auto& tooltip = tooltips.ShowTooltipForRect<PreloadedUITooltip>(
        info, {.description = "What your robots run on.", .anchorPosition = TooltipAnchorPosition::MiddleLeft});
    Run(1s);
    EXPECT_LE(engine.screen.ToScreen(tooltip, tooltip.Rectangle().max).y, engine.screen.SafeArea().max.y);
}

TEST_F(TooltipsTest, TakesTheOtherSideInsteadOfCoveringItsAnchor) {
    for (const auto& [place, position] : {std::pair{Vector2{0, 490}, TooltipAnchorPosition::MiddleBottom},
                                          {Vector2{0, -490}, TooltipAnchorPosition::MiddleTop},
                                          {Vector2{860, 0}, TooltipAnchorPosition::MiddleLeft},
                                          {Vector2{-860, 0}, TooltipAnchorPosition::MiddleRight}}) {
        SCOPED_TRACE(ToName(position));
        info.anchoredPosition = Vector3(place);
        const auto& tooltip = tooltips.ShowTooltipForRect<PreloadedUITooltip>(
            info, {.description = "What your robots run on.", .anchorPosition = position});
        Run(1s);
        const auto own = tooltip.WorldCorners(), anchor = info.WorldCorners();
        EXPECT_TRUE(Common({own[0], own[2]}, {anchor[0], anchor[2]}).IsEmpty());
        const Vector2 arrow(tooltip.FindNode("tooltipArrow")->Position());
        EXPECT_LT((arrow - Vector2(place)).Length(), 150);
    }
}

TEST_F(TooltipsTest, TooltipStaysWhileTheFingerRests) {
    info.Attach<TooltipHandler>(TooltipPayload{.description = "Hold on"});
    engine.input.Press(engine.screen.ToScreen(info, {}));
    Run(1s);
    EXPECT_TRUE(Shown<PreloadedUITooltip>());
    engine.input.Release(engine.screen.ToScreen(info, {}));
    Run(1s);
    EXPECT_TRUE(Shown<PreloadedUITooltip>());
    Tap(info); // this touch hides the tooltip and does not open another one
    EXPECT_FALSE(Shown<PreloadedUITooltip>());
}

TEST_F(TooltipsTest, SortingTooltipReportsTheChosenOrder) {
    std::vector<ItemsSortMode> chosen;
    const auto& tooltip =
        tooltips.ShowTooltipForRect<ItemsSortingTooltip>(info,
                                                         {{},
                                                          {ItemsSortCriterion::Level, ItemsSortCriterion::Rarity},
                                                          {},
                                                          [&](ItemsSortMode mode) { chosen.push_back(mode); }},
                                                         {0, 30});
    Run(1s);
    SavePicture("sorting");
    const std::vector<ItemsSortingRow*> rows = tooltip.FindAllBelow<ItemsSortingRow>();
    ASSERT_EQ(rows.size(), 2u);
    Tap(*rows[0]->descending); // this order is already selected
    EXPECT_THAT(chosen, ElementsAre());
    Tap(*rows[1]->ascending);
    EXPECT_THAT(chosen, ElementsAre(ItemsSortMode{ItemsSortCriterion::Rarity, ItemsSortDirection::Ascending}));
    EXPECT_FALSE(Shown<ItemsSortingTooltip>());
}

TEST_F(TooltipsTest, AmountTooltipReportsEachChange) {
    std::vector<int> amounts;
    int closed = 0;
    const auto& tooltip =
        tooltips.ShowTooltipForRect<SelectItemsAmountTooltip>(info,
                                                              {{.name = "Exchange", .description = "40 each"},
                                                               "scrap_dust",
                                                               0,
                                                               50,
                                                               [&](int amount) { amounts.push_back(amount); },
                                                               [&] { ++closed; }},
                                                              {0, 30});
    Run(1s);
    EXPECT_EQ(tooltip.Amount(), 1);
    for (const char* step : {"minusOneButton", "plusOneButton", "maxButton", "plusOneButton", "minusOneButton"})
        Tap(*tooltip.FindNode(step));
    EXPECT_THAT(amounts, ElementsAre(2, 50, 49));
    Run(1s);
    SavePicture("amount");
    tooltips.HideTooltip();
    tooltips.DestroyCurrentTooltip();
    EXPECT_EQ(closed, 1);
}

// The second of two quick taps hits the tooltip that the first one has opened.
TEST_F(TooltipsTest, InteractiveTooltipKeepsTapsFromTheNodeBelow) {
    int taps = 0;
    info.OnClick([&] {
        ++taps;
        tooltips.ShowTooltip<SelectItemsAmountTooltip>(
            info, {{.name = "How many?", .anchorPosition = TooltipAnchorPosition::MiddleLeft}});
    });
    Tap(info);
    Tap(info);
    EXPECT_EQ(taps, 1);
    EXPECT_TRUE(Shown<SelectItemsAmountTooltip>());
}

TEST_F(TooltipsTest, AbilityTooltipShowsTheCurrentAndTheNextRank) {
    const auto percent = [](int value) { return Fix32::FromRaw(65536 * value / 100); };
    AbilityLevelData first, second;
    first.typeValueMin = percent(80);
    second.typeValueMin = percent(90);
    first.typeValueMax = second.typeValueMax = percent(120);
    first.effectRelativeValue = second.effectRelativeValue = {percent(25)};
    first.effectLevel = {0};
    second.effectLevel = {7}; // beyond the last level
    backend.config->abilityLevels.Add({"flame_wave", {first, second}});
    EffectConfig burning;
    burning.effectId = "burning";
    burning.levelValue = {percent(3), percent(5)};
    backend.config->effects.Add(burning);
    AbilityConfig wave;
    wave.abilityId = "flame_wave";
    wave.abilityLevels = ConfigRef<AbilityLevelsConfig>("flame_wave");
    wave.skillType = SkillType::Attack;
    wave.cooldown = 3;
    wave.effects = {ConfigRef<EffectConfig>("burning")};
    backend.config->abilitiesConfig.Add(wave);
    ConfigValidationResult problems;
    backend.config->Link(problems);

    const auto ability = services->abilities.GetAbilityContainerById("flame_wave", 0);
    const auto& now = tooltips.ShowTooltipForRect<UIAbilityTooltip>(info, {{}, ability}, {0, 30});
    EXPECT_TRUE(TextOf(now, "descriptionText").ends_with("Damage: 80 to 120% of its own attack."));
    EXPECT_EQ(TextOf(now, "abilityLevelText"), "Level 1");
    EXPECT_EQ(TextOf(now, "effectDescriptionText"), "Loses 3% of its health in each turn.");
    Run(1s);
    SavePicture("ability");

    const auto& next = tooltips.ShowTooltipForRect<UIAbilityTooltip>(info, {{}, ability, true}, {0, 30});
    EXPECT_EQ(TextOf(next, "abilityLevelText"), "Level 1 <sprite name=chevron-right><color=#5ed09a>Level 2</color>");
    EXPECT_EQ(TextOf(next, "effectChanceText"), "25%"); // does not change
    EXPECT_EQ(TextOf(next, "effectDescriptionText"),
              "Loses 3% <sprite name=chevron-right><color=#5ed09a>5%</color> of its health in each turn.");
    Run(1s);
    SavePicture("ability-next-rank");
}

TEST_F(TooltipsTest, RobotTooltipsShowElementsPowerAndSetBonus) {
    backend.config->powerConstants->battleElementBonusM4 = Fix64::Ratio(1125, 1000);
    backend.config->powerConstants->battleElementBonusM6 = Fix64::Ratio(1375, 1000);
    const auto& elements =
        tooltips.ShowTooltipForRect<RobotElementsTooltip>(info, {{}, "Fire squad bonus", 4}, {0, 30});
    EXPECT_EQ(TextOf(elements, "lvl1BonusText"), "4 modules: +12% damage"); // halves are rounded to the even number
    EXPECT_EQ(TextOf(elements, "lvl2BonusText"), "6 modules: +38% damage");
    Run(1s);
    SavePicture("elements");

    const auto& power =
        tooltips.ShowTooltipForRect<UIPowerSynergyTooltip>(info, {{.name = "Power"}, 12.9f, 0, 40}, {0, 30});
    EXPECT_EQ(TextOf(power, "basePowerCaption"), "Modules: 12");
    EXPECT_FALSE(power.FindNode("artifactPowerCaption")->IsActive());
    Run(1s);
    SavePicture("power");

    constexpr const char* kLong = "Below 40% health it strikes 50% harder for 3 turns, then rests for 4.";
    const auto& bonus = tooltips.ShowTooltipForRect<ArtifactSetBonusTooltip>(
        info, {{.name = "Sun"}, 3, {{2, "+10% attack"}, {6, kLong}}}, {0, 30});
    Run(1s);
    SavePicture("set-bonus");
    const auto board = bonus.WorldCorners();
    for (const auto* const level : bonus.FindAllBelow<ArtifactSetBonusLevelView>())
        for (const char* const part : {"levelText", "cells", "descriptionText"}) {
            const auto corners = level->FindNode(part)->WorldCorners();
            EXPECT_TRUE(corners[0].x > board[0].x && corners[2].x < board[2].x) << part;
        }
}

TEST_F(TooltipsTest, SplitsThePowerIntoModulesArtifactsAndSquad) {
    ConfigValidationResult problems;
    const GameConfigs configs = BuildGameConfigs(SourceFetcherProvider(GameFile("Content/Config")), problems);
    const SharedGameConfig& config = *configs.shared;
    const auto make = [&](const ModuleTemplateId& id) {
        const Owned<ModuleSaveData> saved(ModuleSaveData{.level = 5, .sharedData = config.modulesConfig.Find(id)});
        return std::make_shared<ModuleContainer>(saved, config, nullptr);
    };
    RobotSaveData saved("ada", "skeleton_common");
    ArtifactItem artifact;
    artifact.slotConfig = config.artifactSlotsConfig.Find("Pump");
    artifact.setConfig = config.artifactSetsConfig.Find("Sun");
    artifact.rarityConfig = config.artifactRaritiesConfig.Find(Rarity::Common);
    saved.SetEquippedArtifact(ArtifactSlotType::Pump, artifact);
    RobotContainer robot(make("skeleton_common"), Owned<RobotSaveData>(saved));
    const auto head = make("head_scrap");
    robot.modules = {make("torso_scrap"), head};

    const RobotPowerSynergyTooltipPayload alone({}, robot);
    EXPECT_GT(alone.modulePower, 0);
    EXPECT_GT(alone.artifactPower, 0);
    EXPECT_EQ(alone.modulePower + alone.artifactPower, static_cast<float>(robot.GetTotalPower()));
    EXPECT_EQ(alone.teamElementBonusPower, 0);
    const ModulePowerSynergyTooltipPayload headAlone({}, head, robot);
    EXPECT_GT(headAlone.modulePower, 0);
    EXPECT_LT(headAlone.modulePower, alone.modulePower);

    robot.isInSquad = true;
    robot.squadElementBonus = Fix64::Ratio(1, 4);
    const RobotPowerSynergyTooltipPayload inSquad({}, robot);
    EXPECT_EQ(inSquad.modulePower, alone.modulePower);
    EXPECT_GT(inSquad.teamElementBonusPower, 0);
    EXPECT_EQ(inSquad.modulePower + inSquad.artifactPower + inSquad.teamElementBonusPower,
              static_cast<float>(robot.GetTotalPower()));
    const ModulePowerSynergyTooltipPayload headInSquad({}, head, robot);
    EXPECT_EQ(headInSquad.modulePower, headAlone.modulePower);
    EXPECT_GT(headInSquad.teamElementBonusPower, 0);
    EXPECT_LT(headInSquad.teamElementBonusPower, inSquad.teamElementBonusPower);
}

TEST(ItemsSorting, KeepsTheOrderOfEqualItems) {
    using Item = std::pair<int, char>;
    std::vector<Item> items{{3, 'a'}, {1, 'b'}, {3, 'c'}, {2, 'd'}};
    OrderBy(items, &Item::first, ItemsSortDirection::Descending);
    EXPECT_THAT(items, ElementsAre(Item{3, 'a'}, Item{3, 'c'}, Item{2, 'd'}, Item{1, 'b'}));
}

} // namespace
} // namespace vettle
