#include "UI/Controls/Lists.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/UI/Screen.h"
#include "Platform/Engine/UI/ScrollView.h"

namespace vettle {

// The result is a normalized scroll position: {0, 0} is the lower left end.
static Vector2 PositionOf(const ScrollView& list, const Node& target, int startCells) {
    const int index = target.SiblingIndex();
    if (index < startCells) return {0, 1};
    if (index >= list.Content().ChildCount() - 2) return {1, 0};
    const Box content = list.Content().Rectangle();
    const Vector2 window = list.Viewport().Size();
    const Vector2 room = content.Size() - window;
    const Vector2 corner = target.ToParent()(target.Rectangle().Centre()) - content.min - window * 0.5f;
    const auto share = [](float way, float of) { return of > 0 ? std::clamp(way / of, 0.0f, 1.0f) : 0.0f; };
    return {share(corner.x, room.x), share(corner.y, room.y)};
}

void ShrinkToContent(ScrollView& row) {
    constexpr float kOverlap = 1.1f;
    const Vector2 room = row.Size();
    const float wanted = row.Content().PreferredSize(1e6f).x;
    if (wanted > room.x * kOverlap) return;
    row.SetSize({wanted, room.y});
    row.scale = row.scale * std::min(1.0f, room.x / wanted);
}

static void StopScrolling(ScrollView& list) {
    KillTweensOf(&list.Content());
    list.Stop();
}

void ScrollToTop(ScrollView& list) {
    StopScrolling(list);
    list.SetNormalizedPosition({0, 1});
}

static void CenterAlong(float Vector2::* axis, ScrollView& list, const Node& target) {
    RebuildNow(list);
    const float window = list.Viewport().Size().*axis;
    const float room = list.Content().Size().*axis - window;
    const Vector2 middle = target.ToParent()(target.Rectangle().Centre()) - list.Content().Rectangle().min;
    StopScrolling(list);
    if (room <= 0) return;
    Vector2 position = list.NormalizedPosition();
    position.*axis = std::clamp((middle.*axis - window / 2) / room, 0.0f, 1.0f);
    list.SetNormalizedPosition(position);
}

void CenterOnItemHorizontal(ScrollView& list, const Node& target) { CenterAlong(&Vector2::x, list, target); }
void CenterOnItemVertical(ScrollView& list, const Node& target) { CenterAlong(&Vector2::y, list, target); }

Tween ScrollToTarget(ScrollView& list, const Node& target, Duration length, int startCells) {
    RebuildNow(list);
    const Vector2 now = list.NormalizedPosition();
    Vector2 end = PositionOf(list, target, startCells);
    if (!list.horizontal) end.x = now.x;
    if (!list.vertical) end.y = now.y;
    StopScrolling(list);
    const auto scroll = [&list](Vector2 position) { list.SetNormalizedPosition(position); };
    return Play(ChangeFrom(now, end, length, scroll).Of(TargetOf(list.Content())), {.clock = Clock::Real});
}

} // namespace vettle
