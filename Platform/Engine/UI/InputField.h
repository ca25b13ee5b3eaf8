// A text field with one line.
#pragma once

#include "Platform/Engine/Core/Event.h"
#include "Platform/Engine/Render/TextBlock.h"
#include "Platform/Engine/UI/Image.h"

namespace vettle {

class InputField : public Image {
public:
    InputField();

    Event<std::string> changed; // also raised if code sets the text
    Event<> selected;
    Event<> submitted;
    Watched<bool> interactable{true};
    Watched<std::string> placeholder;
    int characterLimit = 0; // 0: no limit

    const std::string& Text() const { return _text.Get(); }
    void SetText(std::string text);
    void Select(); // directs keyboard input to this field, as a click does
    bool HasKeyboard() const;

    void Draw(Brush& brush) override;
    Vector2 PreferredSize(float maxWidth) override;

protected:
    void OnBuilt() override {
        if (placeholder->empty()) placeholder = Caption(name, "Field");
    }
    bool Set(const LayoutProperty& property) override;

private:
    class Keyboard;

    void Type(std::string_view letters);
    void EraseLast();

    Watched<std::string> _text;
    TextCache _drawn;
};

} // namespace vettle
