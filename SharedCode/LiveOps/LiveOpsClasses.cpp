#include "SharedCode/CodedClasses.h"

namespace vettle {

ClassesOfFeature LiveOpsClasses() { return {}; }

} // namespace vettle
