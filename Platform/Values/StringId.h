// Ids that are texts. Each kind has its own C++ type, so that a module's id can't be used as a robot's:
//     struct ModuleTemplateId : StringId<ModuleTemplateId> { using StringId::StringId; };
// Saved data and errors use the name of the C++ type.
#pragma once

#include "Platform/Values/Text.h"

namespace vettle {

class StringIdBase {
public:
    StringIdBase() = default;
    template <std::convertible_to<Text> T> StringIdBase(T&& text) : _text(std::forward<T>(text)) {}

    bool IsNull() const { return _text.IsNull(); }
    bool IsEmpty() const { return _text.IsEmpty(); }
    std::string_view View() const { return _text.View(); }
    std::string String() const { return _text.String(); }
    const Text& AsText() const { return _text; }

private:
    Text _text;
};

template <class Id> class StringId : public StringIdBase {
public:
    StringId() = default;
    template <std::convertible_to<Text> T> StringId(T&& text) : StringIdBase(std::forward<T>(text)) {}

    friend auto operator<=>(const Id& a, const Id& b) { return a.AsText() <=> b.AsText(); }
    friend bool operator==(const Id& a, const Id& b) { return a.AsText() == b.AsText(); }
    template <PlainText Other> friend bool operator==(const Id& id, const Other& text) { return id.AsText() == text; }
    friend std::ostream& operator<<(std::ostream& out, const Id& id) { return out << id.AsText(); }
};

} // namespace vettle

template <std::derived_from<vettle::StringIdBase> Id> struct std::hash<Id> {
    std::size_t operator()(const Id& id) const { return std::hash<vettle::Text>()(id.AsText()); }
};
