#pragma once

namespace vettle {

// Tells who signed in and how long the sign-in is valid. A token has three parts joined by dots: a header, the data
// below, and the issuer's signature. Tokens written here have no signature.
struct IdToken {
    std::string subject;
    std::optional<std::int64_t> issuedAt; // this and `expiresAt` in seconds since 1970
    std::int64_t expiresAt = 0;

    std::string Write() const;
    static IdToken Read(std::string_view raw); // throws if the token is not valid
};

} // namespace vettle
