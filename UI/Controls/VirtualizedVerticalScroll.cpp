#include "UI/Controls/VirtualizedVerticalScroll.h"

#include "Platform/Engine/UI/EventSystem.h"
#include "Services/Device/VibrationService.h"
#include "Services/GameServices.h"

namespace vettle {

float VirtualizedListLayout::CentreOf(int item) const {
    return CentrePadding() + topPadding + Step() * static_cast<float>(item) + itemHeight / 2;
}
float VirtualizedListLayout::ContentHeight() const {
    const float items = count > 0 ? Step() * static_cast<float>(count) - spacing : 0;
    return 2 * CentrePadding() + topPadding + bottomPadding + items;
}
float VirtualizedListLayout::OffsetFor(int item) const {
    return std::clamp(CentreOf(item) - viewport / 2, 0.0f, std::max(0.0f, ContentHeight() - viewport));
}
float VirtualizedListLayout::ItemAt(float offset) const { return (viewport / 2 + offset - CentreOf(0)) / Step(); }
int VirtualizedListLayout::NearestItem(float offset) const {
    if (count < 1) return -1;
    return std::clamp(static_cast<int>(std::nearbyint(double{ItemAt(offset)})), 0, count - 1);
}
std::pair<int, int> VirtualizedListLayout::FindVisibleItems(float offset) const {
    if (count < 1) return {0, -1};
    const float start = offset - CentrePadding() - topPadding;
    return {std::clamp(static_cast<int>(std::floor(start / Step())), 0, count - 1),
            std::clamp(static_cast<int>(std::ceil((start + viewport) / Step())), 0, count - 1)};
}

VirtualizedVerticalScroll::VirtualizedVerticalScroll() {
    _placesParts = true;
    clipsChildren = true;
    Pointer().dragBegun.Add([this](const PointerEvent&) {
        _target.reset();
        _dragStart = Flip(_layout.NearestItem(_offset));
        _hasStepped = false;
    });
    Pointer().dragged.Add([this](const PointerEvent& event) { Step(event.position - event.pressPosition); });
    Pointer().dragEnded.Add([this](const PointerEvent&) {
        if (_layout.count > 0) GlideToIndex(_hasStepped ? _target.value_or(_centre) : _dragStart);
    });
    Pointer().scrolled.Add([this](const PointerEvent& event) {
        _turn = IsSnapping() ? 0 : _turn + event.step.y;
        if (std::abs(_turn) >= 1) GlideToIndex(_centre + (std::exchange(_turn, 0.0f) > 0 ? 1 : -1));
    });
}

void VirtualizedVerticalScroll::Fill(int count, VirtualizedItems items, int centre) {
    for (const auto& [index, item] : std::exchange(_shown, {}))
        if (item) item->Destroy();
    _free.clear();
    _items = std::move(items);
    _layout = {std::max(0, count), Size().y, _itemHeight, _spacing, _topPadding, _bottomPadding};
    _centre = -1;
    ScrollToIndex(centre);
}

void VirtualizedVerticalScroll::Refresh() {
    for (const auto& [index, item] : _shown)
        if (item) _items.bind(*item, index);
    PlaceItems();
}

void VirtualizedVerticalScroll::OnResized() {
    if (_layout.viewport == Size().y || _layout.count == 0) return;
    const int centre = _centre;
    _layout.viewport = Size().y;
    MoveTo(_layout.OffsetFor(Flip(centre)));
}

void VirtualizedVerticalScroll::ScrollToIndex(int index) {
    _target.reset();
    if (_layout.count > 0) MoveTo(_layout.OffsetFor(Flip(std::clamp(index, 0, _layout.count - 1))));
}

void VirtualizedVerticalScroll::GlideToIndex(int index, std::optional<float> speed) {
    if (_layout.count == 0) return;
    _target = std::clamp(index, 0, _layout.count - 1);
    _speed = std::max(0.0f, speed.value_or(_snapSpeed));
    onSnapStarted.Raise(*_target);
}

// A finger that moves up brings the next lower item.
void VirtualizedVerticalScroll::Step(Vector2 movement) {
    if (_hasStepped || _layout.count == 0 || std::abs(movement.y) < _stepThreshold) return;
    _hasStepped = true;
    const int below = _isReverse ? -1 : 1;
    GlideToIndex(_dragStart + (movement.y > 0 ? below : -below));
}

void VirtualizedVerticalScroll::OnItemClicked(int index) {
    if (index < 0) return;
    if (index != _centre) Services().vibration.PlayPreset(HapticPreset::MediumImpact);
    GlideToIndex(_centre + (index > _centre) - (index < _centre));
}

// Moves by one item per frame at most, even after a long frame.
void VirtualizedVerticalScroll::OnUpdate() {
    if (!_target) return;
    const float end = _layout.OffsetFor(Flip(*_target));
    const float movement = end - _offset;
    const float step = std::min(_speed * Loop::Current().clocks.Delta(Clock::Real), _layout.Step());
    const bool isThere = _speed <= 0 || std::abs(movement) <= step + _snapStopThreshold;
    if (isThere) _target.reset();
    MoveTo(isThere ? end : _offset + std::copysign(step, movement));
    if (isThere) onSnapComplete.Raise(_centre);
}

void VirtualizedVerticalScroll::MoveTo(float offset) {
    _offset = offset;
    ShowItems();
    PlaceItems();
    ShowCentre();
    moved.Raise();
}

void VirtualizedVerticalScroll::ShowCentre() {
    const int centre = Flip(_layout.NearestItem(_offset));
    if (std::exchange(_centre, centre) != centre) onCenterIndexChanged.Raise(centre);
}

void VirtualizedVerticalScroll::ShowItems() {
    const auto [first, last] = _layout.FindVisibleItems(_offset);
    for (auto item = _shown.begin(); item != _shown.end();) {
        const int place = Flip(item->first);
        const bool isInSight = place >= first && place <= last;
        if (!isInSight && item->second) Release(*item->second);
        item = isInSight ? std::next(item) : _shown.erase(item);
    }
    for (int place = first; place <= last; ++place)
        if (const int index = Flip(place); !_shown.contains(index)) _shown.emplace(index, Take(index));
}

VirtualizedItem& VirtualizedVerticalScroll::Take(int index) {
    auto& free = _free[_items.kind(index)];
    VirtualizedItem* item = nullptr;
    if (free.empty()) {
        item = &_items.create(index, *this);
        item->OnClick([this, item] { OnItemClicked(item->_index); });
    } else {
        item = free.back().Get();
        free.pop_back();
    }
    item->_index = index;
    item->SetActive(true);
    _items.bind(*item, index);
    return *item;
}

void VirtualizedVerticalScroll::Release(VirtualizedItem& item) {
    _free[_items.kind(item._index)].emplace_back(item);
    item._index = -1;
    item.SetActive(false);
}

// An item that is higher than usual pushes its neighbours away, by half of the difference on each side.
void VirtualizedVerticalScroll::PlaceItems() {
    const auto [first, last] = _layout.FindVisibleItems(_offset);
    const float middle = std::clamp(_layout.ItemAt(_offset), static_cast<float>(first), static_cast<float>(last));
    _shifts.clear();
    float sum = 0;
    for (int place = first; place <= last; ++place) {
        const float nearness = std::max(0.0f, 1 - std::abs(static_cast<float>(place) - middle));
        const float growth = _items.growth(Flip(place)) + _centerGrowth * nearness;
        _shifts.push_back(sum + growth / 2);
        sum += growth;
        VirtualizedItem& item = *_shown.at(Flip(place));
        item.SetSize({Size().x, _layout.itemHeight + growth});
        item.ShowNearness(nearness);
    }
    _firstShifted = first;
    const float before = std::floor(middle);
    const auto at = [&](float place) {
        return _shifts[static_cast<std::size_t>(place) - static_cast<std::size_t>(first)];
    };
    const float still =
        last < first ? 0 : std::lerp(at(before), at(std::min(before + 1, static_cast<float>(last))), middle - before);
    for (float& each : _shifts) each -= still;
    for (int place = first; place <= last; ++place) {
        VirtualizedItem& item = *_shown.at(Flip(place));
        item.SetLocalPosition(Vector3(Rectangle().Centre() + Vector2{0, HeightOf(Flip(place))}));
    }
}

float VirtualizedVerticalScroll::HeightOf(int index) const {
    if (_shifts.empty()) return 0;
    const int place = Flip(index);
    const int nearest = std::clamp(place - _firstShifted, 0, static_cast<int>(_shifts.size()) - 1);
    return _layout.viewport / 2 + _offset - _layout.CentreOf(place) - _shifts[static_cast<std::size_t>(nearest)];
}

} // namespace vettle
