#pragma once

namespace vettle {

// Lets a test change a row of a table, which is constant for the game. The table still finds it by its old key.
template <class Row> Row& Writable(const Row& row) { return const_cast<Row&>(row); }

} // namespace vettle
