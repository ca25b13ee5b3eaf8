#pragma once

namespace vettle {

// Thrown when a cell can't be read. The build continues with the next cell.
class ConfigParseError : public std::runtime_error {
public:
    explicit ConfigParseError(const std::string& message) : std::runtime_error(message) {}
    ConfigParseError(const std::string& message, const std::exception& inner)
        : std::runtime_error(message + " (" + inner.what() + ")") {}
};

} // namespace vettle
