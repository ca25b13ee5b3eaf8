#include "UI/Tooltips/UITooltip.h"

#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/Scene/Stage.h"
#include "Platform/Engine/UI/Brush.h"
#include "Platform/Engine/UI/EventSystem.h"
#include "Platform/Engine/UI/LayoutGroup.h"
#include "Services/Device/VibrationService.h"
#include "Services/GameServices.h"
#include "Services/Sound/AudioService.h"
#include "UI/Controls/SafeZoneComponent.h"
#include "UI/Windows/PopIn.h"

namespace vettle {

constexpr float kMaxWidth = 620;
constexpr const char* kBox = "tooltip";
constexpr float kScreenMargin = 16;
constexpr float kCorner = 40; // the arrow keeps this distance from the corners

// The movement that brings the box into the room. If the box is too large, its lower left end becomes visible.
static Vector2 FindShiftInto(const Box& room, const Box& box) {
    const auto way = [](float min, float max, float from, float to) {
        return from < min || to - from > max - min ? min - from : std::min(0.0f, max - to);
    };
    return {way(room.min.x, room.max.x, box.min.x, box.max.x), way(room.min.y, room.max.y, box.min.y, box.max.y)};
}

TooltipPlace PlaceOf(TooltipAnchorPosition position) {
    switch (position) {
    case TooltipAnchorPosition::None: break;
    case TooltipAnchorPosition::MiddleBottom: return {{0.5f, 0}, {0.5f, 1}};
    case TooltipAnchorPosition::MiddleRight: return {{1, 0.5f}, {0, 0.5f}};
    case TooltipAnchorPosition::MiddleLeft: return {{0, 0.5f}, {1, 0.5f}};
    case TooltipAnchorPosition::MiddleTop: return {{0.5f, 1}, {0.5f, 0}};
    }
    return {{}, {0.5f, 0.5f}};
}

TooltipView::TooltipView() {
    _placesParts = true;
    auto& column = Attach<LayoutGroup>(Arrange::Column);
    column.padding = Vector2{32, 26};
    column.spacing = Vector2{12, 12};
    column.fitsWidth = true;
    column.fitsHeight = true;
    column.maxWidth = kMaxWidth;
}

void TooltipView::Draw(Brush& brush) { brush.DrawBox(Rectangle(), brush.GetLook().GetBox(kBox)); }

void TooltipView::Show(const TooltipPayload& payload) {
    _textName->text = payload.name;
    _textName->SetActive(!payload.name.empty());
    _textDescription->text = payload.description;
    _textDescription->SetActive(!payload.description.empty());

    pivot = PlaceOf(payload.anchorPosition).pivot;
    _arrow->SetActive(payload.anchorPosition != TooltipAnchorPosition::None);
    _arrow->pivot = Vector2{0.5f, 0.5f};
    _arrow->anchorMin = _arrow->anchorMax = pivot.Get();
    _arrow->anchoredPosition = Vector3(payload.customArrowOffset);
    _arrowOffset = payload.customArrowOffset;

    auto& canvas = Attach<Canvas>();
    canvas.overridesSorting = true;
    canvas.isRelative = !payload.tooltipSortingLayerOverride;
    canvas.layer = payload.tooltipSortingLayerOverride.value_or(SortingLayer::UI);
    canvas.order = 50; // above everything else in the window
    // otherwise a tap would press the node below the tooltip
    if (IsInteractive()) Pointer().click.Add([](const PointerEvent&) {});
    Initialize();
    PopIn();
}

void TooltipView::OnResized() {
    const Vector2 margin{kScreenMargin, kScreenMargin};
    const Box safe = SafeAreaOf(*Parent());
    const Box room{safe.min + margin, safe.max - margin};
    const auto findWayIntoRoom = [&] {
        const Vector2 place(LocalPosition());
        return FindShiftInto(room, {place + Rectangle().min, place + Rectangle().max});
    };
    const auto coversNode = [&] { return _arrow->IsActiveSelf() && (pivot->x == 0.5f ? _moved.y : _moved.x) != 0; };
    const auto takeOtherSide = [&] {
        const Vector2 turn = pivot->x == 0.5f ? Vector2{1, -1} : Vector2{-1, 1};
        anchoredPosition = Vector3(Vector2(anchoredPosition.Get()) * turn);
        pivot = Vector2{1, 1} - pivot;
        anchorMin = anchorMax = Vector2{1, 1} - anchorMin;
        _arrow->anchorMin = _arrow->anchorMax = pivot.Get();
    };

    anchoredPosition = anchoredPosition - Vector3(_moved);
    _moved = findWayIntoRoom();
    for (int turns = 0; turns < 2 && coversNode(); ++turns) { // the second turn leads back if neither side has room
        takeOtherSide();
        _moved = findWayIntoRoom();
    }
    anchoredPosition = anchoredPosition + Vector3(_moved);

    // The arrow keeps pointing to the explained node, as far as the tooltip's edge reaches.
    const auto along = [](float offset, float length) {
        const float end = std::max(0.0f, length / 2 - kCorner);
        return std::clamp(offset, -end, end);
    };
    Vector2 arrow = _arrowOffset;
    if (_moved.x != 0 && pivot->x == 0.5f) arrow.x = along(arrow.x - _moved.x, Size().x);
    if (_moved.y != 0 && pivot->y == 0.5f) arrow.y = along(arrow.y - _moved.y, Size().y);
    _arrow->anchoredPosition = Vector3(arrow);
    const BoxStyle& box = Stage::Current().look.GetBox(kBox); // darker at its lower edge
    const Color below = box.below.value_or(box.color);
    _arrow->color = below + (box.color - below) * pivot->y;
}

void TooltipView::PopIn() {
    if (_scaledObjects.Count() == 0) {
        scale = Vector3(0.7f, 0.7f, 1);
        Play(ScaleTo(*this, 1, Seconds(0.25)).With(Ease::OutBack), {.clock = Clock::Real});
    }
    PopInAsync(ByWaiter{}, _scaledObjects.Handles(), this);
    Services().audio.PlaySound(GameSound::ShowTooltip);
    Services().vibration.PlayPreset(HapticPreset::SoftImpact);
}

} // namespace vettle
