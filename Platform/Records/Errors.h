#pragma once

#include "Platform/Values/Format.h"

namespace vettle {

// Bytes that can't be read, or a record that can't be written. The pass is over then, and nothing partly read is kept.
class SerializationException : public std::runtime_error {
public:
    SerializationException(const std::string& text, std::string member, std::size_t offset)
        : std::runtime_error(text), member(std::move(member)), offset(offset) {}

    const std::string member; // the one entered last, like "ModuleSaveData.level"
    const std::size_t offset; // of the reader or writer
};

// The bytes end too early, or hold a number that is too long.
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
