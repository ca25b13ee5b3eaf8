#pragma once

namespace vettle {

// A member that belongs to one record only, like its connection to a listener: a copy begins with a new one.
template <class T> struct NotCopied : T {
    NotCopied() = default;
    NotCopied(const NotCopied&) : T() {}
    NotCopied(NotCopied&&) = default;
    NotCopied& operator=(const NotCopied&) { return *this; }
    NotCopied& operator=(NotCopied&&) = default;
};

} // namespace vettle
