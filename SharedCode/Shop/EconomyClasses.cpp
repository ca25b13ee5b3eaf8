#include "SharedCode/CodedClasses.h"

namespace vettle {

ClassesOfFeature EconomyClasses() { return {}; }

} // namespace vettle
