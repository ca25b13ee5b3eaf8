#include "Platform/Values/Enum.h"

namespace vettle {

namespace {
std::string_view Trim(std::string_view text) {
    constexpr std::string_view kBlanks = " \t\n";
    const std::size_t begin = text.find_first_not_of(kBlanks);
    return begin == text.npos ? std::string_view() : text.substr(begin, text.find_last_not_of(kBlanks) + 1 - begin);
}

std::int32_t ParseValue(std::string_view text, std::string_view declaration) {
    std::int32_t value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size())
        throw std::logic_error("an enum's value is not a decimal number: " + std::string(declaration));
    return value;
}
} // namespace

EnumNames::EnumNames(const char* type, const char* declaration, bool isClosed) : type(type), isClosed(isClosed) {
    std::int32_t next = 0;
    for (std::string_view rest = declaration; !Trim(rest).empty();) {
        const std::size_t comma = std::min(rest.find(','), rest.size());
        const std::string_view item = rest.substr(0, comma);
        const std::size_t equals = item.find('=');
        if (equals != item.npos) next = ParseValue(Trim(item.substr(equals + 1)), declaration);
        entries.push_back({Trim(item.substr(0, equals)), next++});
        rest.remove_prefix(std::min(comma + 1, rest.size()));
    }
}

const EnumNames::Entry* EnumNames::Find(std::int32_t value) const {
    const auto found = std::ranges::find(entries, value, &Entry::value);
    return found == entries.end() ? nullptr : &*found;
}

const EnumNames::Entry* EnumNames::Find(std::string_view name) const {
    const auto found = std::ranges::find(entries, name, &Entry::name);
    return found == entries.end() ? nullptr : &*found;
}

std::string EnumNames::NameOf(std::int32_t value) const {
    const Entry* entry = Find(value);
    return entry ? std::string(entry->name) : std::to_string(value);
}

} // namespace vettle
