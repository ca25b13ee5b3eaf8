// Random names, texts and looks. They have their own random generator, so they do not influence battles.
#pragma once

#include "Platform/Engine/Core/Loop.h"
#include "Platform/Values/Enum.h"

namespace vettle {

inline constexpr std::string_view LettersAndDigits = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";
std::string GetRandomString(int length, std::string_view characters = LettersAndDigits);

// An empty list returns the type's default value.
template <std::ranges::random_access_range List> std::ranges::range_value_t<List> GetRandomElement(const List& list) {
    const auto count = static_cast<std::int32_t>(std::ranges::size(list));
    if (count == 0) return {};
    return std::ranges::begin(list)[Loop::Current().cosmeticRandom.Range(0, count)];
}

template <NamedEnum E> E GetRandomEnum() { return GetRandomElement(ValuesOf<E>()); }

} // namespace vettle
