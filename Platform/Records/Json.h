// Records as JSON, with members by name: for static data that people edit, and for showing records to people. A
// reference to a row is written as the row's key; "$type" names the class of a polymorphic record.
#pragma once

#include "Platform/Records/Record.h"

namespace vettle {

std::string WriteJson(const ValueType& type, const void* value);
std::string WriteJson(const RecordTable& table, const void* record);
void ReadJson(const ValueType& type, std::string_view json, void* value, const ConfigResolver* resolver);

template <class T> std::string ToJson(const T& value) { return WriteJson(*kTypeOf<T>, &value); }
// Missing members keep their defaults. An unknown name or a value of the wrong type throws an error with its path.
template <class T> T FromJson(std::string_view json, const ConfigResolver* resolver = nullptr) {
    T value{};
    ReadJson(*kTypeOf<T>, json, &value, resolver);
    return value;
}

} // namespace vettle
