#pragma once

namespace vettle {

// The result of an action. Two results are equal only if they are the same one: the platform and the game each have
// an `UnknownError`. So a result is the address of its kind, never of its text, since linkers merge equal texts.
class [[nodiscard]] ActionOutcome {
public:
    struct Kind {
        const char* name;
    };

    constexpr ActionOutcome(const Kind& kind) : _kind(&kind) {}
    constexpr const char* Name() const { return _kind->name; }
    constexpr bool operator==(const ActionOutcome&) const = default;
    friend std::ostream& operator<<(std::ostream& out, ActionOutcome outcome) { return out << outcome.Name(); }

private:
    const Kind* _kind;
};

namespace PlatformResult { // the game's `ActionResult` takes over `Success` alone
inline constexpr ActionOutcome::Kind Success{"Success"}, UnknownError{"UnknownError"}, NoSuchEvent{"NoSuchEvent"},
    InvalidDivisionState{"InvalidDivisionState"}, NoSuchDivisionParticipant{"NoSuchDivisionParticipant"},
    RewardAlreadyClaimed{"RewardAlreadyClaimed"}, OfferNotPurchasable{"OfferNotPurchasable"};
}

} // namespace vettle
