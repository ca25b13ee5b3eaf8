#include "SharedCode/Player/PersistentRandom.h"

#include "Platform/Records/Record.h"
#include "Platform/Values/PcgRandom.h"

namespace vettle {

void PersistentRandom::Describe(Record<PersistentRandom>& record) {
    record.Member(1, "_random", &PersistentRandom::random);
}

} // namespace vettle
