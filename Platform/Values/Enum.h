// Enums that know the names of their values, from one text:
//     VETTLE_ENUM(GameMode, Any, Saga, Tournament, BossFight = 7);
//     VETTLE_NAMED_ENUM(Rarity, "GameConfig.Rarity", Common, Rare); // for another name in saved data and errors
// Saved data may hold any number in them. A closed enum refuses a number that is not listed; its `None` is -1.
//     VETTLE_CLOSED_ENUM(ClientSlot, "ClientSlotGame", None = -1, TournamentLeague = 11);
// Write values as decimal numbers.
#pragma once

namespace vettle {

class EnumNames {
public:
    struct Entry {
        std::string_view name;
        std::int32_t value;
    };

    EnumNames(const char* type, const char* declaration, bool isClosed);

    std::string_view type;
    bool isClosed;
    std::vector<Entry> entries;

    const Entry* Find(std::int32_t value) const;
    const Entry* Find(std::string_view name) const;
    std::string NameOf(std::int32_t value) const; // the number if it has no name
};

#define VETTLE_ENUM_AS(Type, registeredName, isClosed, ...)                                                            \
    enum class Type : std::int32_t { __VA_ARGS__ };                                                                    \
    [[maybe_unused]] inline const ::vettle::EnumNames& NamesOf(Type) {                                                 \
        static const ::vettle::EnumNames names(registeredName, #__VA_ARGS__, isClosed);                                \
        return names;                                                                                                  \
    }                                                                                                                  \
    static_assert(true) // so that each use ends with a semicolon
#define VETTLE_ENUM(Type, ...) VETTLE_ENUM_AS(Type, #Type, false, __VA_ARGS__)
#define VETTLE_NAMED_ENUM(Type, registeredName, ...) VETTLE_ENUM_AS(Type, registeredName, false, __VA_ARGS__)
#define VETTLE_CLOSED_ENUM(Type, registeredName, ...) VETTLE_ENUM_AS(Type, registeredName, true, __VA_ARGS__)

template <class E>
concept NamedEnum = std::is_enum_v<E> && requires(E value) {
    { NamesOf(value) } -> std::same_as<const EnumNames&>;
};

template <NamedEnum E> std::string ToName(E value) { return NamesOf(value).NameOf(static_cast<std::int32_t>(value)); }

template <NamedEnum E> std::optional<E> FromName(std::string_view name) {
    const EnumNames::Entry* entry = NamesOf(E()).Find(name);
    return entry ? std::optional(static_cast<E>(entry->value)) : std::nullopt;
}

template <NamedEnum E> const std::vector<E>& ValuesOf() { // in the order of their declaration
    static const std::vector<E> values = [] {
        std::vector<E> all;
        for (const EnumNames::Entry& entry : NamesOf(E()).entries) all.push_back(static_cast<E>(entry.value));
        return all;
    }();
    return values;
}

template <NamedEnum E> std::ostream& operator<<(std::ostream& out, E value) { return out << ToName(value); }

} // namespace vettle
