// Reads the text of one cell token by token. Blanks and line breaks part tokens.
#pragma once

#include "Platform/Model/ConfigBuild/ConfigParseError.h"

namespace vettle {

enum class ConfigToken {
    EndOfCell,
    Invalid,
    Identifier,         // letters, digits and underscores, no digit first
    IntegerLiteral,     // 12 or -12
    StringLiteral,      // "text", with \" and \\ and \n
    ForwardSlash,       // /
    DoubleForwardSlash, // one token: between them a part was left out
    Colon,
    Comma,
    Dot,
    LeftParenthesis,
    RightParenthesis
};

// A token with rules of its own, like the key of an asset.
struct ConfigTokenSpec {
    std::string_view name;                       // for errors
    std::size_t (*match)(std::string_view text); // how many characters at its start belong to the token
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

    // Each takes the current token, or throws if it is of another kind.
    void ParseToken(ConfigToken kind);
    std::string ParseIdentifier();
    int ParseIntegerLiteral();
    std::string ParseStringLiteral(); // without the quotes
    std::string ParseCustomToken(const ConfigTokenSpec& spec);

    bool TryParseToken(ConfigToken kind); // takes it only if it is of that kind

private:
    void MoveTo(std::size_t offset);
    [[noreturn]] void FailExpecting(std::string_view what) const;

    std::string_view _cell;
    Token _current;
};

} // namespace vettle
