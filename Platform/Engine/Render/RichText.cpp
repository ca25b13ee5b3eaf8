#include "Platform/Engine/Render/RichText.h"

#include "Platform/Values/Utf8.h"

namespace vettle {
namespace {

class Parser {
public:
    explicit Parser(float size) : _sizes{size} {}

    RichText Parse(std::string_view text) {
        while (!text.empty()) {
            const std::size_t tag = text.find('<');
            AddText(text.substr(0, tag));
            if (tag == text.npos) break;
            const std::size_t end = text.find('>', tag);
            if (end != text.npos && ApplyTag(text.substr(tag + 1, end - tag - 1))) {
                text.remove_prefix(end + 1);
            } else {
                AddText("<");
                text.remove_prefix(tag + 1);
            }
        }
        return std::move(_result);
    }

private:
    TextRun& Add() { return _result.runs.emplace_back(TextRun{{}, {}, _sizes.back(), _colors.back(), _link}); }
    void AddText(std::string_view text) {
        if (!text.empty()) Add().text = FromUtf8(text);
    }

    bool ApplyTag(std::string_view tag) {
        if (tag == "/color") return EndTag(_colors);
        if (tag == "/size") return EndTag(_sizes);
        if (tag == "/link") return _link = -1, true;
        if (tag.starts_with("color=")) return StartColor(tag.substr(6));
        if (tag.starts_with("size=")) return StartSize(tag.substr(5));
        if (tag.starts_with("link=")) return StartLink(Unquote(tag.substr(5)));
        for (const std::string_view start : {"sprite name=", "sprite index="})
            if (tag.starts_with(start)) return Add().sprite = Unquote(tag.substr(start.size())), true;
        return false;
    }
    static bool EndTag(auto& stack) {
        if (stack.size() > 1) stack.pop_back();
        return true;
    }
    bool StartColor(std::string_view text) {
        const std::optional<Color> color = Color::Parse(Unquote(text));
        if (color) _colors.push_back(color);
        return color.has_value();
    }
    bool StartSize(std::string_view text) { // "30", "+20", "-5" or "150%"
        const bool isChange = text.starts_with('+') || text.starts_with('-');
        if (text.starts_with('+')) text.remove_prefix(1);
        float size = 0;
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), size);
        if (error != std::errc() || std::isnan(size)) return false;
        if (text.ends_with('%')) size *= _sizes.front() / 100;
        _sizes.push_back(std::clamp(isChange ? _sizes.back() + size : size, 1.0f, 1000.0f));
        return true;
    }
    bool StartLink(std::string_view id) {
        _link = static_cast<int>(_result.links.size());
        _result.links.emplace_back(id);
        return true;
    }
    static std::string_view Unquote(std::string_view text) {
        const bool isQuoted = text.size() > 1 && text.front() == '"' && text.back() == '"';
        return isQuoted ? text.substr(1, text.size() - 2) : text;
    }

    RichText _result;
    std::vector<float> _sizes;
    std::vector<std::optional<Color>> _colors{std::nullopt};
    int _link = -1;
};

} // namespace

RichText ParseRichText(std::string_view text, float size) { return Parser(size).Parse(text); }

} // namespace vettle
