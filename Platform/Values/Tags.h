// Initial values for members: a list is null unless it is declared with `= Empty`, a record unless with `= New`.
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
