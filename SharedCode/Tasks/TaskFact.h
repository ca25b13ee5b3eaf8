// Something that happened in the game, as open tasks see it. Each record of `TaskFacts.h` turns into one.
#pragma once

namespace vettle {

struct TaskFact {
    TaskFact() = default;
    template <class Record> TaskFact(const Record&) {}
};

} // namespace vettle
