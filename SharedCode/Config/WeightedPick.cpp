#include "SharedCode/Config/WeightedPick.h"

namespace vettle {

void WeightedPick::ThrowNothingToPick(const std::string& entry) {
    throw std::logic_error("No " + entry + " has a positive DropWeight, so one can never be picked");
}

} // namespace vettle
