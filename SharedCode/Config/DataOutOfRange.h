// A table that counts levels or ranks was asked for one that it does not have.
#pragma once

namespace vettle {

class DataOutOfRangeException : public std::runtime_error {
public:
    // The delta is already part of the requested index. The range ends before `end`.
    DataOutOfRangeException(int requested, int delta, int begin, int end, std::string_view data);
};

class LevelOutOfRangeException : public DataOutOfRangeException {
    using DataOutOfRangeException::DataOutOfRangeException;
};
class RankOutOfRangeException : public DataOutOfRangeException {
    using DataOutOfRangeException::DataOutOfRangeException;
};

} // namespace vettle
