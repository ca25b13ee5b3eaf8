#include "UI/Tooltips/UITooltipManager.h"

#include "Platform/Engine/UI/EventSystem.h"
#include "Services/GameServices.h"
#include "Services/Scene/MobileInput.h"
#include "Services/Scene/UpdateService.h"

namespace vettle {

UITooltipManager::UITooltipManager(UpdateService& update, MobileInput& input) : _input(input) {
    update.onInput.Add<&UITooltipManager::HideOnTouch>(*this);
    update.onInputEnd.Add<&UITooltipManager::EndTouch>(*this);
    input.closeHint = [this] {
        const bool isShown = _currentTooltip && _currentTooltip->IsActive();
        HideTooltip();
        return isShown;
    };
}

void UITooltipManager::Show(TooltipView& tooltip, const TooltipPayload& payload) {
    _shownAt = RealNow();
    tooltip.ignoresLayout = true;
    tooltip.Show(payload);
}

void UITooltipManager::Place(TooltipView& tooltip, Vector2 anchorPoint, Vector2 offset) {
    tooltip.anchorMin = tooltip.anchorMax = anchorPoint;
    tooltip.anchoredPosition = Vector3(offset);
}

void UITooltipManager::HideTooltip() {
    if (_currentTooltip) _currentTooltip->SetActive(false);
}

void UITooltipManager::DestroyCurrentTooltip() {
    HideTooltip();
    if (_currentTooltip) _currentTooltip->Destroy();
}

void UITooltipManager::HideOnTouch() {
    const bool isNew = RealNow() == _shownAt;
    if (!_currentTooltip || !_currentTooltip->IsActive() || !_input.IsTouchDown() || isNew) return;
    if (_currentTooltip->IsInteractive()) {
        const std::vector<Node*> hits = _input.GetHits();
        const Node* const tooltip = _currentTooltip.Get();
        if (!hits.empty() && (hits.front() == tooltip || hits.front()->IsBelow(*tooltip))) return;
    }
    HideTooltip();
    _isToolTipHiddenDuringCurrentTouch = true;
}

void UITooltipManager::EndTouch() {
    if (_input.IsTouchUp()) _isToolTipHiddenDuringCurrentTouch = false;
}

TooltipHandler::TooltipHandler(Node& node, TooltipPayload payload) : Attachment(node) {
    if (payload.description.empty()) return;
    Listen(node.Pointer().down, [this, payload](const PointerEvent&) {
        if (_instance && _instance->IsActive()) return; // this touch hides the tooltip
        _instance = Services().tooltips.ShowTooltipForRect<PreloadedUITooltip>(Owner(), payload);
    });
}

} // namespace vettle
