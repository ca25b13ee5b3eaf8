// Layouts, which designers edit. Content/Layouts/<View>.json sets properties of the view and of the nodes below it.
#pragma once

#include "Platform/Engine/Render/Color.h"
#include "Platform/Engine/Scene/Vector.h"
#include "Platform/Values/Enum.h"

namespace vettle {

class LayoutValue { // a text, a number, a boolean, or a list of these
public:
    std::vector<std::string> texts;
    std::vector<double> numbers;

    std::string Text() const { return texts.empty() ? std::string() : texts[0]; }
    float Number(std::size_t index = 0) const {
        if (numbers.empty()) RequireNumbers();
        return index < numbers.size() ? static_cast<float>(numbers[index]) : 0.0f;
    }
    bool IsTrue() const { return Number() != 0; }
    Vector2 Pair() const {
        RequireNumbers();
        return {Number(0), Number(1)};
    }
    Color ToColor() const; // the text is a role in the look, or "#RRGGBB"

    template <class T> T As() const { // throws if an enum does not have this value
        if constexpr (std::same_as<T, bool>)
            return IsTrue();
        else if constexpr (std::is_arithmetic_v<T>) {
            RequireNumbers();
            return numbers.empty() ? T() : static_cast<T>(numbers[0]);
        } else if constexpr (NamedEnum<T>) {
            return static_cast<T>(texts.empty() ? As<std::int32_t>() : ValueIn(NamesOf(T())));
        } else if constexpr (std::is_enum_v<T>)
            return static_cast<T>(As<std::int64_t>());
        else if constexpr (std::same_as<T, Vector2>)
            return Pair();
        else if constexpr (std::same_as<T, Color>)
            return ToColor();
        else
            return T(Text());
    }

private:
    void RequireNumbers() const {
        if (!texts.empty()) throw std::invalid_argument("expected a value without quotes, not '" + texts[0] + "'");
    }
    std::int32_t ValueIn(const EnumNames& names) const;
};

struct LayoutProperty {
    std::string name;
    LayoutValue value;
};

struct LayoutEntry {
    std::string path; // path of the part; empty: the view itself
    std::vector<LayoutProperty> properties;

    const LayoutValue* Find(std::string_view property) const;
};

class LayoutFile {
public:
    LayoutFile(std::string json, const std::string& name);

    // The name of the layout that this one extends, or an empty text. `Extend` adds the properties of that layout
    // which this one does not set.
    const std::string& BaseName() const { return _baseName; }
    void Extend(std::shared_ptr<const LayoutFile> base);

    const std::vector<LayoutEntry>& Entries() const { return _entries; } // in the order of the file
    const LayoutEntry* Find(std::string_view path) const;
    // Returns the position for messages, such as "Content/Layouts/WorkshopHUD.json:12, battleButton".
    std::string DescribePosition(const std::string& path, std::string_view property = {}) const;

private:
    std::string _json;
    std::string _name;
    std::string _baseName;
    std::vector<LayoutEntry> _entries;
    std::shared_ptr<const LayoutFile> _base;
    std::set<std::string> _ownProperties; // properties that this file sets itself, such as "title/text"
};

// Reads each file once. `Get` returns null if a view has no layout; the view then uses a default arrangement.
class Layouts {
public:
    std::shared_ptr<const LayoutFile> Get(std::string_view view);
    void Set(const std::string& view, const std::string& json); // replaces the file
    class LayoutScope Outermost();                              // for a view that is not part of another view

private:
    std::map<std::string, std::shared_ptr<const LayoutFile>, std::less<>> _files;
};

// The properties of a node from all layouts of the views around it and from its own layout. The outermost layout takes
// precedence. The defaults for nodes of its name come last.
class LayoutScope {
public:
    LayoutScope() = default;
    explicit LayoutScope(std::shared_ptr<const LayoutFile> defaults) : _defaults(std::move(defaults)) {}

    LayoutScope Below(std::string_view child) const;
    void Add(std::shared_ptr<const LayoutFile> own);
    bool IsOutermost() const { return _name.empty(); }

    const LayoutValue* Find(std::string_view property) const;
    // Each property once, with the value that takes precedence; "anchor" and "style" first.
    std::vector<LayoutProperty> Properties() const;

    // Calls `take` with the value of the property if a layout sets it. Exceptions are logged with file and line, and
    // the screen still opens.
    void Take(const std::string& property, const std::function<void(const LayoutValue&)>& take) const;
    std::string DescribePosition(std::string_view property) const; // file and line of the value that takes precedence

private:
    struct Level {
        std::shared_ptr<const LayoutFile> file;
        std::string path; // path of the node in this file
    };

    std::vector<const LayoutEntry*> Entries() const;

    std::shared_ptr<const LayoutFile> _defaults;
    std::vector<Level> _levels;
    std::string _name; // name of the part; empty for an outermost view
};

} // namespace vettle
