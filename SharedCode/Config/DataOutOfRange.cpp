#include "SharedCode/Config/DataOutOfRange.h"

#include "Platform/Values/Format.h"

namespace vettle {

DataOutOfRangeException::DataOutOfRangeException(int requested, int delta, int begin, int end, std::string_view data)
    : std::runtime_error(Format("Requested {0} data index {1} with applied delta {2}, "
                                "when available range is [{3} - {4})",
                                data, requested, delta, begin, end)) {}

} // namespace vettle
