#include "SharedCode/Server/MadeUpNames.h"

#include "Platform/Values/Format.h"

namespace vettle {

std::string InventPlayerName(std::uint64_t seed) {
    constexpr std::array kFirst{"Rusty", "Copper", "Brass", "Oily", "Lucky", "Swift", "Dented", "Sparky"};
    constexpr std::array kSecond{"Bolt", "Gear", "Piston", "Rivet", "Sprocket", "Wrench", "Valve", "Magnet"};
    const auto take = [&seed](std::uint64_t count) { return std::exchange(seed, seed / count) % count; };
    const char *first = kFirst[take(kFirst.size())], *second = kSecond[take(kSecond.size())];
    return Format("{0}{1}{2}", first, second, take(1000));
}

} // namespace vettle
