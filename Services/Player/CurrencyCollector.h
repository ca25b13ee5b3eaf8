#pragma once

#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/Handle.h"
#include "Platform/Engine/UI/View.h"
#include "Services/StaticData/StaticData.h"

namespace vettle {

// Animates coins that fly one after another from a reward to the currency bar.
class CurrencyCollector : public View {
public:
    static CurrencyCollector& Create(); // on a canvas above all others

    // Completes when the last coin has landed. The coins stay visible until the collector is destroyed.
    Task<> ExecuteAsync(SpriteId coin, Vector2 start, Vector2 end, Duration length, int count);

    static Vector2 BezierCurve(Vector2 from, Vector2 control, Vector2 to, float share);

private:
    Task<> CollectCoinAsync(Handle<Node> coin, Vector2 start, Vector2 end, Duration delay, Duration length);

    Setting<float> _delayBetweenCurrency{this, "delayBetweenCurrency", 0.1f}; // seconds
    Setting<Vector2> _minOffset{this, "minOffset", {-20, -20}}; // random shift of the curve's control point
    Setting<Vector2> _maxOffset{this, "maxOffset", {20, -10}};
};

} // namespace vettle
