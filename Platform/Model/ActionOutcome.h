#pragma once

namespace vettle {

// The result of an action. Results are compared by the address of their kind, not by name: the platform and the game
// each have their own `UnknownError`, and linkers may merge equal texts.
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

namespace PlatformResult { // the game's `ActionResult` reuses only `Success`
inline constexpr ActionOutcome::Kind Success{"Success"}, UnknownError{"UnknownError"}, NoSuchEvent{"NoSuchEvent"},
    InvalidDivisionState{"InvalidDivisionState"}, NoSuchDivisionParticipant{"NoSuchDivisionParticipant"},
    RewardAlreadyClaimed{"RewardAlreadyClaimed"}, OfferNotPurchasable{"OfferNotPurchasable"};
}

} // namespace vettle
