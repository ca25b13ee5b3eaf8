#pragma once

#include "Platform/Records/Record.h"

namespace vettle {

std::string FindDifference(const ValueType& type, const void* a, const void* b, const Pass& pass);

// Where two values differ in what a pass writes, as in "playerProgress.robots[2].level: 5, 7"; empty if nowhere. Two
// equal checksums never need it; two different ones need to know why.
template <class T> std::string FindDifference(const T& a, const T& b, const Pass& pass = {}) {
    return FindDifference(*kTypeOf<T>, &a, &b, pass);
}

} // namespace vettle
