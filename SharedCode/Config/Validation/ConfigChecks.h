// Shared by all checks of the configuration. Rules throw at the first broken row, because later rules and the game's
// logic rely on them. Reports continue and list all problems.
#pragma once

#include "Platform/Model/ConfigLibrary.h"
#include "Platform/Model/ConfigValidationResult.h"
#include "Platform/Values/List.h"
#include "Platform/Values/Owned.h"

namespace vettle {

struct PlayerReward;

class BrokenRule : public std::runtime_error {
public:
    BrokenRule(std::string key, const std::string& message) : std::runtime_error(message), key(std::move(key)) {}

    std::string key; // of the row that breaks the rule
};

template <class... Arguments> [[noreturn]] void Fail(std::string_view text, const Arguments&... arguments) {
    throw std::runtime_error(Format(text, arguments...));
}

// The number of rewards that fits on screens which show them in advance.
inline constexpr int kMaxShownRewards = 3;
bool HasShowableCount(const List<Poly<PlayerReward>>& rewards);

// Checks each row in the order of the table. A failure names its row.
template <class Key, class Row, class Check> void CheckEach(const ConfigLibrary<Key, Row>& table, const Check& check) {
    for (const Row& row : table) {
        try {
            check(row);
        } catch (const std::exception& error) {
            throw BrokenRule(KeyTextOf(table.RowTable(), &row), error.what());
        }
    }
}

// Reports problems of one table. `key` names a row; empty: the whole table.
class SheetReport {
public:
    SheetReport(ConfigValidationResult& problems, std::string_view sheet) : _problems(problems), _sheet(sheet) {}

    template <class... Arguments> void Error(const FormatArgument& key, std::string_view column, std::string_view text,
                                             const Arguments&... arguments) const {
        _problems.Error(_sheet, key, Format(text, arguments...), column);
    }
    template <class... Arguments> void Warning(const FormatArgument& key, std::string_view column,
                                               std::string_view text, const Arguments&... arguments) const {
        _problems.Warning(_sheet, key, Format(text, arguments...), column);
    }

private:
    ConfigValidationResult& _problems;
    std::string_view _sheet;
};

} // namespace vettle
