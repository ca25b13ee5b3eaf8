// Makes values that no unmodified client sends: negative, huge, empty or unknown ones, and valid ones in the wrong
// place.
#pragma once

#include "Platform/Records/Table.h"
#include "Platform/Values/PcgRandom.h"
#include "nlohmann/json.hpp"

namespace vettle {

class SenselessValues {
public:
    // Some texts are taken from `knownTexts`, so that some values pass the first checks.
    SenselessValues(std::uint64_t seed, std::vector<std::string> knownTexts)
        : _random(seed), _knownTexts(std::move(knownTexts)) {}

    nlohmann::json Make(const ValueType& type) { return Make(type, 0); }
    nlohmann::json MakeRecord(const RecordTable& table) { return MakeRecord(table, 0); }

private:
    nlohmann::json Make(const ValueType& type, int depth);
    nlohmann::json MakeRecord(const RecordTable& table, int depth);
    nlohmann::json MakeParts(const ValueType& type, int depth);
    nlohmann::json MakeScalar(const ValueType& type);
    template <class T> const T& Any(const std::vector<T>& values) {
        return values[static_cast<std::size_t>(_random.NextInt(static_cast<int>(values.size())))];
    }

    PcgRandom _random;
    std::vector<std::string> _knownTexts;
};

} // namespace vettle
