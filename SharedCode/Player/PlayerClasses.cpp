#include "SharedCode/CodedClasses.h"

namespace vettle {

ClassesOfFeature PlayerClasses() { return {}; }

} // namespace vettle
