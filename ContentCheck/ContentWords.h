#pragma once

namespace vettle {

class Look;
struct JsonPlace;

// Throws, with the nearest ones, what isn't among the known names.
void Require(std::string_view name, const std::vector<std::string>& known, const char* what);
void RequireAmong(std::string_view name, const std::vector<std::string>& sorted, const char* what); // many of them

// What a text in a file of Content may name: texts, pictures, colours, frames, properties and eases.
class ContentWords {
public:
    explicit ContentWords(Look& look);

    void Check(const std::string& folder, const JsonPlace& place) const;       // throws what is wrong
    void CheckMove(std::string_view property, const std::string& value) const; // what a timeline changes to a word
    void CheckPicture(const std::string& text) const; // "robot-happy brass", or a row of Content/Pictures

private:
    bool IsIcon(std::string_view name) const { return std::ranges::binary_search(_icons, name); }
    void CheckRow(const JsonPlace& place) const; // of an animation

    Look& _look;
    std::vector<std::string> _texts, _pictures, _icons, _eases, _skins;
};

} // namespace vettle
