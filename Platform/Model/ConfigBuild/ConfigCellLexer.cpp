#include "Platform/Model/ConfigBuild/ConfigCellLexer.h"

#include "Platform/Values/Format.h"
#include "Platform/Values/Letters.h"

namespace vettle {

namespace {
bool IsLetter(char c) { return ('a' <= c && c <= 'z') || ('A' <= c && c <= 'Z') || c == '_'; }
bool IsBlank(char c) { return c == ' ' || c == '\t' || c == '\r' || c == '\n'; }

template <class Predicate> std::size_t CountWhile(std::string_view text, Predicate matches) {
    return static_cast<std::size_t>(std::ranges::find_if_not(text, matches) - text.begin());
}

std::size_t LengthOfString(std::string_view text) { // 0 if the closing quote is missing
    for (std::size_t i = 1; i < text.size(); ++i) {
        if (text[i] == '\\')
            ++i;
        else if (text[i] == '"')
            return i + 1;
    }
    return 0;
}

std::pair<ConfigToken, std::size_t> FirstToken(std::string_view text) {
    const char first = text.front();
    if (IsLetter(first))
        return {ConfigToken::Identifier, CountWhile(text, [](char c) { return IsLetter(c) || IsDigit(c); })};
    const std::size_t sign = first == '-' ? 1 : 0;
    if (const std::size_t digits = CountWhile(text.substr(sign), IsDigit))
        return {ConfigToken::IntegerLiteral, sign + digits};
    switch (first) {
    case '"':
        if (const std::size_t length = LengthOfString(text)) return {ConfigToken::StringLiteral, length};
        break;
    case '/':
        if (text.starts_with("//")) return {ConfigToken::DoubleForwardSlash, 2};
        return {ConfigToken::ForwardSlash, 1};
    case ':': return {ConfigToken::Colon, 1};
    case ',': return {ConfigToken::Comma, 1};
    case '.': return {ConfigToken::Dot, 1};
    case '(': return {ConfigToken::LeftParenthesis, 1};
    case ')': return {ConfigToken::RightParenthesis, 1};
    default: break;
    }
    return {ConfigToken::Invalid, 1};
}

std::string_view NameOf(ConfigToken kind) {
    constexpr std::array kNames{"the end",       "a valid sign", "a name", "a whole number",
                                "a quoted text", "'/'",          "'//'",   "':'",
                                "','",           "'.'",          "'('",    "')'"};
    return kNames[static_cast<std::size_t>(kind)];
}
} // namespace

ConfigCellLexer::ConfigCellLexer(std::string_view cell) : _cell(cell) { MoveTo(0); }

void ConfigCellLexer::MoveTo(std::size_t offset) {
    offset += CountWhile(_cell.substr(offset), IsBlank);
    if (offset == _cell.size()) {
        _current = {ConfigToken::EndOfCell, offset, 0};
        return;
    }
    const auto [kind, length] = FirstToken(_cell.substr(offset));
    _current = {kind, offset, length};
}

void ConfigCellLexer::FailExpecting(std::string_view what) const {
    const std::size_t at = _current.offset;
    const bool isInsideNumber = at > 0 && at + 1 < _cell.size() && IsDigit(_cell[at - 1]) && IsDigit(_cell[at + 1]);
    if (isInsideNumber && (_cell[at] == '.' || _cell[at] == ','))
        throw ConfigParseError(Format("'{0}': a whole number is written without '{1}'", _cell, _cell.substr(at, 1)));
    throw ConfigParseError(Format("Expected {0} at '{1}'", what, _cell.substr(at)));
}

bool ConfigCellLexer::TryParseToken(ConfigToken kind) {
    if (_current.kind != kind) return false;
    MoveTo(_current.offset + _current.length);
    return true;
}

void ConfigCellLexer::ParseToken(ConfigToken kind) {
    if (!TryParseToken(kind)) FailExpecting(NameOf(kind));
}

std::string ConfigCellLexer::ParseIdentifier() {
    std::string text(CurrentText());
    ParseToken(ConfigToken::Identifier);
    return text;
}

int ConfigCellLexer::ParseIntegerLiteral() {
    const std::string_view text = CurrentText();
    int value = 0;
    if (_current.kind == ConfigToken::IntegerLiteral &&
        std::from_chars(text.data(), text.data() + text.size(), value).ec != std::errc())
        throw ConfigParseError(Format("{0} is too large for a whole number", text));
    ParseToken(ConfigToken::IntegerLiteral);
    return value;
}

std::string ConfigCellLexer::ParseStringLiteral() {
    const std::string_view quoted = CurrentText();
    ParseToken(ConfigToken::StringLiteral);
    std::string text;
    for (std::size_t i = 1; i + 1 < quoted.size(); ++i) {
        if (quoted[i] != '\\')
            text += quoted[i];
        else
            text += quoted[++i] == 'n' ? '\n' : quoted[i];
    }
    return text;
}

std::string ConfigCellLexer::ParseCustomToken(const ConfigTokenSpec& spec) {
    const std::size_t length = spec.match(_cell.substr(_current.offset));
    if (length == 0) FailExpecting(spec.name);
    std::string text(_cell.substr(_current.offset, length));
    MoveTo(_current.offset + length);
    return text;
}

} // namespace vettle
