#include "SharedCode/Config/NumericRange.h"

#include "Platform/Records/Record.h"

namespace vettle {

template <class Number> void NumericRange<Number>::Describe(Record<NumericRange>& record) {
    record.Member(1, "Min", &NumericRange::min);
    record.Member(2, "Max", &NumericRange::max);
}
template struct NumericRange<int>;

} // namespace vettle
