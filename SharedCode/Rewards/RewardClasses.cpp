#include "SharedCode/CodedClasses.h"

namespace vettle {

ClassesOfFeature RewardClasses() { return {}; }

} // namespace vettle
