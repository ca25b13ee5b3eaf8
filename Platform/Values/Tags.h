// Named ways to begin: a list is null unless it says `= Empty`, a record unless it says `= New`.
#pragma once

namespace vettle {

struct EmptyTag {
    explicit EmptyTag() = default;
};
inline constexpr EmptyTag Empty{};

struct NewTag {
    explicit NewTag() = default;
};
inline constexpr NewTag New{};

} // namespace vettle
