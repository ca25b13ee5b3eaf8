#pragma once

namespace vettle {

class Look;
struct JsonPlace;

// Throws an exception with similar names if the name is not among the known ones. `what` is the kind of name for the
// message, such as "picture".
void Require(std::string_view name, const std::vector<std::string>& known, const char* what);
// The same, but faster for long lists, which must be sorted.
void RequireAmong(std::string_view name, const std::vector<std::string>& sorted, const char* what);

// Names that a text in Content may refer to: texts, pictures, colours, frames, properties and eases.
class ContentWords {
public:
    explicit ContentWords(Look& look);

    // throws if the text names something unknown
    void Check(const std::string& folder, const JsonPlace& place) const;
    void CheckMove(std::string_view property, const std::string& value) const; // a text value in a timeline
    void CheckPicture(const std::string& text) const; // "robot-happy brass", or a row of Content/Pictures

private:
    bool IsIcon(std::string_view name) const { return std::ranges::binary_search(_icons, name); }
    void CheckRow(const JsonPlace& place) const; // text in a row of a timeline

    Look& _look;
    std::vector<std::string> _texts, _pictures, _icons, _eases, _skins;
};

} // namespace vettle
