// Records as JSON, by the names of their members: static data that people write, and records that people want to see.
// A row of the configuration stands as its key; a polymorphic record names its class in "$type".
#pragma once

#include "Platform/Records/Record.h"

namespace vettle {

std::string WriteJson(const ValueType& type, const void* value);
std::string WriteJson(const RecordTable& table, const void* record);
void ReadJson(const ValueType& type, std::string_view json, void* value, const ConfigResolver* resolver);

template <class T> std::string ToJson(const T& value) { return WriteJson(*kTypeOf<T>, &value); }
// Members that are left out keep their defaults. An unknown name, or a value of another kind, is an error that names
// the place.
template <class T> T FromJson(std::string_view json, const ConfigResolver* resolver = nullptr) {
    T value{};
    ReadJson(*kTypeOf<T>, json, &value, resolver);
    return value;
}

} // namespace vettle
