#pragma once

namespace vettle {

// Says who has signed in, and for how long that can be believed: three parts joined by dots, of which the second one
// tells it. Whoever issues a real one signs it with the third.
struct IdToken {
    std::string subject;
    std::optional<std::int64_t> issuedAt; // both in seconds since 1970
    std::int64_t expiresAt = 0;

    std::string Write() const;
    static IdToken Read(std::string_view raw); // throws when it can't be read
};

} // namespace vettle
