// A long list in which one item is always in the middle and larger than the others. A swipe moves the list by one item,
// whatever its length. Only the visible items exist.
//
//     _rooms->Fill(40, {.create = [this](int room, Node& parent) -> VirtualizedItem& { ... },
//                       .bind = [this](VirtualizedItem& item, int room) { ... }}, 8);
#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/UI/Button.h"

namespace vettle {

// Computes where the items are. Items are counted from the top; lengths go down from the top of the content. An offset
// is the height of the content that has left the viewport at the top.
struct VirtualizedListLayout {
    int count = 0;
    float viewport = 0; // the viewport's height
    float itemHeight = 140;
    float spacing = 10;
    float topPadding = 20;
    float bottomPadding = 20;

    float Step() const { return itemHeight + spacing; }
    // room for the first and the last item to reach the middle
    float CentrePadding() const { return std::max(0.0f, (viewport - itemHeight) / 2); }
    float CentreOf(int item) const;
    float ContentHeight() const;
    float OffsetFor(int item) const; // the offset that brings the item to the middle
    // the item in the middle; the fraction is the progress towards the next one
    float ItemAt(float offset) const;
    int NearestItem(float offset) const; // -1 if there are no items
    std::pair<int, int>
    FindVisibleItems(float offset) const; // first and last visible item; (0, -1) if there are no items
};

class VirtualizedItem : public Button {
public:
    int Index() const { return _index; }

protected:
    virtual void ShowNearness(float /*share*/) {} // 1 in the middle, 0 at a distance of one item or more

private:
    friend class VirtualizedVerticalScroll;
    int _index = -1; // -1 while the item is not in use
};

struct VirtualizedItems {
    std::function<VirtualizedItem&(int index, Node& parent)> create;
    std::function<void(VirtualizedItem& item, int index)> bind;
    // items of the same kind are reused for each other
    std::function<int(int index)> kind = [](int) { return 0; };
    std::function<float(int index)> growth = [](int) { return 0.f; }; // additional height of the item
};

class VirtualizedVerticalScroll : public View {
public:
    VirtualizedVerticalScroll();

    void Fill(int count, VirtualizedItems items, int centre);
    void Refresh(); // binds all visible items again

    void ScrollToIndex(int index);                                 // without animation
    void GlideToIndex(int index, std::optional<float> speed = {}); // speed in units per second, for this move only
    int CurrentCenterIndex() const { return _centre; }             // -1 if there are no items
    bool IsSnapping() const { return _target.has_value(); }
    // distance of the item's middle above the list's middle; also valid for invisible items
    float HeightOf(int index) const;

    Event<int> onCenterIndexChanged;
    Event<int> onSnapStarted;  // raised with the target item, and again when the finger leaves the screen
    Event<int> onSnapComplete; // raised with the item that is now in the middle
    Event<> moved;

    bool CatchesTouches() const override { return true; }

private:
    void OnUpdate() override;
    void OnResized() override;

    int Flip(int index) const { return _isReverse ? _layout.count - 1 - index : index; }
    void Step(Vector2 movement);
    void OnItemClicked(int index);
    void MoveTo(float offset);
    void ShowItems();
    void ShowCentre();
    void PlaceItems();
    VirtualizedItem& Take(int index);
    void Release(VirtualizedItem& item);

    Setting<float> _itemHeight{this, "itemHeight", 140};
    Setting<float> _spacing{this, "spacing", 10};
    Setting<float> _topPadding{this, "topPadding", 20};
    Setting<float> _bottomPadding{this, "bottomPadding", 20};
    Setting<float> _centerGrowth{this, "centerGrowth", 42}; // additional height of the item in the middle
    Setting<float> _snapSpeed{this, "snapSpeed", 2000};     // units per second
    Setting<float> _snapStopThreshold{this, "snapStopThreshold", 10};
    Setting<float> _stepThreshold{this, "stepThreshold", 12}; // pixels that a finger must move to reach the next item
    Setting<bool> _isReverse{this, "isReverse", true};        // the first item is at the bottom

    VirtualizedListLayout _layout;
    VirtualizedItems _items;
    float _offset = 0;
    int _centre = -1;
    std::optional<int> _target; // the item to which the list is moving
    float _speed = 0;
    int _dragStart = -1;
    bool _hasStepped = false; // during the current touch
    float _turn = 0;          // of the wheel since the last item; a touchpad turns it by parts of a step
    std::map<int, Handle<VirtualizedItem>> _shown;
    // for each visible item: how far higher neighbours push it down
    std::vector<float> _shifts;
    int _firstShifted = 0;                                     // the first item of `_shifts`, counted from the top
    std::map<int, std::vector<Handle<VirtualizedItem>>> _free; // invisible items for reuse, by kind
};

} // namespace vettle
