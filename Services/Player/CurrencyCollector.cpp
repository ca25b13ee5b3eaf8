#include "Services/Player/CurrencyCollector.h"

#include "Platform/Engine/Core/Tween.h"
#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Engine/UI/Image.h"

namespace vettle {

static constexpr Vector2 kCoinSize{72, 72};

// The coin grows as it takes off and shrinks as it lands.
static float ScaleAt(float share) { return std::min({1.0f, 0.3f + share * 3.5f, 0.6f + (1 - share) * 2}); }

CurrencyCollector& CurrencyCollector::Create() {
    auto& collector = Build<CurrencyCollector>(Stage::Current().scenes.Active(), "CurrencyCollector");
    collector.Attach<Canvas>(CanvasMode::Overlay);
    return collector;
}

Vector2 CurrencyCollector::BezierCurve(Vector2 from, Vector2 control, Vector2 to, float share) {
    const float rest = 1 - share;
    return from * (rest * rest) + control * (2 * rest * share) + to * (share * share);
}

Task<> CurrencyCollector::ExecuteAsync(SpriteId coin, Vector2 start, Vector2 end, Duration length, int count) {
    std::vector<Task<>> flights;
    for (int i = 0; i < count; ++i) {
        auto& picture = Build<Image>(*this, "coin");
        picture.sprite = coin.String();
        picture.catchesTouches = false;
        picture.SetSize(kCoinSize);
        picture.SetActive(false);
        flights.push_back(
            CollectCoinAsync(picture, start, end, Seconds(_delayBetweenCurrency * static_cast<float>(i)), length));
    }
    co_await WhenAll(std::move(flights));
}

Task<> CurrencyCollector::CollectCoinAsync(Handle<Node> coin, Vector2 start, Vector2 end, Duration delay,
                                           Duration length) {
    co_await Delay(delay);
    if (!coin) co_return;
    Random& random = Loop::Current().cosmeticRandom;
    const Vector2 offset{random.Range(_minOffset->x, _maxOffset->x), random.Range(_minOffset->y, _maxOffset->y)};
    const Vector2 control = (start + end) * 0.5f + offset;
    const auto fly = [coin, start, control, end](double share) {
        const auto now = static_cast<float>(share);
        coin->scale = Vector3(ScaleAt(now), ScaleAt(now), 1);
        coin->SetPosition(BezierCurve(start, control, end, now));
    };
    fly(0);
    coin->SetActive(true);
    co_await Play(Motion(length, fly).Of({coin.Get(), [coin] { return static_cast<bool>(coin); }}).With(Ease::Linear))
        .Ended();
}

} // namespace vettle
