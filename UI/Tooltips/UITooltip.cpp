#include "UI/Tooltips/UITooltip.h"

#include "Architecture/Audio/AudioService.h"
#include "Architecture/Device/VibrationService.h"
#include "Architecture/GameServices.h"
#include "Platform/Engine/Scene/NodeMotions.h"
#include "Platform/Engine/UI/Brush.h"
#include "Platform/Engine/UI/LayoutGroup.h"
#include "UI/Windows/PopIn.h"

namespace vettle {

constexpr float kMaxWidth = 620;
constexpr const char* kBox = "tooltip";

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

    auto& canvas = Attach<Canvas>();
    canvas.overridesSorting = true;
    canvas.isRelative = !payload.tooltipSortingLayerOverride;
    canvas.layer = payload.tooltipSortingLayerOverride.value_or(SortingLayer::UI);
    canvas.order = 50; // over all that the window has
    Initialize();
    PopIn();
}

void TooltipView::PopIn() {
    std::vector<Handle<Node>> parts;
    for (Node* part : _scaledObjects) parts.emplace_back(*part);
    if (parts.empty()) {
        scale = Vector3(0.7f, 0.7f, 1);
        Play(ScaleTo(*this, 1, Seconds(0.25)).With(Ease::OutBack), {.clock = Clock::Real});
    }
    PopInAsync(ByWaiter{}, std::move(parts));
    Services().audio.PlaySound(GameSound::ShowTooltip);
    Services().vibration.PlayPreset(HapticPreset::SoftImpact);
}

} // namespace vettle
