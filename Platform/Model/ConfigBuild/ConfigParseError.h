#pragma once

namespace vettle {

// Ends the reading of one cell; the next one is read all the same.
class ConfigParseError : public std::runtime_error {
public:
    explicit ConfigParseError(const std::string& message) : std::runtime_error(message) {}
    ConfigParseError(const std::string& message, const std::exception& inner)
        : std::runtime_error(message + " (" + inner.what() + ")") {}
};

} // namespace vettle
