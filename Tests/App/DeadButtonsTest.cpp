// Presses everything that looks like a button, on every screen that it reaches, and reports the buttons that do
// nothing.
#include "App/GameHost.h"
#include "Gameplay/BattleViews/UnitView.h"
#include "Platform/Device/Device.h"
#include "Platform/Device/DeviceSystem.h"
#include "Platform/Engine/UI/Label.h"
#include "Platform/Engine/UI/Toggle.h"
#include "Services/Player/ITutorialService.h"
#include "Services/Scene/CollisionObserver.h"
#include "Services/Scene/MobileInput.h"
#include "Tests/App/GrownPlayer.h"
#include "Tests/App/ObedientPlayer.h"

#include <gmock/gmock.h>
#include <random>

namespace vettle {
namespace {

using namespace std::chrono_literals;

class CuriousPlayer {
public:
    explicit CuriousPlayer(GameHost& game) : _game(game) {}

    // Presses the button with the fewest presses so far, to reach every screen.
    void Press() {
        const std::vector<Node*> all = InReach();
        std::vector<Node*> choice = all;
        // The last button's effect may still be visible, so that pressing it again would change nothing.
        std::erase_if(choice, [&](const Node* node) { return choice.size() > 1 && node->Path() == _last; });
        if (choice.empty()) { // a screen with "Tap to continue"
            _game.TapAt(_game.engine.screen.Pixels() * Vector2{0.5f, 0.1f});
            return _game.Run(500ms);
        }
        std::ranges::shuffle(choice, _random);
        const auto rarest =
            std::ranges::min_element(choice, {}, [&](const Node* node) { return presses[KindOf(*node)]; });
        constexpr int enough = 4; // after that, the player looks for another screen
        const bool isDone = presses[KindOf(**rarest)] >= enough;
        if (isDone && _random() % 3 == 0) {
            _game.engine.input.PressKey(Key::Back);
            return _game.Run(1s);
        }
        Node& next = isDone ? *choice.front() : **rarest;
        const std::string kind = KindOf(next);
        _last = next.Path();
        const bool isOneOfSeveral = std::ranges::any_of(
            all, [&](const Node* other) { return other != &next && NameOf(*other) == NameOf(next); });
        ++presses[kind];
        // one of several may be the selected tab, which rightly does nothing
        if (!HasAnyEffect(next) && !isOneOfSeveral && dead.insert(kind).second)
            _game.SavePicture("build/Pictures/dead-button-" + std::to_string(dead.size()) + ".png");
        _game.Run(500ms);
    }

    std::map<std::string, int> presses; // by kind: all cards of a list are one kind
    std::set<std::string> dead;

private:
    using Picture = std::map<std::string, std::string>; // what each node shows, by its path

    static std::string WithoutNumbers(std::string text) {
        std::erase_if(text, [](char letter) { return letter >= '0' && letter <= '9'; });
        return text;
    }
    static std::string KindOf(const Node& node) { return WithoutNumbers(node.Path()); }
    static std::string NameOf(const Node& node) { // for a row "Section_Currency", the part that all rows share
        return WithoutNumbers(node.name.substr(0, node.name.find('_')));
    }

    // Tries again after a while: the first press may have asked for a notice that was still visible.
    bool HasAnyEffect(Node& node) {
        const Handle<Node> there(node);
        if (HasEffect(node)) return true;
        _game.Run(4s);
        return !there || !IsInReach(node) || HasEffect(node);
    }
    bool HasEffect(Node& node) {
        const Handle<Node> there(node);
        const Picture before = Look();
        _game.Run(300ms);
        const Picture now = Look();
        const Picture moving = Changes(before, now);
        if (!there) return true; // the button has gone before the press
        const std::size_t opened = OpenedPages();
        _game.Tap(node);
        for (int look = 0; look < 40; ++look) {
            _game.Run(50ms);
            for (const auto& [changed, _] : Changes(now, Look()))
                if (!moving.contains(changed)) return true;
        }
        return OpenedPages() != opened;
    }

    // Half transparent buttons can't be pressed now.
    static bool IsSeen(const Node& node) {
        float alpha = 1;
        for (const Node* at = &node; at; at = at->Parent()) alpha *= at->group.alpha;
        return node.IsActive() && alpha > 0.6f;
    }
    bool IsInReach(const Node& node) const {
        const bool isPlace = node.Find<CollisionObserver>() && !node.FindAbove<UnitView>(); // a place on the map
        const Node* const lock = isPlace ? node.FindNode("lock") : nullptr;
        if (lock && lock->IsActive()) return false; // a locked sector does not react
        return (isPlace || node.Find<Button>()) && IsSeen(node) &&
               Box{{}, _game.engine.screen.Pixels()}.Contains(_game.MiddleOf(node)) && _game.IsInReach(node);
    }
    std::vector<Node*> InReach() const {
        std::vector<Node*> found = _game.engine.stage.Root().FindAllBelow<Node>();
        std::erase_if(found, [&](const Node* node) { return !IsInReach(*node); });
        return found;
    }

    Picture Look() const {
        Picture picture;
        for (const Node* node : _game.engine.stage.Root().FindAllBelow<Node>()) {
            if (!node->IsActive()) continue;
            const auto near = [](float value) { return std::lround(value / 8); };
            std::string& seen = picture[node->Path()];
            seen += Format("{0} {1} {2} {3}", near(node->anchoredPosition->x), near(node->anchoredPosition->y),
                           std::lround(node->group.alpha * 4), std::lround(node->scale->x * 10));
            if (const Label* const label = node->Find<Label>()) seen += label->text;
            if (const Button* const button = node->Find<Button>())
                seen += *button->text + (button->interactable ? "" : " off");
            if (const Toggle* const toggle = node->Find<Toggle>()) seen += toggle->IsOn() ? "on" : "off";
            if (const Image* const image = node->Find<Image>())
                seen += Format("{0} {1:.1f} {2:.1f}", *image->sprite, image->box->color.r, image->box->color.g);
        }
        return picture;
    }
    static Picture Changes(const Picture& before, const Picture& after) {
        Picture changes;
        std::ranges::set_symmetric_difference(before, after, std::inserter(changes, changes.end()));
        return changes;
    }
    std::size_t OpenedPages() const { return dynamic_cast<RecordedSystem&>(_game.device->system).opened.size(); }

    GameHost& _game;
    std::mt19937 _random{7};
    std::string _last;
};

TEST(DeadButtons, EveryButtonWorksForAGrownPlayer) {
    GameHost game{{.files = GrownPlayer()}};
    game.Run(5s);
    CuriousPlayer player(game);
    for (int press = 0; press < 3000; ++press) player.Press();
    EXPECT_THAT(player.dead, testing::IsEmpty());
    EXPECT_GE(player.presses.size(), 80u);
}

// Presses buttons whenever no lesson guides the player.
TEST(DeadButtons, EveryButtonWorksForANewPlayer) {
    GameHost game;
    game.Tap("PrivacyPolicyPopup/acceptButton");
    ObedientPlayer obedient(game);
    CuriousPlayer curious(game);
    for (int look = 0; look < 3000; ++look) {
        const bool isLed = Services().tutorial.IsTutorialActive() || !Services().input.GetInputState();
        isLed ? obedient.Look() : curious.Press();
    }
    EXPECT_THAT(curious.dead, testing::IsEmpty());
    EXPECT_GE(curious.presses.size(), 80u);
}

} // namespace
} // namespace vettle
