// Thrown if a table does not have the requested level or rank.
#pragma once

namespace vettle {

class DataOutOfRangeException : public std::runtime_error {
public:
    // `requested` already includes `delta`. The valid range ends before `end`.
    DataOutOfRangeException(int requested, int delta, int begin, int end, std::string_view data);
};

class LevelOutOfRangeException : public DataOutOfRangeException {
    using DataOutOfRangeException::DataOutOfRangeException;
};
class RankOutOfRangeException : public DataOutOfRangeException {
    using DataOutOfRangeException::DataOutOfRangeException;
};

} // namespace vettle
