#include "Platform/Records/IdToken.h"

#include "Platform/Values/Format.h"

#include <nlohmann/json.hpp>

namespace vettle {
namespace {

constexpr std::string_view kTokenLetters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_";

std::string EncodeTokenPart(std::string_view bytes) {
    std::string text;
    std::uint32_t bits = 0;
    int count = 0;
    for (const char byte : bytes) {
        bits = bits << 8 | static_cast<unsigned char>(byte);
        for (count += 8; count >= 6; count -= 6) text += kTokenLetters[bits >> (count - 6) & 63];
    }
    if (count > 0) text += kTokenLetters[bits << (6 - count) & 63];
    return text;
}

std::string DecodeTokenPart(std::string_view text) {
    if (text.size() % 4 == 1) throw std::invalid_argument("a part of the token has a wrong length");
    std::string bytes;
    std::uint32_t bits = 0;
    int count = 0;
    for (const char letter : text) {
        const std::size_t value = kTokenLetters.find(letter);
        if (value == kTokenLetters.npos) throw std::invalid_argument("the token holds a letter that can't be there");
        bits = bits << 6 | static_cast<std::uint32_t>(value);
        count += 6;
        if (count < 8) continue;
        count -= 8;
        bytes += static_cast<char>(bits >> count & 255);
    }
    return bytes;
}

} // namespace

std::string IdToken::Write() const {
    nlohmann::ordered_json payload{{"sub", subject}};
    if (issuedAt) payload["iat"] = *issuedAt;
    payload["exp"] = expiresAt;
    return EncodeTokenPart(R"({"alg":"none"})") + "." + EncodeTokenPart(payload.dump()) + ".";
}

IdToken IdToken::Read(std::string_view raw) {
    const auto dots = std::ranges::count(raw, '.');
    if (dots != 2) throw std::invalid_argument(Format("Unexpected token format, parts: {0}", dots + 1));
    const std::size_t first = raw.find('.') + 1;
    const auto payload = nlohmann::json::parse(DecodeTokenPart(raw.substr(first, raw.rfind('.') - first)));
    IdToken token{
        .subject = payload.value("sub", ""), .issuedAt = {}, .expiresAt = payload.at("exp").get<std::int64_t>()};
    if (payload.contains("iat")) token.issuedAt = payload.at("iat").get<std::int64_t>();
    return token;
}

} // namespace vettle
