#include "Platform/Values/Format.h"
#include "Platform/Values/List.h"
#include "Platform/Values/OrderedMap.h"

namespace vettle {

void ThrowOutOfRange(std::ptrdiff_t index, int size) {
    throw std::out_of_range(Format("index {0} is outside a list of {1}", index, size));
}

void ThrowDuplicateKey() { throw std::invalid_argument("a key was added to a map that has it already"); }

void ThrowMissingKey() { throw std::out_of_range("a map has no value for a key that was asked for"); }

} // namespace vettle
