// Converts records to bytes and back. The bytes begin with the wire type of `T`, and can be read only as the same type.
//     const std::string saved = ToBytes(player, {.purpose = Purpose::Persisted, .version = kLogicVersion});
#pragma once

#include "Platform/Records/Record.h"

namespace vettle {

std::string WriteValue(const ValueType& type, const void* value, const Pass& pass);
void ReadValue(const ValueType& type, std::string_view bytes, void* value, const Pass& pass);

template <class T> std::string ToBytes(const T& value, const Pass& pass = {}) {
    return WriteValue(*kTypeOf<T>, &value, pass);
}
template <class T> T FromBytes(std::string_view bytes, const Pass& pass = {}) {
    T value{};
    ReadValue(*kTypeOf<T>, bytes, &value, pass);
    return value;
}

} // namespace vettle
