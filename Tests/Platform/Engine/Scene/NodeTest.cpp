#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/UI/Engine.h"
#include "Platform/Engine/UI/View.h"

#include <gmock/gmock.h>

namespace vettle {
namespace {

using testing::ElementsAre;

struct NodeTest : testing::Test {
    void Frame() { engine.Frame(Seconds(0.016)); }

    std::vector<std::string> log;
    Engine engine;
    Node& root = engine.stage.Root();
};

struct HookLog : Node { // logs the hooks that are called
    std::vector<std::string>* log = nullptr;

    void Write(const char* event) {
        if (log) log->push_back(name + " " + event);
    }

private:
    void OnEnabled() override { Write("enabled"); }
    void OnDisabled() override { Write("disabled"); }
    void OnDestroyed() override { Write("destroyed"); }
    void OnStart() override { Write("start"); }
    void OnUpdate() override { Write("update"); }
    void OnResized() override { Write("resized"); }
};

TEST_F(NodeTest, SetActiveCallsTheHooksOfActiveDescendants) {
    Node& parent = Build(root, "parent");
    auto& shown = Build<HookLog>(parent, "shown");
    auto& hidden = Build<HookLog>(parent, "hidden");
    hidden.SetActive(false);
    shown.log = hidden.log = &log;
    parent.SetActive(false);
    parent.SetActive(true);
    EXPECT_THAT(log, ElementsAre("shown disabled", "shown enabled"));
}

TEST_F(NodeTest, StartsOnceBeforeItsFirstUpdateAndOnlyWhenActive) {
    auto& node = Build<HookLog>(root, "node");
    node.SetActive(false);
    node.log = &log;
    Frame();
    EXPECT_TRUE(log.empty());
    node.SetActive(true);
    Frame();
    Frame();
    EXPECT_THAT(log, ElementsAre("node enabled", "node start", "node update", "node update"));
}

TEST_F(NodeTest, DestroyedNodeStaysInTheTreeUntilTheEndOfTheFrame) {
    auto& parent = Build<HookLog>(root, "parent");
    auto& child = Build<HookLog>(parent, "child");
    parent.log = child.log = &log;
    const Handle<Node> handle(child);
    child.SetSize({10, 10}); // calls no hook, because the node is destroyed before the layout
    child.Destroy();
    parent.Destroy();
    parent.Destroy();
    EXPECT_FALSE(handle);
    EXPECT_EQ(root.ChildCount(), 1);
    Frame();
    EXPECT_EQ(root.ChildCount(), 0);
    EXPECT_THAT(log, ElementsAre("child disabled", "child destroyed", "parent disabled", "parent destroyed"));
}

TEST_F(NodeTest, ListensUntilItNoLongerExists) {
    struct Bar : Node {
        void OnChanged() {
            ++calls;
            if (Parent()) Parent()->Destroy();
        }
        int calls = 0;
    };
    struct Badge : Attachment {
        using Attachment::Attachment;
        void OnChanged() { ++calls; }
        int calls = 0;
    };
    Event<> changed;
    auto& window = Build<Node>(root, "window");
    auto& bar = Build<Bar>(window, "bar");
    auto& badge = window.Attach<Badge>();
    bar.Listen<&Bar::OnChanged>(changed);
    badge.Listen<&Badge::OnChanged>(changed);
    changed.Raise();
    changed.Raise();
    EXPECT_EQ(bar.calls, 1);
    EXPECT_EQ(badge.calls, 0); // its window was destroyed during the raise
}

struct Waiter : Node {
    bool* hasEnded = nullptr;
    Task<> WaitAsync() {
        struct Guard {
            Waiter& node;
            ~Guard() { *node.hasEnded = node.name == "waiter"; } // the node still exists
        } guard{*this};
        co_await Delay(Seconds(60));
    }
};

TEST_F(NodeTest, FlowsEndBeforeTheirNode) {
    bool hasEnded = false;
    auto& node = Build<Waiter>(root, "waiter");
    node.hasEnded = &hasEnded;
    node.WaitAsync();
    node.Destroy();
    EXPECT_FALSE(hasEnded);
    Frame();
    EXPECT_TRUE(hasEnded);
}

TEST_F(NodeTest, FlowsDoNotContinueInAnUnloadedScene) {
    struct Map : Node {
        Task<> OpenAsync(bool* isOpen) {
            co_await NextFrame();
            *isOpen = true;
        }
    };
    Scenes& scenes = engine.stage.scenes;
    scenes.Add("Map", [](Node&) {});
    scenes.LoadAsync("Map");
    Frame();
    bool isOpen = false;
    Build<Map>(scenes.Active(), "map").OpenAsync(&isOpen);
    scenes.UnloadAsync("Map");
    Frame();
    EXPECT_FALSE(isOpen);
}

TEST_F(NodeTest, CanDestroyItselfDuringItsUpdate) {
    struct Mayfly : Node {
        void OnUpdate() override {
            DestroyAtOnce();
            name += " is still there";
        }
    };
    Build<Mayfly>(root, "mayfly");
    Frame();
    EXPECT_EQ(root.ChildCount(), 0);
}

TEST_F(NodeTest, AttachmentCanBeRemovedBeforeItsNode) {
    struct Helper : Attachment {
        using Attachment::Attachment;
        Task<> WaitAsync() { co_await Delay(Seconds(60)); }
    };
    Node& node = Build(root, "node");
    auto& helper = node.Attach<Helper>();
    const Handle<Helper> handle(helper);
    const Task<> wait = helper.WaitAsync();
    EXPECT_EQ(node.Find<Helper>(), &helper);
    node.Detach(helper);
    EXPECT_FALSE(handle);
    EXPECT_TRUE(wait.IsDone());
    EXPECT_EQ(node.Find<Helper>(), nullptr);
    Frame();
    EXPECT_FALSE(handle);
}

TEST_F(NodeTest, CanKeepItsWorldPositionUnderANewParent) {
    Node& first = Build(root, "first");
    Node& second = Build(root, "second");
    Node& child = Build(first, "child");
    first.SetPosition({100, 50});
    second.SetPosition({-20, 10});
    second.scale = Vector3{2, 2, 1};
    second.rotation = 90;
    child.SetLocalPosition({5, 5});
    child.SetParent(second, true);
    EXPECT_NEAR(child.Position().x, 105, 1e-3);
    EXPECT_NEAR(child.Position().y, 55, 1e-3);
    child.SetParent(first);
    EXPECT_EQ(child.SiblingIndex(), 0);
    EXPECT_THROW(first.SetParent(child), std::invalid_argument);
}

} // namespace
} // namespace vettle
