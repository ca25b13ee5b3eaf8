// Shows the selected option. When the player presses it, a list of all options opens.
#pragma once

#include "Platform/Engine/UI/Button.h"

namespace vettle {

class Dropdown : public Button {
public:
    Dropdown();

    Event<int> changed;
    Watched<std::vector<std::string>, Change::Layout> options;

    int Value() const { return _value; }
    void SetValue(int value); // raises `changed` if the value is new
    void SetWithoutEvent(int value);

    bool IsOpen() const { return static_cast<bool>(_list); }
    void Open();
    void Close();

protected:
    void OnBuilt() override { SetWithoutEvent(_value); }
    bool Set(const LayoutProperty& property) override;
    void OnPressed() override;

    virtual void OnOpened() {}
    virtual void OnClosed() {}

private:
    class OutsideClickListener;

    void PlaceList(Node& list) const;

    int _value = 0;
    Handle<Node> _list;
};

} // namespace vettle
