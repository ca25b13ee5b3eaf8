#pragma once

namespace vettle {

// A member that belongs to one object, such as its connection to a listener. A copy of the object gets a new one.
template <class T> struct NotCopied : T {
    NotCopied() = default;
    NotCopied(const NotCopied&) : T() {}
    NotCopied(NotCopied&&) = default;
    NotCopied& operator=(const NotCopied&) { return *this; }
    NotCopied& operator=(NotCopied&&) = default;
};

} // namespace vettle
