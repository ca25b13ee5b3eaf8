// Reads values out of cells. It knows numbers, texts, enums, ids, references, and whatever else was registered:
//     parser.Register([](const ConfigCellParser&, ConfigCellLexer& lexer) { return RoomId{lexer.ParseIntegerLiteral()};
//     });
#pragma once

#include "Platform/Model/ConfigBuild/ConfigCellLexer.h"
#include "Platform/Records/TypeOf.h"

namespace vettle {

class ConfigCellParser {
public:
    ConfigCellParser();

    // The next value in the cell. What follows it is left to the caller.
    template <class T> T Parse(ConfigCellLexer& lexer) const {
        T value{};
        ParseInto(*kTypeOf<T>, &value, lexer);
        return value;
    }
    void ParseInto(const ValueType& type, void* value, ConfigCellLexer& lexer) const;

    // The function takes parser and lexer, or the lexer alone. It returns the record, or a `Poly` of the base under
    // which cells ask for it. One function for each type.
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
    static const void* KeyOf(const ValueType& type); // the same for a record and for an `Owned` of it
    void Add(const ValueType& type, ParseFunction function);

    std::unordered_map<const void*, ParseFunction> _functions;
};

void RegisterTimes(ConfigCellParser& parser); // dates, durations and calendar periods

} // namespace vettle
