// Splits the text of a cell into tokens. Spaces and line breaks separate tokens.
#pragma once

#include "Platform/Model/ConfigBuild/ConfigParseError.h"

namespace vettle {

enum class ConfigToken {
    EndOfCell,
    Invalid,
    Identifier,         // letters, digits and underscores; does not begin with a digit
    IntegerLiteral,     // 12 or -12
    StringLiteral,      // "text", with \" and \\ and \n
    ForwardSlash,       // /
    DoubleForwardSlash, // a single token; it means that the part between the slashes is missing
    Colon,
    Comma,
    Dot,
    LeftParenthesis,
    RightParenthesis
};

// A token with its own rules, such as the key of an asset.
struct ConfigTokenSpec {
    std::string_view name; // for errors
    // Returns how many characters at the start of the text belong to the token.
    std::size_t (*match)(std::string_view text);
};

class ConfigCellLexer {
public:
    struct Token {
        ConfigToken kind = ConfigToken::EndOfCell;
        std::size_t offset = 0, length = 0;
    };

    explicit ConfigCellLexer(std::string_view cell);

    std::string_view Cell() const { return _cell; }
    const Token& CurrentToken() const { return _current; }
    std::string_view CurrentText() const { return _cell.substr(_current.offset, _current.length); }
    bool IsAtEnd() const { return _current.kind == ConfigToken::EndOfCell; }

    // Each of these reads the current token, or throws if it is of another kind.
    void ParseToken(ConfigToken kind);
    std::string ParseIdentifier();
    int ParseIntegerLiteral();
    std::string ParseStringLiteral(); // without the quotes
    std::string ParseCustomToken(const ConfigTokenSpec& spec);

    bool TryParseToken(ConfigToken kind); // returns false and reads nothing if the token is of another kind

private:
    void MoveTo(std::size_t offset);
    [[noreturn]] void FailExpecting(std::string_view what) const;

    std::string_view _cell;
    Token _current;
};

} // namespace vettle
