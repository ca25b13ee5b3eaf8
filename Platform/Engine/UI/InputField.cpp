#include "Platform/Engine/UI/InputField.h"

#include "Platform/Engine/UI/Brush.h"
#include "Platform/Engine/UI/Engine.h"
#include "Platform/Values/Utf8.h"

namespace vettle {
namespace {

constexpr Vector2 kFieldSize{520, 84};
constexpr float kTextMargin = 28;
constexpr float kLineHeight = 44;

} // namespace

class InputField::Keyboard : public Attachment {
public:
    Keyboard(Node& node, InputField& field) : Attachment(node), _field(field) {}

private:
    void OnUpdate() override {
        if (!_field.HasKeyboard()) return;
        const Input& input = Screen::Current().events->GetInput();
        _field.Type(input.TypedText());
        if (input.IsKeyDown(Key::Enter)) _field.submitted.Raise();
    }

    InputField& _field;
};

InputField::InputField() {
    SetBox("well");
    Attach<Keyboard>(*this);
    Pointer().click.Add([this](const PointerEvent&) {
        if (interactable && IsInteractable()) Select();
    });
}

void InputField::Select() {
    Screen::Current().events->Select(this);
    NoteChange(Change::Picture);
    selected.Raise();
}

bool InputField::HasKeyboard() const {
    const EventSystem* const events = Screen::Current().events;
    return events && events->Selected() == this;
}

void InputField::SetText(std::string text) {
    if (characterLimit > 0) text = FirstLetters(text, characterLimit);
    if (_text == text) return;
    _text = text;
    changed.Raise(std::move(text));
}

void InputField::Type(std::string_view letters) {
    while (!letters.empty()) {
        const std::size_t count = std::min(letters.find('\b'), letters.size());
        count > 0 ? SetText(Text() + std::string(letters.substr(0, count))) : EraseLast();
        letters.remove_prefix(std::max<std::size_t>(count, 1));
    }
}

void InputField::EraseLast() {
    std::string text = Text();
    while (!text.empty() && !StartsLetter(text.back())) text.pop_back();
    if (!text.empty()) text.pop_back();
    SetText(std::move(text));
}

void InputField::Draw(Brush& brush) {
    Image::Draw(brush);
    Look& look = brush.GetLook();
    const bool isEmpty = Text().empty();
    const TextBlock& block =
        _drawn.Get(look, isEmpty ? placeholder : _text, {Typeface::Title, look.GetText("value").size, 0, {}},
                   {Size().x - kTextMargin * 2, kLineHeight});
    const Vector2 corner{Rectangle().min.x + kTextMargin, Rectangle().Centre().y + block.Size().y / 2};
    brush.DrawText(block, corner, look.GetColor(isEmpty ? "dim" : "ink"));
    if (!HasKeyboard()) return;
    const Vector2 caret{corner.x + (isEmpty ? -8 : block.Size().x + 4), Rectangle().Centre().y};
    brush.FillBox({caret - Vector2{0, 22}, caret + Vector2{4, 22}}, 2, look.GetColor("brass"));
}

Vector2 InputField::PreferredSize(float) { return kFieldSize; }

bool InputField::Set(const LayoutProperty& property) {
    const auto& [name, value] = property;
    if (name == "text")
        _text = value.Text();
    else if (name == "placeholder")
        placeholder = value.Text();
    else if (name == "characterLimit")
        characterLimit = value.As<int>();
    else
        return Image::Set(property);
    return true;
}

} // namespace vettle
