#include "SharedCode/CodedClasses.h"

namespace vettle {

ClassesOfFeature BattleClasses() { return {}; }

} // namespace vettle
