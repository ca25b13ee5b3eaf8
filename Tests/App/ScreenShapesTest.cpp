// Every screen of the game, on displays with other shapes and covered edges: no button may lie under an edge or over
// another button, and no text may be covered or cut off.
#include "App/GameHost.h"
#include "Platform/Engine/UI/Button.h"
#include "Platform/Engine/UI/LayoutGroup.h"
#include "Platform/Engine/UI/ScrollView.h"
#include "SharedCode/Rewards/CurrencyReward.h"
#include "Tests/App/GrownPlayer.h"
#include "Tests/App/Places.h"
#include "Tests/Services/UnreadableTexts.h"
#include "UI/Offers/PriceButton.h"
#include "UI/Rewards/RewardCells.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct Shape {
    const char* name;
    Vector2 pixels;
    Box covered; // widths of the left and lower edge, then of the right and upper edge
};
constexpr std::array kShapes{
    Shape{"phone", {2532, 1170}, {{141, 63}, {141, 0}}},
    Shape{"tablet", {1440, 1080}, {{0, 40}, {0, 48}}},
};

float Area(const Box& box) { return std::max(0.0f, box.Size().x) * std::max(0.0f, box.Size().y); }

float Overlap(const Box& a, const Box& b) {
    return Area({{std::max(a.min.x, b.min.x), std::max(a.min.y, b.min.y)},
                 {std::min(a.max.x, b.max.x), std::min(a.max.y, b.max.y)}});
}

bool IsInSameList(const Node& a, const Node& b) { return a.FindAbove<ScrollView>() == b.FindAbove<ScrollView>(); }

struct ScreenShapes : testing::TestWithParam<GamePlace> {
    Box BoxOf(const Node& node) const {
        const Box box = node.Rectangle();
        return {game.engine.screen.ToScreen(node, box.min), game.engine.screen.ToScreen(node, box.max)};
    }
    // Visible buttons that can be tapped, without those in lists: a list can be scrolled.
    std::vector<Button*> Buttons() {
        std::vector<Button*> buttons = game.engine.stage.Root().FindAllBelow<Button>();
        std::erase_if(buttons, [&](const Button* button) {
            return !button->IsActive() || button->box->color.a == 0 || button->FindAbove<ScrollView>() ||
                   !game.IsInReach(*button);
        });
        return buttons;
    }
    // True if a tap that misses the other button could pay the price.
    bool IsTooNear(const Button& price, const Button& other) const {
        const float gap = 16 * game.engine.screen.CanvasScale();
        const Box box = BoxOf(price);
        return dynamic_cast<const PriceButton*>(&price) &&
               !Common({box.min - Vector2{gap, gap}, box.max + Vector2{gap, gap}}, BoxOf(other)).IsEmpty();
    }
    std::vector<std::string> FindFaults() {
        std::vector<std::string> faults;
        const Box free = game.engine.screen.SafeArea();
        const std::vector<Button*> buttons = Buttons();
        for (auto button = buttons.begin(); button != buttons.end(); ++button) {
            const Box box = BoxOf(**button);
            if (Overlap(box, free) < 0.9f * Area(box)) faults.push_back((*button)->Path() + " lies outside");
            for (const Button* const other : std::span(button + 1, buttons.end())) {
                const float share = Overlap(box, BoxOf(*other)) / std::min(Area(box), Area(BoxOf(*other)));
                // a small button on a large one is intended
                const bool isIntended = share > 0.9f || other->IsBelow(**button);
                const bool isNear = share > 0.1f || IsTooNear(**button, *other) || IsTooNear(*other, **button);
                if (isNear && !isIntended) faults.push_back((*button)->Path() + " and " + other->Path());
            }
        }
        return faults;
    }

    // Disabled buttons that keep the touches from a card or button under them.
    std::vector<std::string> FindObstacles() {
        std::vector<std::string> faults;
        for (const Button* const button : game.engine.stage.Root().FindAllBelow<Button>()) {
            if (!button->IsActive() || !button->CanBePressed()) continue;
            const std::vector<Node*> hits = game.engine.events.RayCast(game.MiddleOf(*button));
            const auto* const first = hits.empty() ? nullptr : dynamic_cast<const Button*>(hits.front());
            if (first && !first->CanBePressed() && button->IsBelow(*first->Parent()))
                faults.push_back(first->Path() + " covers " + button->Path());
        }
        return faults;
    }

    GameHost game{
        {.files = UnlockedPlayer(), .date = GetParam().taps.empty() ? std::optional(kThirdDay) : GetParam().date}};
};

TEST_P(ScreenShapes, KeepButtonsAndTextsApart) {
    game.backend.SetTemporaryLanguage(LanguageId("de")); // its texts are longer
    GoTo(game, GetParam());
    EXPECT_THAT(UnreadableTexts(game.engine.stage), testing::IsEmpty());
    EXPECT_THAT(FindObstacles(), testing::IsEmpty());
    for (const Shape& shape : kShapes) {
        game.engine.screen.Resize(shape.pixels);
        game.engine.screen.SetCoveredEdges(shape.covered);
        game.Run(500ms);
        const std::vector<std::string> faults = FindFaults();
        EXPECT_THAT(faults, testing::IsEmpty()) << shape.name;
        if (!faults.empty()) game.SavePicture(Format("build/Pictures/shape-{0}-{1}.png", GetParam().name, shape.name));
    }
}

// Later tables may contain more rewards. With two more in each row, no two rows may overlap.
TEST_P(ScreenShapes, HaveRoomForMoreRewards) {
    GoTo(game, GetParam());
    std::set<Node*> rows;
    for (const RewardItemViewBase* const cell : game.engine.stage.Root().FindAllBelow<RewardItemViewBase>())
        if (const LayoutGroup* const group = cell->Parent()->GetLayoutGroup();
            group && cell->IsActive() && !group->fitsWidth)
            rows.insert(cell->Parent());
    for (Node* const row : rows)
        CreateRewardCells({CurrencyReward(CurrenciesType::Vettle, 1200), CurrencyReward(CurrenciesType::Vuvo, 30)},
                          *row);
    game.Run(500ms);
    for (auto row = rows.begin(); row != rows.end(); ++row)
        for (const Node* const other : std::ranges::subrange(std::next(row), rows.end())) {
            if (!IsInSameList(**row, *other)) continue;
            for (const Node* const cell : (*row)->Children())
                for (const Node* const next : other->Children())
                    EXPECT_LT(Overlap(BoxOf(*cell), BoxOf(*next)), 0.05f * Area(BoxOf(*cell)))
                        << cell->Path() << " and " << next->Path();
        }
    if (HasFailure()) game.SavePicture(Format("build/Pictures/more-{0}.png", GetParam().name));
}

INSTANTIATE_TEST_SUITE_P(All, ScreenShapes, testing::ValuesIn(kPlaces),
                         [](const auto& test) { return std::string(test.param.name); });

} // namespace
} // namespace vettle
