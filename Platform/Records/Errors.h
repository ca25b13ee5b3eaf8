#pragma once

#include "Platform/Values/Format.h"

namespace vettle {

// Thrown when bytes can't be read or a record can't be written. Reading or writing stops, and no partial result is
// kept.
class SerializationException : public std::runtime_error {
public:
    SerializationException(const std::string& text, std::string member, std::size_t offset)
        : std::runtime_error(text), member(std::move(member)), offset(offset) {}

    const std::string member; // the member that was read or written last, such as "ModuleSaveData.level"
    const std::size_t offset; // position in the bytes
};

// The bytes end too early, or a variable-length number in them is too long.
class IODecodingError : public SerializationException {
public:
    using SerializationException::SerializationException;
};

class WireTypeMismatchException : public SerializationException {
public:
    using SerializationException::SerializationException;
};

class DepthExceededException : public SerializationException {
public:
    using SerializationException::SerializationException;
};

class UnknownDerivedTypeException : public SerializationException {
public:
    UnknownDerivedTypeException(const std::string& text, std::string member, std::size_t offset, std::string base,
                                int code)
        : SerializationException(text, std::move(member), offset), base(std::move(base)), code(code) {}

    const std::string base;
    const int code;
};

} // namespace vettle
