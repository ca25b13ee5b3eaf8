#include "SharedCode/CodedClasses.h"

namespace vettle {

ClassesOfFeature LeagueClasses() { return {}; }

} // namespace vettle
