#include "Platform/Values/Owned.h"

namespace vettle {

void RecordHolder::ThrowNull() { throw std::logic_error("a null record was used"); }

} // namespace vettle
