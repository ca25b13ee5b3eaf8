#pragma once

#include "Platform/Engine/Core/Waits.h"
#include "Platform/Engine/Scene/Handle.h"
#include "Platform/Engine/UI/View.h"
#include "Services/StaticData/StaticData.h"

namespace vettle {

// Pictures of what was won, which fly one after another from where it was shown to where it is counted.
class CurrencyCollector : public View {
public:
    static CurrencyCollector& Create(); // over everything else

    // Done when the last has arrived. They stay there until the collector goes.
    Task<> ExecuteAsync(SpriteId coin, Vector2 start, Vector2 end, Duration length, int count);

    static Vector2 BezierCurve(Vector2 from, Vector2 control, Vector2 to, float share);

private:
    Task<> CollectCoinAsync(Handle<Node> coin, Vector2 start, Vector2 end, Duration delay, Duration length);

    Setting<float> _delayBetweenCurrency{this, "delayBetweenCurrency", 0.1f}; // seconds
    Setting<Vector2> _minOffset{this, "minOffset", {-20, -20}};               // of the middle of the way
    Setting<Vector2> _maxOffset{this, "maxOffset", {20, -10}};
};

} // namespace vettle
