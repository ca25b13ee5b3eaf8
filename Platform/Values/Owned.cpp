#include "Platform/Values/Owned.h"

namespace vettle {

void HeldPointer::Release() {
    if (--_held->referenceCount == 0) _held->type->destroy(_held);
}

RecordHolder::RecordHolder(const RecordHolder& other) {
    if (const HeldRecord* original = other._held.Get()) _held = HeldPointer(original->type->copy(*original));
}

void RecordHolder::ThrowNull() { throw std::logic_error("a null record was used"); }

} // namespace vettle
