#include "SharedCode/CodedClasses.h"

namespace vettle {

ClassesOfFeature ItemClasses() { return {}; }

} // namespace vettle
