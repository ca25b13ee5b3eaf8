#pragma once

#include "Platform/Records/Record.h"

namespace vettle {

std::string FindDifference(const ValueType& type, const void* a, const void* b, const Pass& pass);

// Finds the first difference between the bytes of two values, such as "playerProgress.robots[2].level: 5, 7". Empty if
// there is none. Use it to explain why two checksums differ.
template <class T> std::string FindDifference(const T& a, const T& b, const Pass& pass = {}) {
    return FindDifference(*kTypeOf<T>, &a, &b, pass);
}

} // namespace vettle
