#include "SharedCode/Player/PersistentRandom.h"

#include "Platform/Records/Record.h"

namespace vettle {

void PersistentRandom::Initialize(EpochTime now) { random = PcgRandom(now); }

void PersistentRandom::Describe(Record<PersistentRandom>& record) {
    record.Member(1, "_random", &PersistentRandom::random);
}

} // namespace vettle
