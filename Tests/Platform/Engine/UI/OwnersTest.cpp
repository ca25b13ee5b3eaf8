// Destroys a busy window at each of its waits, in several ways. The sanitizers report any later access to the window.
#include "Platform/Engine/Core/AnimationLibrary.h"
#include "Platform/Engine/Core/Audio.h"
#include "Platform/Engine/Core/Catalogue.h"
#include "Platform/Engine/Core/Scope.h"
#include "Platform/Engine/Core/ThreadPool.h"
#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/UI/Animator.h"
#include "Platform/Engine/UI/Engine.h"
#include "Platform/Engine/UI/Label.h"

#include <gtest/gtest.h>

namespace vettle {
namespace {

using namespace std::chrono_literals;

struct World : Service { // the objects that outlive the window
    Catalogue catalogue;
    Event<int> currencyUpdated;
    CancelSource source;
    std::function<void(int)> atStep;
    int finished = 0;
};

class BusyWindow : public View {
public:
    void Open(World& world) {
        _scope.Add(world.currencyUpdated.Listen<&BusyWindow::OnCurrencyUpdated>(*this));
        _music.SetClip(std::make_shared<AudioClip>("hum", 1s));
        _music.Play();
        Play(FadeTo(*_badge, 0, 40ms).Repeated(10, true), {.onEnded = [this] { _text += "faded"; }});
        Play(ChangeTo([this] { return _music.Volume(); }, 0, 100ms, [this](float now) { _music.SetVolume(now); }),
             {.boundTo = TargetOf(*this)});
        BlinkAsync();
        WorkAsync(world);
    }

private:
    void OnCurrencyUpdated(int amount) { _amount->text = _text = std::to_string(amount); }
    void OnUpdate() override { _text += "."; }
    void OnDestroyed() override { _text += "gone"; }

    void Note(World& world) {
        world.currencyUpdated.Raise(++_step);
        world.atStep(_step);
    }

    Task<> BlinkAsync() {
        for (;; _badge->SetActive(!_badge->IsActiveSelf())) co_await NextFrame();
    }

    Task<int> PartAsync(Duration span) {
        co_await Delay(span);
        co_return ++_parts;
    }

    Task<> WorkAsync(World& world) {
        const struct Closing {
            BusyWindow& window;
            ~Closing() { window._text += "closing"; }
        } closing{*this};
        Note(world);
        co_await NextFrame();
        Note(world);
        co_await EndOfFrame(2);
        Note(world);
        co_await Delay(20ms, Clock::Real);
        Note(world);
        const AssetReference<std::string> asset = co_await world.catalogue.LoadAsync<std::string>("greeting");
        _text = asset.Asset();
        Note(world);
        co_await Until([this] { return _badge->group.alpha < 0.5f; });
        Note(world);
        co_await Until([this] { return !_text.empty(); }, Step::Fixed);
        Note(world);
        co_await WhenAll(std::vector{PartAsync(10ms), PartAsync(30ms)});
        Note(world);
        co_await Timeout(PartAsync(10ms), 1s);
        Note(world);
        co_await Play(ScaleTo(*_amount, 2, 30ms)).Ended(world.source.Token());
        Note(world);
        co_await PlayAndWaitAsync(&*_animator, "Show");
        Note(world);
        co_await RunOnPool([](const WorkToken&) { return 7; });
        Note(world);
        co_await _latest.Start([&] { return PartAsync(10ms); }).With(world.source.Token()).Try();
        Note(world);
        ++world.finished;
    }

    Part<Label> _amount{this, "amount"};
    Part<Label> _badge{this, "badge"};
    Part<Animator> _animator{this, "animator"};
    AudioSource _music;
    Scope _scope;
    Latest _latest;
    std::string _text;
    int _step = 0;
    int _parts = 0;
};

struct Death {
    const char* name;
    void (*kill)(Node& window);
};
constexpr std::array kDeaths{
    Death{"destroyed", [](Node& window) { window.Destroy(); }},
    Death{"destroyed twice", [](Node& window) { window.Destroy(), window.Destroy(); }},
    Death{"with its parent", [](Node& window) { window.Parent()->Destroy(); }},
    Death{"later in the frame", [](Node& window) { window.DestroyAfter(0s); }},
    Death{"hidden, then destroyed", [](Node& window) { window.SetActive(false), window.Destroy(); }},
};

struct Life {
    int steps = 0;      // that the window has reached
    int afterDeath = 0; // steps in frames after the one in which the window was destroyed
};

Life RunWindow(const Death& death, int killedAt, bool isKilledFromInside) {
    Engine engine;
    engine.loop.animations = std::make_shared<AnimationLibrary>(
        R"({"animators": {"window": [{"name": "Idle"}, {"name": "Show", "length": 0.03}]}})");
    World world;
    world.catalogue.AddRecord<std::string>("greeting", [] { return std::string("hello"); });
    auto& window = Build<BusyWindow>(Build(engine.stage.Root(), "layer"), "window");
    const Handle<BusyWindow> handle(window);
    Life life;
    bool wasThere = true;
    world.atStep = [&](int step) {
        life.steps = step;
        life.afterDeath += !wasThere;
        if (step != killedAt) return;
        if (isKilledFromInside)
            death.kill(window);
        else
            engine.loop.Post([&] { death.kill(window); });
    };
    window.Open(world);
    for (int frame = 0; frame < 100 && world.finished == 0; ++frame) {
        engine.Frame(10ms);
        wasThere = static_cast<bool>(handle);
        world.currencyUpdated.Raise(frame);
        if (engine.loop.pool && wasThere) std::this_thread::sleep_for(1ms);
    }
    return life;
}

TEST(OwnersTest, NothingUsesAWindowAfterItIsDestroyed) {
    const int steps = RunWindow(kDeaths[0], -1, true).steps;
    ASSERT_EQ(steps, 13);
    for (const Death& death : kDeaths)
        for (const bool isKilledFromInside : {true, false})
            for (int step = 1; step <= steps; ++step) {
                SCOPED_TRACE(std::string(death.name) + " at step " + std::to_string(step));
                EXPECT_EQ(RunWindow(death, step, isKilledFromInside).afterDeath, 0);
            }
}

} // namespace
} // namespace vettle
