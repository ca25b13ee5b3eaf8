#include "Platform/Engine/UI/Dropdown.h"

#include "Platform/Engine/Scene/Sorting.h"
#include "Platform/Engine/UI/EventSystem.h"
#include "Platform/Engine/UI/LayoutGroup.h"
#include "Platform/Engine/UI/Screen.h"

namespace vettle {

constexpr float kRowHeight = 84;
constexpr int kOverEverything = 30'000; // in its own layer

// Closes the list when something else is pressed.
class Dropdown::Outside : public Attachment {
public:
    Outside(Node& node, Dropdown& dropdown) : Attachment(node), _dropdown(dropdown) {}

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
    Attach<Outside>(*this);
    sprite = "chevron-down";
    iconIsLast = true;
}

void Dropdown::SetWithoutNotice(int value) {
    _value = std::max(0, std::min(value, static_cast<int>(options->size()) - 1));
    text = options->empty() ? "" : options->at(_value);
}

void Dropdown::SetValue(int value) {
    const int before = _value;
    SetWithoutNotice(value);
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
    list.ignoresLayout = true;
    list.anchorMin = Vector2{0, 0};
    list.anchorMax = Vector2{1, 0};
    list.pivot = Vector2{0.5f, 1};
    list.anchoredPosition = Vector3{0, -12};
    auto& column = list.Attach<LayoutGroup>(Arrange::Column);
    column.spacing = Vector2{0, 12};
    column.padding = Vector2{12, 12};
    column.fitsHeight = true;
    column.stretches = true;
    const Canvas* const canvas = Canvas::Nearest(*this);
    auto& sorting = list.Attach<SortingGroup>();
    sorting.layer = canvas ? canvas->layer.Get() : SortingLayer::UI;
    sorting.order = kOverEverything;
    for (int i = 0; i < static_cast<int>(options->size()); ++i) {
        auto& option = Build<Button>(list, std::to_string(i));
        option.text = options->at(i);
        option.layoutSize = Vector2{0, kRowHeight};
        option.OnClick([this, i] {
            Close();
            SetValue(i);
        });
    }
    OnOpened();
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
