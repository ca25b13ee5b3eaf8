// A long list of which one item is always in the middle, larger than the others. A finger moves it by one item, however
// far it goes. Only the items in sight exist.
//
//     _rooms->Fill(40, {.create = [this](int room, Node& parent) -> VirtualizedItem& { ... },
//                       .bind = [this](VirtualizedItem& item, int room) { ... }}, 8);
#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/UI/Button.h"

namespace vettle {

// Where the items stand, counted from the top, in units down from the beginning of the content. An offset tells how
// much of it has left the viewport at the top.
struct VirtualizedListLayout {
    int count = 0;
    float viewport = 0; // its height
    float itemHeight = 140;
    float spacing = 10;
    float topPadding = 20;
    float bottomPadding = 20;

    float Step() const { return itemHeight + spacing; }
    float CentrePadding() const {
        return std::max(0.0f, (viewport - itemHeight) / 2);
    } // so that each can be in the middle
    float CentreOf(int item) const;
    float ContentHeight() const;
    float OffsetFor(int item) const;                 // with it in the middle
    float ItemAt(float offset) const;                // in the middle, and how far towards the next one
    int NearestItem(float offset) const;             // -1 without items
    std::pair<int, int> InSight(float offset) const; // first and last; (0, -1) without items
};

class VirtualizedItem : public Button {
public:
    int Index() const { return _index; }

protected:
    virtual void ShowNearness(float /*share*/) {} // 1 in the middle, 0 from one item away on

private:
    friend class VirtualizedVerticalScroll;
    int _index = -1; // while it stands in a list
};

struct VirtualizedItems {
    std::function<VirtualizedItem&(int index, Node& parent)> create;
    std::function<void(VirtualizedItem& item, int index)> bind;
    std::function<int(int index)> kind = [](int) { return 0; };       // items of the same kind take each other's place
    std::function<float(int index)> growth = [](int) { return 0.f; }; // how much higher than usual it is
};

class VirtualizedVerticalScroll : public View {
public:
    VirtualizedVerticalScroll();

    void Fill(int count, VirtualizedItems items, int centre);
    void Refresh(); // what they show may have changed

    void ScrollToIndex(int index);                                 // at once
    void GlideToIndex(int index, std::optional<float> speed = {}); // units a second, for this time
    int CurrentCenterIndex() const { return _centre; }             // -1 before there are any
    bool IsSnapping() const { return _target.has_value(); }
    float HeightOf(int index) const; // of its middle over that of the list, wherever it may be

    Event<int> onCenterIndexChanged;
    Event<int> onSnapStarted;  // towards that item. A finger that leaves tells it a second time
    Event<int> onSnapComplete; // with the one that is in the middle now
    Event<> moved;

    bool CatchesTouches() const override { return true; }

private:
    void OnUpdate() override;
    void OnResized() override;

    int Flip(int index) const { return _isReverse ? _layout.count - 1 - index : index; }
    void Step(Vector2 way);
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
    Setting<float> _centerGrowth{this, "centerGrowth", 42}; // how much higher the item in the middle is
    Setting<float> _snapSpeed{this, "snapSpeed", 2000};     // units a second
    Setting<float> _snapStopThreshold{this, "snapStopThreshold", 10};
    Setting<float> _stepThreshold{this, "stepThreshold", 12}; // pixels that a finger goes for the next item
    Setting<bool> _isReverse{this, "isReverse", true};        // the first item lies at the bottom

    VirtualizedListLayout _layout;
    VirtualizedItems _items;
    float _offset = 0;
    int _centre = -1;
    std::optional<int> _target; // to which it glides
    float _speed = 0;
    int _dragStart = -1;
    bool _hasStepped = false; // with this finger
    std::map<int, Handle<VirtualizedItem>> _shown;
    std::vector<float> _pushed;                                // down, by those in sight that are higher than usual
    int _firstPushed = 0;                                      // counted from the top
    std::map<int, std::vector<Handle<VirtualizedItem>>> _free; // by their kind
};

} // namespace vettle
