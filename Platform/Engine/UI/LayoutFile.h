// What designers have arranged: Content/Layouts/<View>.json names properties for the view and the paths below it.
#pragma once

#include "Platform/Engine/Render/Color.h"
#include "Platform/Engine/Scene/Vector.h"
#include "Platform/Values/Enum.h"

namespace vettle {

class LayoutValue { // a text, a number, yes or no, or a list of either
public:
    std::vector<std::string> texts;
    std::vector<double> numbers;

    std::string Text() const { return texts.empty() ? std::string() : texts[0]; }
    float Number(std::size_t index = 0) const {
        return index < numbers.size() ? static_cast<float>(numbers[index]) : 0.0f;
    }
    bool IsTrue() const { return !numbers.empty() && numbers[0] != 0; }
    Vector2 Pair() const {
        RequireNumbers();
        return {Number(0), Number(1)};
    }
    Color ToColor() const; // by its role in the look, or "#RRGGBB"

    template <class T> T As() const { // throws for a word that the enum does not have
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
        if (!texts.empty()) throw std::invalid_argument("expected a number in place of '" + texts[0] + "'");
    }
    std::int32_t ValueIn(const EnumNames& names) const;
};

struct LayoutProperty {
    std::string name;
    LayoutValue value;
};

struct LayoutEntry {
    std::string path; // of a part, empty for the view itself
    std::vector<LayoutProperty> properties;

    const LayoutValue* Find(std::string_view property) const;
};

class LayoutFile {
public:
    LayoutFile(std::string json, const std::string& name);

    // The layout that this one changes: all that is not said here holds from there.
    const std::string& Like() const { return _like; }
    void BeginWith(std::shared_ptr<const LayoutFile> base);

    const std::vector<LayoutEntry>& Entries() const { return _entries; } // in the order of the file
    const LayoutEntry* Find(std::string_view path) const;
    // "Content/Layouts/WorkshopHUD.json:12, battleButton", for messages.
    std::string PlaceOf(const std::string& path, std::string_view property = {}) const;

private:
    std::string _json;
    std::string _name;
    std::string _like;
    std::vector<LayoutEntry> _entries;
    std::shared_ptr<const LayoutFile> _base;
    std::set<std::string> _own; // what this file says itself: "title/text"
};

// Every file is read once. A missing one is no error: the view then arranges itself.
class Layouts {
public:
    std::shared_ptr<const LayoutFile> Get(std::string_view view);
    void Set(const std::string& view, const std::string& json); // in place of the file
    class LayoutScope Outermost();                              // for a view that is part of no other

private:
    std::map<std::string, std::shared_ptr<const LayoutFile>, std::less<>> _files;
};

// What all layouts above a node say about it, from the outermost to its own. The outermost wins; what is usual for
// parts of that name comes last.
class LayoutScope {
public:
    LayoutScope() = default;
    explicit LayoutScope(std::shared_ptr<const LayoutFile> usual) : _usual(std::move(usual)) {}

    LayoutScope Below(std::string_view child) const;
    void Add(std::shared_ptr<const LayoutFile> own);
    bool IsOutermost() const { return _name.empty(); }

    const LayoutValue* Find(std::string_view property) const;
    std::vector<LayoutProperty> Properties() const; // each once, as it wins, and the anchor first

    // Takes what a layout says about it, if one does. What is wrong there is logged with its place, and no screen
    // fails for it.
    void Take(const std::string& property, const std::function<void(const LayoutValue&)>& take) const;
    std::string PlaceOf(std::string_view property) const; // where the word stands that wins

private:
    struct Level {
        std::shared_ptr<const LayoutFile> file;
        std::string path; // of the node in it
    };

    std::vector<const LayoutEntry*> Entries() const;

    std::shared_ptr<const LayoutFile> _usual;
    std::vector<Level> _levels;
    std::string _name; // of the part, none for an outermost view
};

} // namespace vettle
