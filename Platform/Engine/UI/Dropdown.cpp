#include "Platform/Engine/UI/Dropdown.h"

#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/UI/EventSystem.h"
#include "Platform/Engine/UI/LayoutGroup.h"
#include "Platform/Engine/UI/Screen.h"
#include "Platform/Engine/UI/ScrollView.h"

namespace vettle {

constexpr float kRowHeight = 84;
constexpr float kRowGap = 12;
constexpr int kTopmostOrder = 30'000; // within its sorting layer

// Closes the list when the player presses something else.
class Dropdown::OutsideClickListener : public Attachment {
public:
    OutsideClickListener(Node& node, Dropdown& dropdown) : Attachment(node), _dropdown(dropdown) {}

private:
    void OnUpdate() override {
        const EventSystem& events = *Screen::Current().events;
        if (!_dropdown.IsOpen() || !events.GetInput().IsPointerDown()) return;
        const std::vector<Node*> hits = events.RayCast(events.GetInput().PointerPosition());
        if (hits.empty() || (hits[0] != &_dropdown && !hits[0]->IsBelow(_dropdown))) _dropdown.Close();
    }

    Dropdown& _dropdown;
};

Dropdown::Dropdown() {
    Attach<OutsideClickListener>(*this);
    sprite = "chevron-down";
    iconIsLast = true;
}

void Dropdown::SetWithoutEvent(int value) {
    _value = std::max(0, std::min(value, static_cast<int>(options->size()) - 1));
    text = options->empty() ? "" : options->at(_value);
}

void Dropdown::SetValue(int value) {
    const int before = _value;
    SetWithoutEvent(value);
    if (_value != before) changed.Raise(_value);
}

void Dropdown::OnPressed() {
    if (IsOpen())
        Close();
    else
        Open();
    Button::OnPressed();
}

void Dropdown::Open() {
    if (IsOpen()) return;
    auto& list = Build<Image>(*this, "options");
    _list = list;
    list.SetBox("well");
    PlaceList(list);
    const Canvas* const canvas = Canvas::Nearest(*this);
    auto& sorting = list.Attach<SortingGroup>();
    sorting.layer = canvas ? canvas->layer.Get() : SortingLayer::UI;
    sorting.order = kTopmostOrder;
    auto& rows = Build<ScrollView>(list, "rows");
    rows.Stretch({kRowGap, kRowGap}, {kRowGap, kRowGap});
    rows.Content().GetLayoutGroup()->spacing = Vector2{0, kRowGap};
    for (int i = 0; i < static_cast<int>(options->size()); ++i) {
        auto& option = Build<Button>(rows.Content(), std::to_string(i));
        option.text = options->at(i);
        option.layoutSize = Vector2{0, kRowHeight};
        option.OnClick([this, i] {
            Close();
            SetValue(i);
        });
    }
    OnOpened();
}

// Opens the list downwards, or upwards if there is more room. A list that does not fit can scroll.
void Dropdown::PlaceList(Node& list) const {
    const Screen& screen = Screen::Current();
    const float below = screen.ToScreen(*this, Rectangle().min).y / screen.CanvasScale() - 2 * kRowGap;
    const float above =
        screen.CanvasSize().y - screen.ToScreen(*this, Rectangle().max).y / screen.CanvasScale() - 2 * kRowGap;
    const float whole = static_cast<float>(options->size()) * (kRowHeight + kRowGap) + kRowGap;
    const bool isAbove = whole > below && above > below;
    const float side = isAbove ? 1.0f : 0.0f;
    list.ignoresLayout = true;
    list.anchorMin = Vector2{0, side};
    list.anchorMax = Vector2{1, side};
    list.pivot = Vector2{0.5f, 1 - side};
    list.anchoredPosition = Vector3{0, isAbove ? kRowGap : -kRowGap};
    list.sizeDelta = Vector2{0, std::min(whole, isAbove ? above : below)};
}

void Dropdown::Close() {
    if (!IsOpen()) return;
    _list->Destroy();
    _list = {};
    OnClosed();
}

bool Dropdown::Set(const LayoutProperty& property) {
    if (property.name == "options")
        options = property.value.texts;
    else if (property.name == "value")
        _value = property.value.As<int>();
    else
        return Button::Set(property);
    return true;
}

} // namespace vettle
