#include "Platform/Model/ConfigBuild/ConfigCellParser.h"

#include "Platform/Records/Families.h"
#include "Platform/Values/Letters.h"
#include "Platform/Values/SuggestNames.h"

namespace vettle {

namespace {
using Token = ConfigToken;

bool IsIdCharacter(char c) { return IsDigit(c) || ('a' <= c && c <= 'z') || ('A' <= c && c <= 'Z') || c == '_'; }

// Ids may contain dots and dashes, like "zh-Hant" and "com.example.gems", but can't end with one.
constexpr ConfigTokenSpec kId{
    "an id", [](std::string_view text) {
        std::size_t length = 0;
        for (std::size_t i = 0; i < text.size() && (IsIdCharacter(text[i]) || text[i] == '-' || text[i] == '.'); ++i)
            if (IsIdCharacter(text[i]))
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

std::string ParseWord(ConfigCellLexer& lexer) {
    if (lexer.CurrentToken().kind == Token::StringLiteral) return lexer.ParseStringLiteral();
    return lexer.ParseIdentifier();
}

std::string ParseId(ConfigCellLexer& lexer) {
    if (lexer.CurrentToken().kind == Token::StringLiteral) return lexer.ParseStringLiteral();
    return lexer.ParseCustomToken(kId);
}

// Parses numbers, booleans, texts and guids.
void ParseScalar(const ValueType& type, void* value, ConfigCellLexer& lexer) {
    std::string text;
    if (&type == &kText)
        text = ParseWord(lexer);
    else if (&type == &kGuid)
        text = ParseId(lexer);
    else if (&type == &kBool) {
        text = ToLower(ParseId(lexer)); // spreadsheets write booleans in capitals, and in German as WAHR and FALSCH
        if (text == "wahr" || text == "falsch") text = text == "wahr" ? "true" : "false";
    } else
        text = lexer.ParseCustomToken(kNumber);
    if (ParseText(type, text, value)) return;
    if (&type == &kBool) throw ConfigParseError(Format("'{0}' is neither TRUE nor FALSE", text));
    const bool isWhole = &type == &kInt32 || &type == &kInt64;
    throw ConfigParseError(Format("'{0}' is no {1}", text, isWhole ? "whole number" : NameOf(type)));
}

std::vector<std::string> WordsOf(const ValueType& type) {
    std::vector<std::string> words;
    if (type.names)
        for (const EnumNames::Entry& entry : type.names().entries) words.emplace_back(entry.name);
    return words;
}

void ParseEnum(const ValueType& type, void* value, ConfigCellLexer& lexer) {
    const bool isQuoted = lexer.CurrentToken().kind == Token::StringLiteral; // a quoted value may also be a number
    const std::string name = ParseWord(lexer);
    if (!ParseText(type, name, value) && !(isQuoted && ParseText(kInt32, name, value)))
        throw ConfigParseError(Format("'{0}' is no {1}", name, NameOf(type)) +
                               SuggestNamesFromCode(name, WordsOf(type)));
}

// Rows can't contain a `ConfigPtr` or another row's content: only a `ConfigRef` is resolved there.
[[noreturn]] void ThrowPlainReference(const ValueType& type, ConfigCellLexer& lexer) {
    const std::string row = type.table().name;
    const std::string key = lexer.IsAtEnd() ? "" : Format(" (to '{0}')", ParseId(lexer));
    throw ConfigParseError(
        Format("Encountered a config data reference to {0}{1}. Please change its type to ConfigRef<{0}>. "
               "Plain references to config items are no longer supported within the config itself",
               row, key));
}
} // namespace

ConfigCellParser::ConfigCellParser() { RegisterTimes(*this); }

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
    case Shape::Content: ThrowPlainReference(type, lexer);
    case Shape::Owned:
        type.reset(value, -1);
        if (lexer.IsAtEnd()) return;
        value = type.add(value);
        break;
    default: break;
    }
    if (const auto found = _functions.find(KeyOf(type)); found != _functions.end())
        return found->second(*this, lexer, value);
    if (type.names) return ParseEnum(type, value, lexer);
    if (type.read == ReadStringId) {
        *static_cast<StringIdBase*>(value) = StringIdBase(ParseId(lexer));
        return;
    }
    if (!type.parse) throw ConfigParseError(Format("a cell can't hold a {0}", NameOf(type)));
    ParseScalar(type, value, lexer);
}

} // namespace vettle
