#include "SharedCode/CodedClasses.h"

namespace vettle {

ClassesOfFeature ConfigClasses() { return {}; }

} // namespace vettle
