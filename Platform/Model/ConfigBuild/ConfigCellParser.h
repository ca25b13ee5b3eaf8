// Reads values from cells. It handles numbers, texts, enums, ids, references, and all types that are registered:
//     parser.Register([](ConfigCellLexer& lexer) { return RoomId{lexer.ParseIntegerLiteral()}; });
#pragma once

#include "Platform/Model/ConfigBuild/ConfigCellLexer.h"
#include "Platform/Records/TypeOf.h"

namespace vettle {

class ConfigCellParser {
public:
    ConfigCellParser();

    // Reads the next value of the cell. The caller checks the text after it.
    template <class T> T Parse(ConfigCellLexer& lexer) const {
        T value{};
        ParseInto(*kTypeOf<T>, &value, lexer);
        return value;
    }
    void ParseInto(const ValueType& type, void* value, ConfigCellLexer& lexer) const;

    // Registers a function for one type. It takes the parser and the lexer, or only the lexer. It returns a record, or
    // a `Poly` of the base that cells are declared with.
    template <class Function> void Register(Function function) {
        if constexpr (std::invocable<Function, const ConfigCellParser&, ConfigCellLexer&>) {
            using Value = std::invoke_result_t<Function, const ConfigCellParser&, ConfigCellLexer&>;
            Add(*kTypeOf<Value>, [function](const ConfigCellParser& parser, ConfigCellLexer& lexer, void* value) {
                *static_cast<Value*>(value) = function(parser, lexer);
            });
        } else {
            Register([function](const ConfigCellParser&, ConfigCellLexer& lexer) { return function(lexer); });
        }
    }

private:
    using ParseFunction = std::function<void(const ConfigCellParser&, ConfigCellLexer&, void* value)>;
    static const void* KeyOf(const ValueType& type); // the same for a record and its `Owned`
    void Add(const ValueType& type, ParseFunction function);

    std::unordered_map<const void*, ParseFunction> _functions;
};

void RegisterTimes(ConfigCellParser& parser); // dates, durations and calendar periods

} // namespace vettle
