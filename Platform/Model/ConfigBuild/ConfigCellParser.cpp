#include "Platform/Model/ConfigBuild/ConfigCellParser.h"

#include "Platform/Records/Families.h"

namespace vettle {

namespace {
using Token = ConfigToken;

bool IsDigit(char c) { return '0' <= c && c <= '9'; }
bool IsOfId(char c) { return IsDigit(c) || ('a' <= c && c <= 'z') || ('A' <= c && c <= 'Z') || c == '_'; }

// Ids may hold dots and dashes, like "zh-Hant" and "com.example.gems", but do not end with one.
constexpr ConfigTokenSpec kId{"an id", [](std::string_view text) {
                                  std::size_t length = 0;
                                  for (std::size_t i = 0;
                                       i < text.size() && (IsOfId(text[i]) || text[i] == '-' || text[i] == '.'); ++i)
                                      if (IsOfId(text[i]))
                                          length = i + 1;
                                      else if (length != i)
                                          break;
                                  return length;
                              }};

constexpr ConfigTokenSpec kNumber{"a number", [](std::string_view text) {
                                      std::size_t i = text.starts_with('-') ? 1 : 0;
                                      const std::size_t first = i;
                                      while (i < text.size() && IsDigit(text[i])) ++i;
                                      if (i == first) return std::size_t{0};
                                      if (i + 1 < text.size() && text[i] == '.' && IsDigit(text[i + 1]))
                                          for (++i; i < text.size() && IsDigit(text[i]);) ++i;
                                      return i;
                                  }};

// "12.5" with `bits` fractional bits, rounded to the nearest.
std::int64_t ToFixed(const std::string& text, int bits) {
    const std::size_t dot = std::min(text.find('.'), text.size());
    __int128 digits = 0, scale = 1;
    for (std::size_t i = text.starts_with('-') ? 1 : 0; i < text.size(); ++i) {
        if (i == dot) continue;
        if (scale > 1'000'000'000'000'000) break; // finer than any fraction
        if (digits > std::numeric_limits<std::int64_t>::max() / 10) throw ConfigParseError(text + " is too large");
        digits = digits * 10 + (text[i] - '0');
        if (i > dot) scale *= 10;
    }
    const __int128 value = ((digits << (bits + 1)) / scale + 1) >> 1;
    if (value > std::numeric_limits<std::int64_t>::max()) throw ConfigParseError(text + " is too large");
    return static_cast<std::int64_t>(text.starts_with('-') ? -value : value);
}

std::string ParseWord(ConfigCellLexer& lexer) {
    if (lexer.CurrentToken().kind == Token::StringLiteral) return lexer.ParseStringLiteral();
    return lexer.ParseIdentifier();
}

std::string ParseId(ConfigCellLexer& lexer) {
    if (lexer.CurrentToken().kind == Token::StringLiteral) return lexer.ParseStringLiteral();
    return lexer.ParseCustomToken(kId);
}

void ParseEnum(const EnumNames& names, void* value, ConfigCellLexer& lexer) {
    const std::string name = ParseWord(lexer);
    std::int32_t number = 0;
    if (const EnumNames::Entry* entry = names.Find(std::string_view(name)))
        number = entry->value;
    else if (std::from_chars(name.data(), name.data() + name.size(), number).ptr != name.data() + name.size() ||
             name.empty())
        throw ConfigParseError(Format("'{0}' is no {1}", name, names.type));
    std::memcpy(value, &number, sizeof(number));
}

template <class T> T ParseInteger(ConfigCellLexer& lexer) {
    const std::string text(lexer.CurrentText());
    T value{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (lexer.CurrentToken().kind == Token::IntegerLiteral && error != std::errc())
        throw ConfigParseError(text + " is outside the numbers that fit here");
    lexer.ParseToken(Token::IntegerLiteral);
    return value;
}

bool ParseBool(ConfigCellLexer& lexer) {
    std::string word = lexer.ParseIdentifier();
    std::ranges::transform(word, word.begin(),
                           [](char c) { return 'A' <= c && c <= 'Z' ? static_cast<char>(c + 32) : c; });
    if (word != "true" && word != "false") throw ConfigParseError(Format("'{0}' is neither true nor false", word));
    return word == "true";
}

// A null pointer, a row or its content inside another row: only references are resolved there.
[[noreturn]] void FailPlainRow(const ValueType& type, ConfigCellLexer& lexer) {
    const std::string row = type.table().name;
    const std::string key = lexer.IsAtEnd() ? "" : Format(" (to '{0}')", ParseId(lexer));
    throw ConfigParseError(
        Format("Encountered a config data reference to {0}{1}. Please change its type to ConfigRef<{0}>. "
               "Plain references to config items are no longer supported within the config itself",
               row, key));
}
} // namespace

ConfigCellParser::ConfigCellParser() {
    RegisterNumbers();
    Register([](ConfigCellLexer& lexer) { return Text(ParseWord(lexer)); });
    Register(ParseBool);
    RegisterTimes(*this);
}

void ConfigCellParser::RegisterNumbers() {
    Register(ParseInteger<std::int8_t>);
    Register(ParseInteger<std::uint8_t>);
    Register(ParseInteger<std::int16_t>);
    Register(ParseInteger<std::uint16_t>);
    Register(ParseInteger<std::int32_t>);
    Register(ParseInteger<std::uint32_t>);
    Register(ParseInteger<std::int64_t>);
    Register(ParseInteger<std::uint64_t>);
    Register([](ConfigCellLexer& lexer) { return std::stod(lexer.ParseCustomToken(kNumber)); });
    Register([](ConfigCellLexer& lexer) { return std::stof(lexer.ParseCustomToken(kNumber)); });
    Register([](ConfigCellLexer& lexer) { return Fix64::FromRaw(ToFixed(lexer.ParseCustomToken(kNumber), 32)); });
    Register([](ConfigCellLexer& lexer) {
        const std::int64_t raw = ToFixed(lexer.ParseCustomToken(kNumber), 16);
        if (!std::in_range<std::int32_t>(raw)) throw ConfigParseError("the number is too large");
        return Fix32::FromRaw(static_cast<std::int32_t>(raw));
    });
}

const void* ConfigCellParser::KeyOf(const ValueType& type) {
    if (type.family) return &type.family();
    return type.table ? static_cast<const void*>(&type.table()) : &type;
}

void ConfigCellParser::Add(const ValueType& type, ParseFunction function) {
    if (!_functions.emplace(KeyOf(type), std::move(function)).second)
        throw std::logic_error(Format("Trying to register multiple parse functions for type {0}", NameOf(type)));
}

void ConfigCellParser::ParseInto(const ValueType& type, void* value, ConfigCellLexer& lexer) const {
    switch (type.shape) {
    case Shape::Optional:
        type.reset(value, -1);
        if (!lexer.IsAtEnd()) ParseInto(*type.first, type.add(value), lexer);
        return;
    case Shape::List:
        type.reset(value, 0);
        if (lexer.IsAtEnd()) return;
        do ParseInto(*type.first, type.add(value), lexer);
        while (lexer.TryParseToken(Token::Comma));
        return;
    case Shape::ConfigRef:
        *static_cast<ConfigRefBase*>(value) = lexer.IsAtEnd() ? ConfigRefBase() : ConfigRefBase(Text(ParseId(lexer)));
        return;
    case Shape::ConfigPtr:
    case Shape::Content: FailPlainRow(type, lexer);
    case Shape::Owned:
        type.reset(value, -1);
        if (lexer.IsAtEnd()) return;
        value = type.add(value);
        break;
    default: break;
    }
    if (type.names) return ParseEnum(type.names(), value, lexer);
    if (const auto found = _functions.find(KeyOf(type)); found != _functions.end())
        return found->second(*this, lexer, value);
    if (type.read != ReadStringId) throw ConfigParseError(Format("a cell can't hold a {0}", NameOf(type)));
    *static_cast<StringIdBase*>(value) = StringIdBase(ParseId(lexer));
}

} // namespace vettle
