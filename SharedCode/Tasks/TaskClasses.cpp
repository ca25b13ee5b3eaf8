#include "SharedCode/CodedClasses.h"

namespace vettle {

ClassesOfFeature TaskClasses() { return {}; }

} // namespace vettle
